namespace Vexmoor.Client;

/// <summary>Limits of the chat and how a match shows it. Times are in seconds.</summary>
public sealed class ChatMsgConfig
{
    /// <summary>The check for repeats remembers one text fewer than this.</summary>
    public int MaxRecordCnt = 10;

    /// <summary>A text that was last sent longer ago than this is no repeat.</summary>
    public float OutOfDateTime = 120f;

    /// <summary>The sending of the same text from which on the chat warns.</summary>
    public int DuplicateCount = 4;

    public int WorldInterval = 3;
    public int WorldLevelLimit = 3;
    public int MaxWorldChatCnt = 8;
    public int BarrageInterval = 3;
    public int PvpChatLimit = 15;
    public int PrivateInterval;
    public int TeamInteval;

    /// <summary>How long a bubble stays beside a player.</summary>
    public float ExpressionShowCDTime = 5f;

    public float InviteCDTime = 30f;

    /// <summary>The sender's name in a team's banner.</summary>
    public Color CampColor;
}
