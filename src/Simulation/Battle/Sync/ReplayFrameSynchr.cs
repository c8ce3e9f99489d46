namespace Vexmoor.Simulation;

/// <summary>Follows the host's clock and takes no commands; recorded ones can be fed in as stamps.</summary>
public class ReplayFrameSynchr : BaseFrameSynchr
{
    private double _seconds;

    protected int LocalTimeMs => (int)(float)(_seconds * 1000);

    public override void Start()
    {
        _seconds = 0;
        base.Start();
    }

    public override void Update()
    {
        int before = LocalTimeMs;
        _seconds += BattleServices.Clock.DeltaTime;

        // With very short frames, a stamp in each would push the match ahead of the clock.
        if (LocalTimeMs > before)
        {
            AddTimeStamp(LocalTimeMs);
        }
    }
}
