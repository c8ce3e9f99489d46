using System.Text;

namespace Vexmoor.Client;

public enum NetworkState
{
    Disconnected,
    Connecting,
    ReqestingServerId,
    Active,
}

/// <summary>
/// One connection to one server, driven by its owner's <see cref="Update"/> on the main thread. This half opens, watches and closes
/// it; the other sends requests and delivers what arrives. Every callback may disconnect, connect or send.
/// </summary>
public sealed partial class TcpNetwork
{
    /// <summary>Seconds that a connect and a response may take.</summary>
    public const double TimeOut = 5;

    private const double HeartbeatMargin = 4;
    private const double RecentSeconds = 300;

    private readonly TcpSocket _socket = new();
    private readonly bool _needsServerId;
    private DelayStatistics _delays = new();
    private Action<bool>? _connectWaiters;
    private int _attempt;
    private bool _isAttemptUnproven;
    private bool _hasServerId;
    private double _lastHeartbeatTime;
    private bool _isSilentSinceHeartbeat;

    /// <param name="needSvrId">Whether it asks the server for an id and a key before it counts as active.</param>
    public TcpNetwork(bool needSvrId)
    {
        _needsServerId = needSvrId;
        MsgProcessor = new CSTcpMsgProcessor(_socket);
        RegisterMsgCallback(this);
    }

    /// <summary>The old state and the new one.</summary>
    public event Action<NetworkState, NetworkState>? StateChangeCallback;

    /// <summary>Raised on a disconnection for which no <see cref="WaitConnectResult"/> waits.</summary>
    public event Action? DisconnectDlg;

    public NetworkState State { get; private set; }

    public bool Connected => _socket.State == SocketState.Connected;

    /// <summary>Whether one of its time-outs is running: it connects, or a request that was written is unanswered.</summary>
    public bool IsAwaitingServer => State is NetworkState.Connecting or NetworkState.ReqestingServerId
        || (!PauseRecv && FindOverdue(double.MaxValue) != null);

    public SocketTraffic? Traffic => _socket.Traffic;

    /// <summary>Of the present connection, or of the last one.</summary>
    public long BytesRead => _socket.BytesRead;

    /// <summary>For the next <see cref="Connect"/>.</summary>
    public UrlPort ServerAddr { get; set; } = UrlPort.Empty;

    public uint ServerId { get; set; }

    /// <summary>Seconds; 0 means no heartbeat.</summary>
    public float HeartbeatInterval { get; set; }

    /// <summary>Seconds that the first sign of life after a heartbeat may take.</summary>
    public double LongestSilence { get; set; } = TimeOut;

    public double LastConnectTime { get; private set; }

    public CSTcpMsgProcessor MsgProcessor { get; }

    /// <summary>Counts from the next frame in either direction.</summary>
    public byte[] CryptKey
    {
        get => MsgProcessor.Cryptor.CryptKey;
        set => MsgProcessor.Cryptor.CryptKey = value;
    }

    /// <summary>While it is set, a heartbeat's echo gives no delay sample.</summary>
    public bool CheckDelayUsePing { get; set; }

    public float DelayMs => _delays.Last;

    public float AverageDelayMs => _delays.Average;

    public float MinDelayMs => _delays.Min;

    public float MaxDelayMs => _delays.Max;

    /// <summary>Why the socket was closed: see <see cref="SocketErrorEx"/>.</summary>
    public int GetErrorCode() => _socket.GetErrorCode();

    /// <summary>Begins a new attempt and returns at once. Queued and waiting requests stay.</summary>
    public void Connect()
    {
        _attempt++;
        _isAttemptUnproven = true;
        _hasServerId = false;
        _isSilentSinceHeartbeat = false;
        PauseRecv = false;
        _delays = new DelayStatistics();
        MsgProcessor.Reset();
        Log.Info($"begin connect::{ServerAddr}");
        LastConnectTime = _lastHeartbeatTime = Time.Real;
        _socket.Close(0);
        if (ServerAddr.IsValid && InstallFirstKey())
        {
            _socket.Connect(ServerAddr);
        }

        ServerId = (uint)EngineRandom.Range(int.MinValue, int.MaxValue);
        ChangeState(NetworkState.Connecting);
    }

    /// <summary>Connects if need be. The callback is told once whether the connection became active.</summary>
    public void WaitConnectResult(Action<bool> callback)
    {
        if (State == NetworkState.Active)
        {
            callback(true);
            return;
        }

        _connectWaiters += callback;
        if (State == NetworkState.Disconnected)
        {
            Connect();
        }
    }

    /// <summary>Closes the connection and fails every request, also those that are only queued.</summary>
    public void Disconnect(int errorCode = 0)
    {
        MsgWaitInfo[] waiting = [.. _waitQueue];
        _sendQueue.Clear();
        _socket.Close(errorCode);
        ChangeState(NetworkState.Disconnected);
        Array.ForEach(waiting, Fail);
    }

