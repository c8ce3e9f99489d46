namespace Vexmoor.Simulation;

/// <summary>The whole clock of a match. Derived classes differ only in where their stamps and commands come from.</summary>
public class BaseFrameSynchr : IFrameSynchr
{
    public const int DefaultMsPerFrame = 75;

    /// <summary>How long a command may stay unanswered. It may still run after that.</summary>
    public const double AnswerSeconds = 6;

    private const double MaxSmoothLagSeconds = 2;
    private const double SmoothingShare = 0.2;
    private const uint IdJumpAfterLoss = 10;

    private readonly Queue<IFrameCommand> _commands = new();
    private readonly List<AwaitedAnswer> _awaited = [];
    private int _lastCommandFrame;
    private uint _clientSeqId;
    private bool _isPaused;

    // The host's time at which match time 0 lies: by the newest stamp, and smoothed.
    private double _origin;
    private double _smoothOrigin;

    public Action PreFrameAction { get; set; }

    public Action FrameAction { get; set; }

    public BattleContext Context { get; private set; }

    public int MsPerFrame => DefaultMsPerFrame;

    public float SecondPerFrame => MsPerFrame / 1000f;

    public int CurrentFrame { get; private set; }

    /// <summary>One whole frame behind the newest stamp, so that a new command always lands after what may have been stepped.</summary>
    public int DestFrame => Math.Max(_lastCommandFrame, EndTimeMs / MsPerFrame - 1);

    public int FrameLeft => DestFrame - CurrentFrame;

    public int TimeMsLeft => MsPerFrame * FrameLeft;

    public virtual float FrameScale => 1f;

    public int CurrentTimeMs => MsPerFrame * CurrentFrame;

    public float SmoothTime => (float)(SmoothMs / 1000);

    public int SmoothCurFrame => (int)Math.Round(SmoothMs) / MsPerFrame;

    public bool IsStarted { get; private set; }

    public virtual bool CanStart => true;

    public bool IsPaused
    {
        get => _isPaused;
        set
        {
            if (_isPaused == value)
            {
                return;
            }

            _isPaused = value;
            SyncSmoothTime();
        }
    }

    /// <summary>The newest stamp.</summary>
    protected int EndTimeMs { get; private set; }

    private double OriginNow => BattleServices.Clock.Time - EndTimeMs / 1000.0;

    private double SmoothMs => _isPaused && FrameLeft <= 0 ? CurrentTimeMs : (BattleServices.Clock.Time - _smoothOrigin) * 1000;

    public static long FixedSecondPerFrame(IFrameSynchr synchr) => synchr.MsPerFrame * 1000L;

    public void Initialize(BattleContext context)
    {
        Context = context;
        _smoothOrigin = _origin = BattleServices.Clock.Time;
        OnInitialize();
    }

    public void Uninitialize()
    {
        OnUninitialize();
        _commands.Clear();
        _awaited.Clear();
        Context = null;
    }

    public virtual void Start() => IsStarted = true;

    public virtual void Stop() => IsStarted = false;

    public virtual void Update()
    {
        while (_awaited is [var oldest, ..] && BattleServices.Clock.Time > oldest.Deadline)
        {
            _awaited.RemoveAt(0);
            FrameCommandHelper.Answer(oldest.Callback, null, CommandExecResult.Timeout);
        }
    }

    public virtual void SendCommand(IFrameCommand command)
    {
    }

    public virtual bool CanStep() => FrameLeft > 0;

    public virtual bool Step()
    {
        if (!CanStep())
        {
            return false;
        }

        PreFrameAction?.Invoke();
        CurrentFrame++;
        try
        {
            FrameAction?.Invoke();
        }
        catch (Exception exception)
        {
            // Exceptions are caught per frame, not per batch, so that all clients go on from the same point.
            Log.Exception(exception);
        }

        return true;
    }

    /// <summary>Says that match time has reached a moment. Every stamp moves it on by at least a millisecond.</summary>
    public void AddTimeStamp(int timeMs, IFrameCommand command = null)
    {
        bool isFirst = EndTimeMs == 0;
        EndTimeMs = Math.Max(timeMs, EndTimeMs + 1);
        if (command != null)
        {
            command.ExecFrame = _lastCommandFrame = Math.Max(_lastCommandFrame + 1, EndTimeMs / MsPerFrame);
            _commands.Enqueue(command);
        }

        _origin = OriginNow;
        double lag = isFirst ? 0 : Math.Clamp(_smoothOrigin - _origin, -MaxSmoothLagSeconds, MaxSmoothLagSeconds);
        _smoothOrigin = _origin + lag * (1 - SmoothingShare);
    }

    public void ExecFrameCommand()
    {
        if (!_commands.TryPeek(out IFrameCommand command) || command.ExecFrame > CurrentFrame)
        {
            return;
        }

        _commands.Dequeue();
        CommandExecResult result = Execute(command);
        if (IsOwn(command))
        {
            Report(command, result);
        }
    }

    public void AddCommandCallback(uint clientSeqId, Action<IFrameCommand, CommandExecResult> callback) =>
        _awaited.Add(new AwaitedAnswer(clientSeqId, callback, BattleServices.Clock.Time + AnswerSeconds));

    public uint GenerateClientSeqId() => _clientSeqId = BattleCommon.NextId(_clientSeqId);

    public void SyncSmoothTime() => _smoothOrigin = _origin;

    /// <summary>Answers a command that will never run.</summary>
    protected void Refuse(uint clientSeqId)
    {
        foreach (AwaitedAnswer refused in _awaited.FindAll(awaited => awaited.ClientSeqId == clientSeqId))
        {
            _awaited.Remove(refused);
            FrameCommandHelper.Answer(refused.Callback, null, CommandExecResult.Refused);
        }
    }

    /// <summary>Holds the smoothed clock at the newest stamp, so that the time spent waiting is not made up for afterwards.</summary>
    protected void StandStill() => _smoothOrigin = _origin = OriginNow;

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnUninitialize()
    {
    }

    private CommandExecResult Execute(IFrameCommand command)
    {
        try
        {
            return command.Exec(Context);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return CommandExecResult.Fail;
        }
    }

    // Every client counts with ids of its own. Which board is shown by now does not matter.
    private bool IsOwn(IFrameCommand command) => command.ClientSeqId != 0 && command.PlayerID == Context.HostPlayer?.ID;

    private void Report(IFrameCommand command, CommandExecResult result)
    {
        while (_awaited is [var next, ..] && next.ClientSeqId <= command.ClientSeqId)
        {
            _awaited.RemoveAt(0);
            bool isLost = next.ClientSeqId < command.ClientSeqId;
            if (isLost)
            {
                _clientSeqId = Math.Max(command.ClientSeqId + IdJumpAfterLoss, _clientSeqId);
            }

            FrameCommandHelper.Answer(next.Callback, isLost ? null : command, isLost ? CommandExecResult.Timeout : result);
        }
    }

    private readonly record struct AwaitedAnswer(
        uint ClientSeqId, Action<IFrameCommand, CommandExecResult> Callback, double Deadline);
}
