namespace Vexmoor.Client;

public enum ConnectionState
{
    Offline,
    Logining,
    Online,
}

/// <summary>What the hall, battle and chat lines share: a connection, driven every frame, and a login on top of it.</summary>
public abstract class Connector<T>(bool needSvrId, double reachabilityInterval) : Singleton<T>
    where T : Connector<T>, new()
{
    /// <summary>After this many logins the player is asked before the next.</summary>
    protected const int MaxLogins = 5;

    protected const float RetrySeconds = 2;

    private const float HeartbeatSeconds = 20;

    private Reachability? _reachability;
    private double _lastReachabilityCheck = double.NegativeInfinity;

    /// <summary>The old state and the new one.</summary>
    public event Action<ConnectionState, ConnectionState>? ConnectionStateChangeCallback;

    public TcpNetwork Network { get; } = new(needSvrId) { HeartbeatInterval = HeartbeatSeconds };

    public ConnectionState State
    {
        get;
        protected set
        {
            ConnectionState old = field;
            field = value;
            if (old != value)
            {
                Guarded.Call(ConnectionStateChangeCallback, old, value);
            }
        }
    }

    /// <summary>Logins begun since the count was last reset.</summary>
    public int LoginRetryCnt { get; protected set; }

    /// <summary>The real time at which the last login began.</summary>
    public double LastLoginRetryTime { get; protected set; } = double.NegativeInfinity;

    protected double SecondsSinceLogin => Time.Real - LastLoginRetryTime;

    public override void Initialize()
    {
        Network.RegisterMsgCallback(this);
        Network.StateChangeCallback += OnNetworkStateChange;
        Scheduler.Instance.AddLoopTask(OnUpdate);
        GameServices.Stopping += OnStopping;
    }

    public override void Uninitialize()
    {
        GameServices.Stopping -= OnStopping;
        Scheduler.Instance.RemoveTask(OnUpdate);
        Network.StateChangeCallback -= OnNetworkStateChange;
        Network.UnregisterMsgCallback(this);
        Network.Disconnect();
    }

    public virtual void Disconnect(int errorCode = 0)
    {
        // A login that still looks for its address has no connection whose end would tell.
        bool wasConnecting = Network.State != NetworkState.Disconnected;
        Network.Disconnect(errorCode);
        if (!wasConnecting && Network.State == NetworkState.Disconnected)
        {
            State = ConnectionState.Offline;
        }
    }

    /// <summary>Runs every frame before the connection's update, to log in again where that is due.</summary>
    protected abstract void KeepAlive();

    protected void BeginLogin()
    {
        LoginRetryCnt++;
        LastLoginRetryTime = Time.Real;
        State = ConnectionState.Logining;
    }

    /// <summary>When the device has changed its kind of network, resets the count of logins and gives the kind it had before.</summary>
    protected Reachability? CheckReachability()
    {
        if (Time.Real - _lastReachabilityCheck <= reachabilityInterval)
        {
            return null;
        }

        _lastReachabilityCheck = Time.Real;
        Reachability? before = _reachability;
        _reachability = Device.Reachability;
        if (before == null || before == _reachability)
        {
            return null;
        }

        LoginRetryCnt = 0;
        return before;
    }

    /// <summary>The next reading of the network's kind is a first one again, which is no change.</summary>
    protected void ForgetReachability() => _reachability = null;

    // Open requests fail while the screens and managers that made them still exist.
    private void OnStopping() => Disconnect();

    private void OnUpdate()
    {
        KeepAlive();
        Network.Update();
    }

    private void OnNetworkStateChange(NetworkState old, NetworkState state)
    {
        // A callback of the lost connection may have begun the next login already.
        bool isNextLogin = State == ConnectionState.Logining && Network.State != NetworkState.Disconnected;
        if (state == NetworkState.Disconnected && !isNextLogin)
        {
            State = ConnectionState.Offline;
        }
    }
}
