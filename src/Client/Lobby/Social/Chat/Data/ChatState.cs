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
    public int Sort => IsNew ? (int)LastSendTime + (IsOnline ? 1000 : 100) : IsOnline ? 1000 : 0;
}
