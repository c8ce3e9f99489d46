namespace Vexmoor.Simulation.Tests;

/// <summary>
/// Stands in for the client around a match: small records, a clock moved by hand, and a log in which no exception may stay.
/// </summary>
public abstract class HostTest : IDisposable
{
    private readonly List<BattleSession> _sessions = [];

    protected HostTest()
    {
        BattleServices.Clock = Clock;
        TestMatch.UseRules();
    }

    protected ManualClock Clock { get; } = new();

    protected LogCapture Log { get; } = new();

    protected bool IsSpeedingUp { get; private set; }

    public void Dispose()
    {
        _sessions.ForEach(session => session.Unload());
        BattleServices.Connection = null;
        TestMatch.ForgetRules();
        Log.Dispose();
        GC.SuppressFinalize(this);
        Assert.Null(Log.Entries.Find(entry => entry.Type == LogType.Exception).StackTrace);
    }

    /// <summary>Two idle humans, of whom the first is the host.</summary>
    protected BattleSession Start<TClock>() where TClock : BaseFrameSynchr
    {
        BattleCreateInfo info = BotMatch.Create(2, seed: 1, idle: true);
        info.FrameSynchrType = typeof(TClock);
        return Start(new BattleSession(info));
    }

    protected BattleSession Start(BattleSession session)
    {
        _sessions.ForEach(earlier => earlier.Unload());
        _sessions.Add(session);
        for (IEnumerator<float> loading = session.Load(); loading.MoveNext();)
        {
            Assert.InRange(loading.Current, 0, 1);
        }

        session.StartGame();
        return session;
    }

    protected void Draw(BattleSession session, int frames, float seconds = 0.025f)
    {
        for (int i = 0; i < frames; i++)
        {
            Clock.Advance(seconds);
            IsSpeedingUp = session.NeedsSpeedUp(IsSpeedingUp);
            session.UpdateLogic(IsSpeedingUp);
        }
    }

    protected int TakeExceptions() => Log.Entries.RemoveAll(entry => entry.Type == LogType.Exception);
}
