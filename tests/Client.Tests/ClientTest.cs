using System.Diagnostics;

namespace Vexmoor.Client.Tests;

/// <summary>
/// A test with the services running on the built content, an empty player's folder and English texts.
/// An error in the log fails it, unless it has read that error from <see cref="Errors"/>. So does a component that is gone, and that
/// anything still alive would call.
/// </summary>
public abstract class ClientTest : IDisposable
{
    private readonly LoggedErrors _errors = new();
    private readonly List<string> _deadListeners = [];

    protected ClientTest()
    {
        // Until a frame of a given length has run, the engine's real time follows the machine's clock.
        FrameLoop.Step(0.0);
        Folders.Persistent = Home;
        Preferences.Reload();
        AppUtil.Host = null;
        Screen.Resize(1334, 750);
        Input.Reset();
        EngineRandom.Seed(7);
        ContentTypes.Add(typeof(ClientTest).Assembly);
        GameServices.Stopping += LookForDeadListeners;
        GameServices.Start();
        Localization.Instance.SetLanguage(SystemLanguage.English);
        DebugLogger.EnableNormalLog = true;
    }

    protected string Home { get; } = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    protected LogCapture Logged { get; } = new();

    protected Driver Driver { get; } = new();

    /// <summary>The errors and exceptions that were logged so far. Reading them is how a test expects them.</summary>
    protected string[] Errors => _errors.TakeAll();

    public virtual void Dispose()
    {
        GameServices.Stop();
        GameServices.Stopping -= LookForDeadListeners;
        Scene.Clear();
        Time.Scale = 1f;
        GameObjectPool.HighQuality = true;
        Preferences.Reload();
        Logged.Dispose();
        Driver.Dispose();
        Directory.Delete(Home, recursive: true);
    }

    // After all overrides have cleaned up, so that one test's failure is not the next one's too.
    void IDisposable.Dispose()
    {
        Dispose();
        _errors.Dispose();
        string[] unexpected = _errors.Take();
        Assert.True(unexpected is [], $"Errors were logged:\n{string.Join('\n', unexpected)}");
        Assert.True(_deadListeners is [], $"Components that are gone have not stopped listening:\n{string.Join('\n', _deadListeners)}");
    }

    /// <summary>Accepts the errors logged so far, if there are any, as long as each contains this text.</summary>
    protected void AcceptErrors(string about) => Assert.All(Errors, error => Assert.Contains(about, error));

    /// <summary>Fails with every fault that the screen check finds, in full.</summary>
    /// <param name="subject">What the screen shows, for a test that goes through many.</param>
    /// <param name="counts">Which faults count; by default all.</param>
    protected static void AssertNoFaults(string subject = "The screen", Predicate<string>? counts = null)
    {
        List<string> faults = ScreenCheck.Faults().FindAll(counts ?? (_ => true));
        Assert.True(faults is [], $"{subject} has faults:\n{string.Join('\n', faults)}");
    }

    protected static void Frames(int count = 1, double seconds = 1.0 / 60.0)
    {
        for (int i = 0; i < count; i++)
        {
            FrameLoop.Step(seconds);
        }
    }

    /// <summary>Runs frames in which no time passes until work in the background has got that far.</summary>
    protected static void FramesUntil(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(waited.Elapsed < TimeSpan.FromMinutes(2), "The condition never came true.");
            FrameLoop.Step(0.0);
            Thread.Yield();
        }
    }

    // What was created last is destroyed first, when all windows are gone and all managers still live.
    private void LookForDeadListeners() => Singletons.Created(() => _deadListeners.AddRange(DeadListeners.Find()));
}
