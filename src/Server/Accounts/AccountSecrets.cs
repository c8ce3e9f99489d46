using System.Buffers;
using System.Security.Cryptography;

namespace Vexmoor.Server;

/// <summary>
/// The secrets that lead to an account, of which the server keeps the digests. Each belongs to a login channel: a guest's has none, and
/// the player can bind a further one to the same account.
/// </summary>
internal sealed class AccountSecrets(World world)
{
    private const string Key = "secret";

    /// <exception cref="Refusal">It holds no secret.</exception>
    public static string DigestIn(IDictionary<string, string> authorisation)
    {
        string secret = authorisation.TryGetValue(Invitation.SecretParameter, out string? given) ? given : "";
        Span<byte> bytes = stackalloc byte[Invitation.SecretLength];
        Refuse.Unless(
            secret.Length == 2 * bytes.Length && Convert.FromHexString(secret, bytes, out _, out _) == OperationStatus.Done,
            RESULT.AUTHENTIC_FAIL);
        return Convert.ToHexStringLower(SHA256.HashData(bytes));
    }

    public static void Add(Player player, string digest) => player.TryClaim(Key, digest);

    public Player? OwnerOf(string digest) => world.FindByKey(Key, digest);

    /// <summary>A secret that leads here already succeeds: the game asks again when the answer was lost.</summary>
    [Handles(CSMsgID.REQ_BIND_ACCOUNT)]
    private CSRspBindAccount Bind(Player player, CSReqBindAccount request)
    {
        HashSet<CHANELTYPE> bound = player.Get<LoginChannels>().Bound;
        string digest = DigestIn(request.AuthSDKCode);
        Refuse.Unless(IsBindable(request.ChannelType));
        if (OwnerOf(digest) is { } owner)
        {
            Refuse.Unless(owner.Id == player.Id, RESULT.BIND_ACCOUNT_USED);
        }
        else
        {
            Refuse.If(bound.Contains(request.ChannelType));
            Add(player, digest);
        }

        bound.Add(request.ChannelType);
        return new();
    }

    // Each login tells its channel, so accounts from before channels were kept learn theirs.
    [Hears]
    private static void Learn(Player player, LoggingIn login)
    {
        if (IsBindable(login.Request.ChannelType))
        {
            player.Get<LoginChannels>().Bound.Add(login.Request.ChannelType);
        }
    }

    [Hears]
    private static void Tell(Player player, LoggedIn login) =>
        player.Notify(new CSNtfBindAccounts { Channels = { player.Get<LoginChannels>().Bound } });

    private static bool IsBindable(CHANELTYPE channel) => channel != CHANELTYPE.CHANELTYPE_GUEST && Enum.IsDefined(channel);

    [Stored("login-channels")]
    private sealed class LoginChannels
    {
        public HashSet<CHANELTYPE> Bound { get; } = [];
    }
}
