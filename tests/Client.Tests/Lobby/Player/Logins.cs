/*
 * Builds a complete login answer and hands it to SelfPlayerInfo, so that a test has a player at a
 * fixed time.
 */
namespace Vexmoor.Client.Tests;

/// <summary>Login answers for tests that need a player but no server.</summary>
internal static class Logins
{
    /// <summary>10 May 2023.</summary>
    public const long Now = 1683720000;

    public static CSRspLogin LogIn(string id = "V1", Action<CSRspLogin>? adjust = null)
    {
        // The parts are filled in even when empty, as a login without Melee is refused.
        var login = new CSRspLogin
        {
            Id = id,
            UsrName = "Maud",
            ServerTime = Now,
            DiamondCoefficient = 10,
            Base = new() { Level = 5, ChessPlayer = 1 },
            Stat = new(),
            Extra = new(),
            Activity = new(),
            Melee = new(),
        };
        // Runs before the login, so a test can change or remove any part.
        adjust?.Invoke(login);
        SelfPlayerInfo.Instance.Login(login);
        return login;
    }

    public static CSDTItem Item(uint id, uint count = 1, ulong instance = 0, long expires = 0) =>
        new() { Id = id, Count = count, InstanceId = instance, SurviveTime = expires };
}
