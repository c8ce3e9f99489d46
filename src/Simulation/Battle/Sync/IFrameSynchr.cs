namespace Vexmoor.Simulation;

/// <summary>The clock of a match: it turns time stamps into frames and gives every command a frame of its own.</summary>
public interface IFrameSynchr
{
    int MsPerFrame { get; }

    float SecondPerFrame { get; }

    /// <summary>The last frame that was stepped; 0 before the first step.</summary>
    int CurrentFrame { get; }

    /// <summary>The last frame that may be stepped now.</summary>
    int DestFrame { get; }

    int FrameLeft { get; }

    int TimeMsLeft { get; }

    float FrameScale { get; }

    int CurrentTimeMs { get; }

    /// <summary>Seconds of match time for the presentation; it runs on between stamps, also while the network stalls.</summary>
    float SmoothTime { get; }

    int SmoothCurFrame { get; }

    bool IsPaused { get; set; }

    BattleContext Context { get; }

    bool IsStarted { get; }

    /// <summary>Enough input has arrived to start the match.</summary>
    bool CanStart { get; }

    void Start();

    void Stop();

    /// <summary>Called once a drawn frame, before the match is stepped; a clock that makes its own stamps makes them here.</summary>
    void Update();

    void SendCommand(IFrameCommand command);

    /// <summary>Runs the command that is due in the current frame, if there is one.</summary>
    void ExecFrameCommand();

    bool CanStep();

    bool Step();

    void AddCommandCallback(uint clientSeqId, Action<IFrameCommand, CommandExecResult> callback);

    uint GenerateClientSeqId();

    /// <summary>Snaps the smoothed clock to the newest stamp.</summary>
    void SyncSmoothTime();
}
