namespace Vexmoor.Client;

// Only ids are logged: bodies hold login data and keys.
public sealed partial class TcpNetwork
{
    private const int LongestSampleMs = 1000;

    private readonly CSTcpMsgCallbackDict _handlers = new();
    private readonly Queue<MsgWaitInfo> _sendQueue = new();
    private readonly List<MsgWaitInfo> _waitQueue = new(64);

    // Of requests that have timed out on this connection, by their number.
    private readonly Dictionary<ulong, Action<CSTcpMsg>> _late = [];
    private ulong _lastSeq;

    /// <summary>While it is set nothing is read and no request times out. A connect clears it.</summary>
    public bool PauseRecv { get; set; }

    /// <summary>Holds back queued requests and heartbeats, while the server may have changed to a key that we do not know yet.</summary>
    public bool PauseSend { get; set; }

    /// <summary>Binds the object's methods that are marked with <see cref="CsTcpMsgCallback"/>.</summary>
    public void RegisterMsgCallback(object? handerObj) => _handlers.RegisterMsgCallback(handerObj);

    public void UnregisterMsgCallback(object? handerObj) => _handlers.UnregisterMsgCallback(handerObj);

    /// <summary>
    /// Queues the request until the connection is active. The callback gets the response before the handlers do, or null when the
    /// connection is lost or, with <paramref name="checkTimeout"/>, when none has come 5 seconds after the write.
    /// </summary>
    /// <param name="late">Gets a response that comes after that time-out.</param>
    public void Send(CSTcpMsg msg, CSTcpMsg.Callback? callback = null, bool checkTimeout = true, Action<CSTcpMsg>? late = null)
    {
        _sendQueue.Enqueue(AddToWaitQueue(msg, callback, checkTimeout, late));
        UpdateSend();
    }

    /// <summary>Writes the request ahead of the queue. When that fails the callback gets null at once.</summary>
    public bool SendNow(CSTcpMsg msg, CSTcpMsg.Callback? callback = null, bool checkTimeout = true)
    {
        MsgWaitInfo wait = AddToWaitQueue(msg, callback, checkTimeout);
        bool isWritten = Write(wait);
        if (!isWritten)
        {
            Fail(wait);
        }

        return isWritten;
    }

    /// <summary>Whether a request awaits a response of that id.</summary>
    public bool IsWaittingMsg(CSMsgID id) => FindWait(id, seq: 0) != null;

    /// <summary><see cref="Send"/>, unless the request may not be repeated and an earlier one is unanswered. False when dropped.</summary>
    internal bool SendUnlessAwaited(
        CSTcpMsg msg, CSTcpMsg.Callback? callback, bool canRepeat, bool checkTimeout, Action<CSTcpMsg>? late = null)
    {
        if (!canRepeat && IsWaittingMsg(MessageRegistry.ResponseTo(msg.Head.MsgId)))
        {
            return false;
        }

        Send(msg, callback, checkTimeout, late);
        return true;
    }

    private static bool IsRoutine(CSMsgID id) => id is CSMsgID.REQ_PROBE_NET_DELAY or CSMsgID.RSP_PROBE_NET_DELAY
        or CSMsgID.NTF_PROBE_NET_DELAY or CSMsgID.RSP_HEART or CSMsgID.NTF_PVP_SEQ;

    private MsgWaitInfo AddToWaitQueue(
        CSTcpMsg msg, CSTcpMsg.Callback? callback, bool checkTimeout, Action<CSTcpMsg>? late = null)
    {
        _lastSeq = _lastSeq == ulong.MaxValue ? 1 : _lastSeq + 1;
        var wait = new MsgWaitInfo(msg, _lastSeq, callback, checkTimeout, late);
        _waitQueue.Add(wait);
        return wait;
    }

    private void UpdateSend()
    {
        while (Connected && State == NetworkState.Active && !PauseSend && _sendQueue.TryPeek(out MsgWaitInfo? next))
        {
            bool isWritten = Write(next);
            if (!Connected)
            {
                return;
            }

            _sendQueue.Dequeue();
            if (!isWritten)
            {
                Fail(next);
            }
        }
    }

    /// <summary>False when the socket is closed or closes, and for a message that is too large.</summary>
    private bool Write(MsgWaitInfo wait)
    {
        CSTcpMsg msg = wait.Message;
        msg.Head.ServerId = ServerId;
        msg.Req.Seq = wait.Callback == null ? 0 : wait.SeqID;
        try
        {
            if (!Connected || !MsgProcessor.Write(msg))
            {
                return false;
            }
        }
        catch (InvalidDataException tooLarge)
        {
            Log.Error(tooLarge.Message);
            return false;
        }

        if (Log.IsEnabled(LogType.Message) && !IsRoutine(msg.Head.MsgId))
        {
            Log.Info($"SendTcpMsg:{msg.Head.MsgId} time:{DateTime.Now}");
        }

        wait.SendTime = Time.Real;
        return true;
    }

    private void ProcessRecv()
    {
        // One frame at a time: its callback may change the key of the next.
        while (Connected && !PauseRecv && MsgProcessor.Read() is { } msg)
        {
            _isSilentSinceHeartbeat = false;
            Deliver(msg);
        }

        double now = Time.Real;
        while (!PauseRecv && FindOverdue(now) is { } overdue)
        {
            if (overdue.Late != null)
            {
                _late[overdue.SeqID] = overdue.Late;
            }

            Fail(overdue);
        }
    }

    public void Deliver(CSTcpMsg msg)
    {
        CSMsgID id = msg.Head.MsgId;
        if (Log.IsEnabled(LogType.Message) && !IsRoutine(id))
        {
            Log.Info($"RecvTcpMsg:{id}");
        }

        MsgWaitInfo? wait = msg.MessageType == CSTcpMsgType.Response ? FindWait(id, msg.Rsp.Seq) : null;
        if (wait != null)
        {
            EndWait(wait, msg);
        }
        else if (msg.MessageType == CSTcpMsgType.Response && _late.Remove(msg.Rsp.Seq, out Action<CSTcpMsg>? late))
        {
            Guarded.Call(late, msg);
        }

        _handlers.HandleMessage(msg);
    }

    /// <summary>By number when there is one, else the oldest that awaits the id.</summary>
    private MsgWaitInfo? FindWait(CSMsgID id, ulong seq)
    {
        foreach (MsgWaitInfo wait in _waitQueue)
        {
            if (seq == 0 ? wait.WaitMsgId == id : wait.SeqID == seq)
            {
                return wait;
            }
        }

        return null;
    }

    private MsgWaitInfo? FindOverdue(double now)
    {
        foreach (MsgWaitInfo wait in _waitQueue)
        {
            if (wait.IsOverdue(now))
            {
                return wait;
            }
        }

        return null;
    }

    private void Fail(MsgWaitInfo wait) => EndWait(wait, null);

    private void EndWait(MsgWaitInfo wait, CSTcpMsg? response)
    {
        if (!_waitQueue.Remove(wait))
        {
            return;
        }

        if (wait.SendTime is { } sent)
        {
            _delays.Add(Math.Clamp((long)((Time.Real - sent) * 1000), 0, LongestSampleMs));
        }

        try
        {
            wait.Callback?.Invoke(response);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
