namespace Vexmoor.Client;

/// <summary>The channels. The number is also that of the channel's tab.</summary>
public enum EChatType
{
    BATTLE_CHAT,
    CAMP_CHAT,
    WORLD_CHAT,
    INVITE_CHAT,
    TEAM_CHAT,
    PERSONAL_CHAT,
    ALL,
}

/// <summary>The kind of row that shows a line.</summary>
public enum MsgType
{
    Common,
    Barrage,
    TeamSystem,
    Expression,
    InviteItem,
}

/// <summary>A text, or an emote when <paramref name="ExpressionId"/> is not 0. Only a private line has a receiver.</summary>
public readonly record struct SendChatData(string Content, uint ExpressionId = 0, string ReceiverId = "")
{
    public bool IsExpression => ExpressionId != 0;
}

/// <summary>One line of the chat, with its sender's looks. Name and text are safe to show.</summary>
public readonly record struct ChatMsgData()
{
    public const int NoId = -1;

    /// <summary>None for a notice of the team.</summary>
    public string? UserId { get; init; }

    public string UserName { get; init; } = "";

    public uint Level { get; init; }

    /// <summary>The text, an invitation's JSON, or in a match a <see cref="CampText"/>.</summary>
    public string Msg { get; init; } = "";

    public uint Cup { get; init; }

    public uint HeadIconId { get; init; }

    public uint HeadPicFrame { get; init; }

    public uint BubbleId { get; init; }

    public int MsgId { get; init; } = NoId;

    public int ExpressionId { get; init; }

    /// <summary>Whole seconds since the game's start.</summary>
    public long Time { get; init; }

    public MsgType Type { get; init; }

    public bool IsSelf { get; init; }

    /// <summary>The key of the mark on an own private line that the server has not taken, or not answered.</summary>
    public string? MarkKey { get; init; }

    public bool IsExpression => ExpressionId != 0;

    /// <summary>A copy with what is known of the sender by now.</summary>
    public ChatMsgData UpdateBaseInfo() => PlayerInfoManager.Instance.GetPlayerInfo(UserId) is { UserName: not "" } player
        ? From(player) with { HeadPicFrame = HeadPicFrame == 0 ? player.HeadPicFrame : HeadPicFrame }
        : this;

    public ChatMsgData From(PlayerInfo sender) => this with
    {
        UserId = sender.UserId,
        UserName = ChatText.Clean(sender.UserName),
        Level = sender.Level,
        Cup = sender.Cup,
        HeadIconId = sender.headIconId,
        HeadPicFrame = sender.HeadPicFrame,
        BubbleId = sender.BubbleId,
        IsSelf = sender.UserId == SelfPlayerInfo.Instance.UserId,
    };
}
