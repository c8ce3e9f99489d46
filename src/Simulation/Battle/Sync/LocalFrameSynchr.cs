namespace Vexmoor.Simulation;

/// <summary>The clock of a match without a server. Commands take the same way as online: they run in a later frame.</summary>
public sealed class LocalFrameSynchr : ReplayFrameSynchr
{
    public override void Update()
    {
        // Paused, time runs on only as far as the commands already sent need.
        if (IsPaused && MsPerFrame * DestFrame <= LocalTimeMs)
        {
            StandStill();
        }
        else
        {
            base.Update();
        }
    }

    public override void SendCommand(IFrameCommand command) => AddTimeStamp(LocalTimeMs, command);
}
