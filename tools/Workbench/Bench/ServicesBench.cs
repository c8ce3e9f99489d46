/*
 * Starts the game services, timing that once, and then measures frequent calls in batches while
 * the services run. The limits are texts printed beside the results; nothing here compares them.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>What screens and matches call most often, with the limits that the two hottest calls must keep.</summary>
public sealed class ServicesBench : IBench
{
    private const string Effect = "Effect/hit-strike";

    public string Name => "services";

    public string Summary => "the calls that screens and matches make most often";

    public void Run()
    {
        long start = Stopwatch.GetTimestamp();
        GameServices.Start();
        double startMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Transform parent = new SceneObject("Parent").Transform;
        List<string> keys = Localization.FilterKeys("");
        // Shared by all calls of the text row, so each asks for the next key and starts over after
        // the last.
        int next = 0;
        // Gives the scheduler row its 50 tasks; they are empty, so only the pass itself costs
        // time.
        for (int i = 0; i < 50; i++)
        {
            Scheduler.Instance.AddLoopTask(static () => { });
        }

        Table.Print(
        [
            ["", "time", "bytes", "limit"],
            Row($"text look-up, {keys.Count} keys in turn", "100 ns", () => Localization.GetText(keys[next++ % keys.Count])),
            Row("take and return a pooled effect", "2000 ns", () => GameObjectPoolMgr.Recycle(GameObjectPoolMgr.Alloc(Effect, parent))),
            Row("asset by a known key", "", () => EngineResLoader.LoadAsset(Effect)),
            Row("sprite by a known name", "", () => UIAtlasManager.Instance.LoadSprite("icon/mail")),
            Row("pass over 50 tasks", "", Scheduler.Instance.Update),
            Row("frame of the idle services", "", () => FrameLoop.Step(0.0)),
            ["first start", $"{startMilliseconds:0} ms", "", ""],
        ]);
        GameServices.Stop();
    }

    private static string[] Row(string what, string limit, Action call)
    {
        // The frame after each thousand calls is timed with them: one of 50,000 ns adds 50 ns to
        // each call.
        Cost cost = Measure.Each(call, afterBatch: () => FrameLoop.Step(0.0));
        return [what, $"{cost.Nanoseconds:0} ns", $"{cost.Bytes:0.#}", limit];
    }
}
