namespace Vexmoor.Client;

/// <summary>A partner of the private chat.</summary>
public sealed class ChatState(string userId)
{
    public string UserId => userId;

    /// <summary>Unread lines.</summary>
    public uint MsgCount { get; set; }

    /// <summary>This conversation is the one on screen.</summary>
    public bool IsTalking { get; set; }

    public bool IsOnline { get; set; }

    /// <summary>Of the last unread line, in whole seconds since the game's start.</summary>
    public long LastSendTime { get; set; }

    public bool IsNew { get; set; }

    /// <summary>Highest first.</summary>
    public int Sort => (IsOnline, IsNew) switch
    {
        (true, true) => (int)LastSendTime + 1000,
        (true, false) => 1000,
        (false, true) => (int)LastSendTime + 100,
        (false, false) => 0,
    };
}