    /// <summary>Tells the address probing of a recent attempt that never became active, once.</summary>
    public void CheckConnectFailed()
    {
        if (_isAttemptUnproven && Time.Real - LastConnectTime <= RecentSeconds)
        {
            _isAttemptUnproven = false;
            NetworkProbeMgr.Instance.AddConnectFailedCnt(ServerAddr.ToString());
        }
    }

    public void Update()
    {
        _socket.Update();
        UpdateState();
        if (Connected)
        {
            SendHeartbeatIfDue();
            UpdateSend();
            ProcessRecv();

            // After reading: what came in during a long frame is no silence.
            if (_isSilentSinceHeartbeat && State == NetworkState.Active && Time.Real - _lastHeartbeatTime > LongestSilence)
            {
                Disconnect(SocketErrorEx.HeartBeatTimeOut);
            }
        }
        else if (_socket.State == SocketState.Connecting && Time.Real - LastConnectTime > TimeOut)
        {
            _socket.Close(SocketErrorEx.ConnectTimeOut);
        }
    }

    private bool InstallFirstKey()
    {
        byte[] key = Encoding.UTF8.GetBytes(AppUtil.GetServerKey());
        if (key.Length != CsMsgCryptor.KeyLength)
        {
            Log.Error($"The host gave no key of {CsMsgCryptor.KeyLength} characters for {ServerAddr}. Check the server's invitation.");
            return false;
        }

        CryptKey = key;
        return true;
    }

    private void UpdateState() => ChangeState(_socket.State switch
    {
        SocketState.Invalid => NetworkState.Disconnected,
        SocketState.Connecting => NetworkState.Connecting,
        _ => _needsServerId && !_hasServerId ? NetworkState.ReqestingServerId : NetworkState.Active,
    });

    private void ChangeState(NetworkState state)
    {
        if (State == state)
        {
            return;
        }

        NetworkState old = State;
        State = state;
        switch (state)
        {
            case NetworkState.Active:
                _isAttemptUnproven = false;
                Guarded.Call(TakeConnectWaiters(), true);
                break;
            case NetworkState.ReqestingServerId:
                RequestServerId();
                break;
            case NetworkState.Disconnected:
                OnDisconnected();
                break;
        }

        Guarded.Call(StateChangeCallback, old, state);
    }

    private void OnDisconnected()
    {
        // Taken first: a failed request's callback may wait for the next attempt.
        Action<bool>? waiters = TakeConnectWaiters();
        _late.Clear();
        _waitQueue.FindAll(wait => wait.SendTime != null).ForEach(Fail);
        Guarded.Call(waiters, false);
        if (waiters == null)
        {
            Guarded.Call(DisconnectDlg);
        }
    }

    private Action<bool>? TakeConnectWaiters()
    {
        Action<bool>? waiters = _connectWaiters;
        _connectWaiters = null;
        return waiters;
    }

    private void RequestServerId()
    {
        int attempt = _attempt;
        long localSeconds = (DateTime.Now.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;
        SendNow(new CSTcpMsg(CSMsgID.REQ_APPLY_HALL_SERVER) { Req = { ApplyHallServer = new() { Ts = localSeconds } } }, answer =>
        {
            if (attempt == _attempt)
            {
                OnServerId(answer);
            }
        });
    }

    private void OnServerId(CSTcpMsg? answer)
    {
        if (answer?.Rsp is not { ErrCode: RESULT.SUCCESS, ApplyHallServer: { Key.Length: CsMsgCryptor.KeyLength } granted })
        {
            _socket.Close(SocketErrorEx.ServerIdFailed);
            return;
        }

        _hasServerId = true;
        ServerId = granted.ServerId;
        CryptKey = granted.Key.ToByteArray();
        UpdateState();
    }

    private void SendHeartbeatIfDue()
    {
        bool isDue = HeartbeatInterval > 0 && Time.Real - _lastHeartbeatTime > Math.Max(1, HeartbeatInterval - HeartbeatMargin);
        if (isDue && State == NetworkState.Active && !PauseSend && !IsWaittingMsg(CSMsgID.RSP_HEART))
        {
            _lastHeartbeatTime = Time.Real;
            _isSilentSinceHeartbeat = true;
            SendNow(new CSTcpMsg(CSMsgID.REQ_HEART) { Req = { Heart = new() { Time = (ulong)DateTime.Now.Ticks } } });
        }
    }

    [CsTcpMsgCallback(CSMsgID.RSP_HEART)]
    private void OnHeartbeat(CSTcpMsg msg)
    {
        if (!CheckDelayUsePing && msg.Rsp.Heart is { } echo)
        {
            _delays.Add((DateTime.Now.Ticks - (long)echo.Time) / TimeSpan.TicksPerMillisecond);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PROBE_NET_DELAY)]
    private void OnDelayProbe(CSTcpMsg msg)
    {
        if (State == NetworkState.Active && msg.Ntf.ProbeNetDelay is { } probe)
        {
            SendNow(new CSTcpMsg(CSMsgID.REQ_PROBE_NET_DELAY) { Req = { ProbeNetDelay = new() { Number = probe.Number } } });
        }
    }
}
