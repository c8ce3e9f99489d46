namespace Vexmoor.Client;

/// <summary>A request that waits for its response.</summary>
internal sealed class MsgWaitInfo(
    CSTcpMsg message, ulong seqId, CSTcpMsg.Callback? callback, bool checkTimeout, Action<CSTcpMsg>? late)
{
    public CSTcpMsg Message { get; } = message;

    public CSMsgID WaitMsgId { get; } = message.Head.MsgId + 1000;

    public ulong SeqID { get; } = seqId;

    public CSTcpMsg.Callback? Callback { get; } = callback;

    /// <summary>Gets a response that comes after the time-out.</summary>
    public Action<CSTcpMsg>? Late { get; } = late;

    /// <summary>The real time at which it was written; none while it is queued.</summary>
    public double? SendTime { get; set; }

    public bool IsOverdue(double now) => checkTimeout && now > SendTime + TcpNetwork.TimeOut;
}
