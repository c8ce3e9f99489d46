using System.Security.Cryptography;

namespace Vexmoor.Server;

/// <summary>An account is its secret: the server keeps the digest, and a secret that it has not seen makes a new account.</summary>
internal sealed class LoginHandlers(
    World world, Sessions sessions, Calendar calendar, NewAccounts newAccounts, AccountSecrets secrets, Addresses addresses,
    GameContent content)
{
    /// <summary>Logs a new account in and undoes it. The first login compiles code of every feature, which takes 0.25 s.</summary>
    public void WarmUp() => world.Transact(() =>
    {
        Player player = newAccounts.Make();
        var answer = new CSTcpMsg(CSMsgID.RSP_LOGIN) { Rsp = { Login = Arrive(player, new CSReqLogin()) } };
        Greet(player);
        world.Records.Flush();
        using var cryptor = new CsMsgCryptor { CryptKey = new byte[CsMsgCryptor.KeyLength] };
        answer.Pack(new byte[CSTcpMsg.PackBufferLength], cryptor);
        throw new Refusal(RESULT.FAIL);
    });

    [Handles(CSMsgID.REQ_LOGIN, BeforeLogin = true)]
    private CSRspLogin LogIn(Line line, CSReqLogin request)
    {
        Refuse.Unless(line.Kind == LineKind.Hall, RESULT.AUTHENTIC_FAIL);
        string digest = AccountSecrets.DigestIn(request.AuthSDKCode);
        request.AuthSDKCode.Clear();
        RequireSameBuild(request);

        Player? player = secrets.OwnerOf(digest);
        Refuse.Unless(line.AccountId == null || line.AccountId == player?.Id, RESULT.AUTHENTIC_FAIL);
        if (player == null)
        {
            player = newAccounts.Make();
            AccountSecrets.Add(player, digest);
        }

        CSRspLogin answer = Arrive(player, request);
        world.AfterCommit(() => sessions.Begin(new Session(answer.Id, line, request)));
        Greet(player);
        return answer;
    }

    [Handles(CSMsgID.REQ_APPLY_CHAT)]
    private CSRspApplyChat ApplyForChat(Player player, Line line)
    {
        string ticket = NewTicket();
        world.AfterCommit(() => player.Session!.ChatTicket = ticket);
        return new() { ChatTCPSvrAddr = addresses.Of(LineKind.Chat, line), SessionId = ticket };
    }

    [Handles(CSMsgID.REQ_CHAT_LOGIN, BeforeLogin = true)]
    private void LogInToChat(Line line, CSReqChatLogin request)
    {
        Session? session = sessions.Of(request.Id);
        Refuse.Unless(line is { Kind: LineKind.Chat, AccountId: null }, RESULT.AUTHENTIC_FAIL);
        Refuse.Unless(session != null && session.ChatTicket == request.SessionId, RESULT.AUTHENTIC_FAIL);
        world.AfterCommit(() => session.UseChat(line));
    }

    // A game with old resources is let in: it is told of the new ones when it asks for a match.
    private void RequireSameBuild(CSReqLogin game)
    {
        if (!content.IsOld(game) && content.IsAnother(game))
        {
            throw new Refusal(RESULT.APKVERSION_NOT_MATCH) { Text = content.Build };
        }
    }

    private CSRspLogin Arrive(Player player, CSReqLogin request)
    {
        player.IsOnline = false;
        calendar.CatchUp(player);
        player.Raise(new Arriving());
        return player.Ask(new LoggingIn(request, new CSRspLogin { Id = player.Id, SessionId = NewTicket() })).Answer;
    }

    private static void Greet(Player player)
    {
        player.IsOnline = true;
        player.Raise(new LoggedIn());
    }

    private static string NewTicket() => RandomNumberGenerator.GetHexString(32, lowercase: true);
}
