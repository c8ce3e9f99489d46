using Google.Protobuf;

namespace Vexmoor.ServerTesting;

/// <summary>A player whose every request a test writes. What goes wrong throws a <see cref="ScriptException"/>.</summary>
public sealed partial class ScriptedPlayer(TestServer server)
{
    /// <summary>Sent with every login.</summary>
    public CSReqLogin LoginRequest { get; } = Requests.NewLogin();

    /// <summary>The answer to the last login.</summary>
    public CSRspLogin Login { get; private set; } = new();

    public string Id => Login.Id;

    public DirectLine Hall { get => field ?? throw new ScriptException("The player has not logged in."); private set; }

    /// <summary>Null until <see cref="JoinChat"/>.</summary>
    public DirectLine? Chat { get; private set; }

    /// <summary>The ids of the hall's notices that have not been taken.</summary>
    public IEnumerable<CSMsgID> NoticeIds => Hall.Notices.Select(notice => notice.Head.MsgId);

    /// <summary>On a new line; an older one is thrown out.</summary>
    public CSRspLogin LogIn()
    {
        Hall = server.Connect(LineKind.Hall);
        Chat = null;
        return Login = Ask<CSRspLogin>(LoginRequest);
    }

    /// <summary>Drops every line, as a game that is closed or killed.</summary>
    public void LogOut()
    {
        Battle?.HangUp();
        Hall.HangUp();
    }

    public void JoinChat()
    {
        string ticket = Ask<CSRspApplyChat>(new CSReqApplyChat()).SessionId;
        Chat = server.Connect(LineKind.Chat);
        Require(Chat.Request(new CSReqChatLogin { Id = Id, SessionId = ticket }), CSMsgID.REQ_CHAT_LOGIN);
    }

    /// <summary>The body of the answer, which must be a success.</summary>
    public T Ask<T>(IMessage request) where T : IMessage
    {
        CSTcpMsg message = Requests.Of(request);
        return (T)Requests.BodyOf(MessageRegistry.ResponseTo(message.Head.MsgId), Require(Hall.Request(message), message.Head.MsgId))!;
    }

    /// <summary>A request that must succeed.</summary>
    public void Do(IMessage request) => Ask<IMessage>(request);

    public void Do(CSMsgID withoutBody) => Require(Hall.Request(withoutBody), withoutBody);

    /// <summary>The answer's code.</summary>
    public RESULT Try(IMessage request) => Hall.Request(request).ErrCode;

    public RESULT Try(CSMsgID withoutBody) => Hall.Request(withoutBody).ErrCode;

    /// <summary>Takes the notices of this kind that have come over the hall's line and the chat's.</summary>
    public List<T> Take<T>() where T : IMessage
    {
        List<T> taken = [];
        foreach (List<CSTcpMsg> notices in new[] { Hall.Notices, Chat?.Notices ?? [] })
        {
            taken.AddRange(notices.Select(BodyOf).OfType<T>());
            notices.RemoveAll(notice => BodyOf(notice) is T);
        }

        return taken;

        static object? BodyOf(CSTcpMsg notice) => Requests.BodyOf(notice.Head.MsgId, notice.Ntf);
    }

    private static CSRspBody Require(CSRspBody answer, CSMsgID request) =>
        answer.ErrCode == RESULT.SUCCESS ? answer : throw new ScriptException($"{request} was refused with {answer.ErrCode}.");
}
