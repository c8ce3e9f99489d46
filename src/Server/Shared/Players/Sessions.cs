namespace Vexmoor.Server;

/// <summary>Who is logged in to the hall. Lives in memory.</summary>
public sealed class Sessions
{
    private readonly OrderedDictionary<string, Session> _byAccount = [];

    /// <summary>A copy, in the order of the logins.</summary>
    public IReadOnlyList<Session> All => [.. _byAccount.Values];

    public Session? Of(string accountId) => _byAccount.GetValueOrDefault(accountId);

    /// <summary>An older login of the account is thrown out.</summary>
    internal void Begin(Session session)
    {
        if (_byAccount.Remove(session.AccountId, out Session? older))
        {
            older.DropChat();
            older.Hall.AccountId = null;
            if (older.Hall != session.Hall)
            {
                older.Hall.Kick(REASON.RELOGIN);
            }
        }

        session.Hall.AccountId = session.AccountId;
        _byAccount.Add(session.AccountId, session);
    }

    /// <summary>Returns the account that went off line with this line, if any.</summary>
    internal string? Lose(Line line)
    {
        if (line.AccountId is not { } id || Of(id) is not { } session)
        {
            return null;
        }

        session.DropChat();
        if (line != session.Hall)
        {
            return null;
        }

        line.AccountId = null;
        _byAccount.Remove(id);
        return id;
    }
}

/// <summary>One login to the hall.</summary>
/// <param name="login">What the game said of itself, without the secret.</param>
public sealed class Session(string accountId, Line hall, CSReqLogin login)
{
    public string AccountId => accountId;

    public Line Hall => hall;

    public CSReqLogin Login => login;

    public Line? Chat { get; private set; }

    /// <summary>Good for one login to the chat.</summary>
    internal string? ChatTicket { get; set; }

    /// <summary>Lines of chat go over the chat line while there is one; all else over the hall's.</summary>
    public void Send(CSTcpMsg notice)
    {
        bool isChat = notice.Head.MsgId is CSMsgID.NTF_WORLD_CHAT or CSMsgID.NTF_CHAT or CSMsgID.NTF_WORLD_INVITE;
        (isChat ? Chat ?? Hall : Hall).Send(notice);
    }

    internal void UseChat(Line line)
    {
        DropChat();
        ChatTicket = null;
        Chat = line;
        line.AccountId = accountId;
    }

    internal void DropChat()
    {
        if (Chat is { } line)
        {
            Chat = null;
            line.AccountId = null;
            line.Close();
        }
    }
}
