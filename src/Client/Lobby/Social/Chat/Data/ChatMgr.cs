namespace Vexmoor.Client;

/// <summary>The one store of the chat: every channel's lines, its pause between two sendings, and its red point.</summary>
public sealed partial class ChatMgr : AccountManager<ChatMgr>
{
    /// <summary>In place of a pause: the channel waits for the server's answer.</summary>
    public const long Awaiting = -1;

    /// <summary>Of each list but the world's and the invitations', whose length is a setting.</summary>
    public const int MaxLines = 200;

    private const int ChannelCount = (int)EChatType.ALL;

    // No pause is this long. A longer one means that the device's clock was set back.
    private const int TooLongAPause = 60;

    // The private channel's lines are in _conversations.
    private readonly List<ChatMsgData>[] _lines = [[], [], [], [], []];
    private readonly long[] _pauseEnds = new long[ChannelCount];
    private readonly bool[] _redPoints = new bool[ChannelCount];
    private int _lastMsgId = 1;

    public event Action<EChatType>? RefreshRedPoint;

    /// <summary>So many lines were cut from the front of that channel's list; for the private one, of the conversation on screen.</summary>
    public event Action<EChatType, int>? ChatMsgDelDlg;

    /// <summary>The level from which the player may write to everybody.</summary>
    public uint WorldChatLimit { get; private set; }

    /// <summary>Whether the world's lines fly across the hall. Kept for each account.</summary>
    public bool TagShowBulletScreen
    {
        get => AccountProfile.GetProfileInt(nameof(TagShowBulletScreen)) != 0;
        set => AccountProfile.SetProfileInt(nameof(TagShowBulletScreen), value ? 1 : 0);
    }

    /// <summary>What the player has typed and not sent, by channel and private partner. It outlasts the window.</summary>
    public Dictionary<(EChatType Channel, string PartnerId), string> HalfWritten { get; } = [];

    protected override TcpNetwork[] OtherLines => [ChatConnector.Instance.Network, BattleConnector.Instance.Network];

    private static ChatMsgConfig Config => GlobalConfig.Instance.ChatMsgCfg;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    public override void Initialize()
    {
        base.Initialize();
        Self.OnReloadNtfDlg += OnReload;
    }

    public override void Uninitialize()
    {
        Self.OnReloadNtfDlg -= OnReload;
        base.Uninitialize();
    }

    public override void OnLogin(CSRspLogin login)
    {
        WorldChatLimit = login.WorldChatLimit;

        // A match goes on through a new login to the hall, and keeps its lines.
        Array.Clear(_pauseEnds);
    }

    public override void Clear()
    {
        Array.ForEach(_lines, static list => list.Clear());
        Array.Clear(_pauseEnds);
        Array.Clear(_redPoints);
        _conversations.Clear();
        _partners.Clear();
        _invitations.Clear();
        _recentTexts.Clear();
    }

    /// <summary>
    /// Forgets what lasts for one stay in the hall or in a match: the match's lines, half-written ones, and all pauses.
    /// </summary>
    public void CleraData()
    {
        HalfWritten.Clear();
        _lines[(int)EChatType.BATTLE_CHAT].Clear();
        _lines[(int)EChatType.CAMP_CHAT].Clear();
        Array.Clear(_pauseEnds);
        SetRedPointState(EChatType.CAMP_CHAT, false);
    }

    /// <summary>The live list, oldest first. None for what is no channel.</summary>
    public IReadOnlyList<ChatMsgData>? GetChatMsgDatas(EChatType type, string partnerId = "") => type == EChatType.PERSONAL_CHAT
        ? _conversations.GetValueOrDefault(partnerId) ?? []
        : _lines.ElementAtOrDefault((int)type);

    public int GetChatCount(EChatType type, string partnerId = "") => GetChatMsgDatas(type, partnerId)?.Count ?? 0;

    /// <summary>Starts a pause of so many seconds, or <see cref="Awaiting"/>.</summary>
    public void SetInterval(EChatType type, long seconds) =>
        _pauseEnds[(int)type] = seconds == Awaiting ? Awaiting : Util.GetSvrUtcTime() + seconds;

    /// <summary>The seconds that are left of the pause, or <see cref="Awaiting"/>.</summary>
    public long GetChatRefreshTime(EChatType type) =>
        _pauseEnds[(int)type] == Awaiting ? Awaiting : SecondsUntil(_pauseEnds[(int)type]);

    public bool GetRedPointState(EChatType type) => _redPoints.ElementAtOrDefault((int)type);

    public void SetRedPointState(EChatType type, bool isSet) => _redPoints[(int)type] = isSet;

    public bool CheckIsShowRedPoint() => _redPoints.Contains(true);

    public void RefreshAllPoint() => Guarded.Call(RefreshRedPoint, EChatType.ALL);

    public int GetMsgId() => _lastMsgId = (_lastMsgId + 1) % int.MaxValue;

    private static long SecondsUntil(long serverTime)
    {
        long seconds = serverTime - Util.GetSvrUtcTime();
        return seconds is > 0 and < TooLongAPause ? seconds : 0;
    }

    private static bool IsBlocked(string senderId) => FriendsDataMgr.Instance.IsPlayerInBlacklist(senderId);

    private static string Readable(string content, bool isKey) => isKey ? Localization.GetText(content) : ChatText.Clean(content);

    /// <summary>The sender's record. One that holds only a name, or is old, asks for the looks.</summary>
    private static PlayerInfo? FindSender(string id)
    {
        PlayerInfo? sender = PlayerInfoManager.Instance.GetPlayerInfo(id);
        sender?.CheckUpdateBaseInfo(true);
        return sender;
    }

    private void OnReload(CSNtfReload settings) => WorldChatLimit = settings.WorldChatLimit;

    private ChatMsgData NewLine(string text, uint emotion = 0) => new()
    {
        Msg = text,
        ExpressionId = (int)emotion,
        Type = emotion == 0 ? MsgType.Common : MsgType.Expression,
        MsgId = GetMsgId(),
        Time = (long)Time.Real,
    };

    private void Store(EChatType type, ChatMsgData line)
    {
        List<ChatMsgData> list = _lines[(int)type];
        list.Add(line);
        int excess = list.Count - (type is EChatType.WORLD_CHAT or EChatType.INVITE_CHAT ? Config.MaxWorldChatCnt : MaxLines);
        if (excess <= 0)
        {
            return;
        }

        for (int i = 0; i < excess; i++)
        {
            _invitations.Remove(list[i].MsgId);
        }

        list.RemoveRange(0, excess);
        Guarded.Call(ChatMsgDelDlg, type, excess);
    }

    // Also while no screen listens: lines that have waited for the login come before the hall stands.
    private void RaiseRedPoint(EChatType type, in ChatMsgData line)
    {
        if (!line.IsSelf)
        {
            SetRedPointState(type, true);
            Guarded.Call(RefreshRedPoint, type);
        }
    }
}
