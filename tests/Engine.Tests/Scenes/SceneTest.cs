using System.Collections;

namespace Vexmoor.Engine.Tests;

/// <summary>A test with an empty scene, a captured log and a list of what its probes were told.</summary>
public abstract class SceneTest : IDisposable
{
    protected SceneTest()
    {
        ContentTypes.Add(typeof(SceneTest).Assembly);
        Scene.Clear();
        Calls.Clear();
    }

    public static List<string> Calls { get; } = [];

    protected LogCapture Logged { get; } = new();

    public void Dispose()
    {
        Scene.Clear();
        Time.Scale = 1f;
        Logged.Dispose();
    }

    protected static Probe Make(string name, Component? parent = null) => new SceneObject(name, parent?.Transform).AddComponent<Probe>();

    protected static void Frames(int count = 1, double seconds = 0.1)
    {
        for (int i = 0; i < count; i++)
        {
            FrameLoop.Step(seconds);
        }
    }

    /// <summary>The calls since this was last asked.</summary>
    protected static string TakeCalls()
    {
        string calls = string.Join(' ', Calls);
        Calls.Clear();
        return calls;
    }

    protected static IEnumerator Steps(string name, params object?[] waits)
    {
        for (int i = 0; i < waits.Length; i++)
        {
            Calls.Add(name + i);
            yield return waits[i];
        }
        Calls.Add(name + "$");
    }
}
