namespace Vexmoor.Client;

/// <summary>Starts matches that need neither login nor server. <see cref="Boot"/> must have run.</summary>
public static class LocalMatches
{
    public static void StartOffline(int playerCount)
    {
        BattleCreateInfo.OfflinePlayerCnt = playerCount;
        Start(BattleCreateInfo.CreateOffline());
    }

    /// <summary>A full table under one of the special rules of the battle configuration.</summary>
    public static void StartSpecial(int modeEntry) => Start(BattleCreateInfo.CreateByOtherModel(modeEntry));

    public static void StartTeam(int playerCount, int modeEntry)
    {
        BattleCreateInfo.OfflinePlayerCnt = playerCount;
        Start(BattleCreateInfo.CreateTeamBattle(modeEntry));
    }

    /// <summary>A match that is running is left first.</summary>
    public static void Start(BattleCreateInfo info)
    {
        Boot.Instance.Fsm.EnterState(OnlineState.Name);
        OnlineState.Instance.EnterHall();
        OnlineState.Instance.Fsm.EnterState(BattleState.Name, info);
    }
}
