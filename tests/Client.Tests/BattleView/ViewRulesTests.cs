/*
 * Pins down rules of the battle view and of helpers that run beside it: thinning of progress
 * reports, camera angle, render level, clearing of pooled objects, the heap label and the block
 * queue. The pure rules are called directly, while the others need the services that the base
 * class starts. Where time matters, the test itself runs the frames, 1/60 s each by default, so
 * nothing depends on how fast the machine is.
 */
using System.Collections;
using System.Text.RegularExpressions;

namespace Vexmoor.Client.Tests;

public class ViewRulesTests : ClientTest
{
    [Fact]
    public void ProgressIsThinnedOut()
    {
        var limiter = new ProgressLimiter();
        (double Time, int Value, bool Passes)[] offers =
        [
            (10, 1, true), (10.5, 2, false), (11.2, 5, true), (12, 5, false), (14.3, 5, true), (15, 97, false),
            (15.4, 100, true), (16.1, 100, true), (16.2, 100, false), (19.4, 100, true), (19.5, 100, false),
        ];

        // ToArray makes each offer exactly once and in order, which matters because the limiter
        // remembers earlier ones. The 5 that passed at 11.2 is refused at 12 but passes again at
        // 14.3, after 3.1 s.
        Assert.Equal(offers.Select(offer => offer.Passes), offers.Select(offer => limiter.Offer(offer.Value, offer.Time)).ToArray());
    }

    [Theory]
    [InlineData(2400, 1080, 30)]
    [InlineData(1920, 1200, 36.667)]
    [InlineData(2048, 1536, 50)]
    [InlineData(1280, 1024, 55.333)]
    [InlineData(1000, 1000, 55.333)]
    [InlineData(600, 900, 71.094)]
    [InlineData(300, 1200, 100)]
    public void TheViewWidensOnTallScreens(int width, int height, float degrees) =>
        Assert.Equal(degrees, BattleCamera.FieldOfViewFor(width, height), 0.001f);

    /// <summary>
    /// A stored 77 matches no level and yields High. The screen has 750 rows, so 640 rows mean a
    /// scale of about 0.853.
    /// </summary>
    [Theory]
    [InlineData(0, RenderLevel.Low, 1, 640)]
    [InlineData(3, RenderLevel.VeryHigh, 4, 750)]
    [InlineData(77, RenderLevel.High, 3, 750)]
    public void TheStoredLevelHoldsUnlessItIsDamaged(int stored, RenderLevel level, int preset, float rows)
    {
        Preferences.SetInt(RenderLevelManager.LevelKey, stored);
        // Dropped after the key is written, so that the launch has to build a manager that reads
        // it.
        RenderLevelManager.DestroyInstance();

        Boot.Launch();

        Assert.Equal((level, preset), (RenderLevelManager.Instance.CurLevel, Quality.Preset));
        Assert.Equal(rows, RenderLevelManager.Instance.RenderScale * Screen.Height, 0.01f);
    }

    [Fact]
    public void TheUnloaderFreesOnlyWhatHasLainIdleLongEnough()
    {
        IntellMemoryUnLoader unloader = new SceneObject("World").AddComponent<IntellMemoryUnLoader>();
        SceneObject[] copies = [.. Enumerable.Range(0, 3).Select(_ => GameObjectPoolMgr.Alloc("Effect/tap")!)];
        GameObjectPoolMgr.Recycle(copies[0]);
        unloader.TryClearRecycle(1);
        Assert.True(copies[0].IsAlive);

        // By now copies[0] has lain in the pool through both calls. copies[1] returns only after
        // the second one and copies[2] never does, so both stay alive.
        unloader.TryClearRecycle(2);
        GameObjectPoolMgr.Recycle(copies[1]);
        Frames();

        Assert.Equal([false, true, true], copies.Select(copy => copy.IsAlive));
    }

    [Fact]
    public void ALeapOfTheHeapIsToldFromThenOn()
    {
        HeapWatcher watcher = new SceneObject("Heap").AddComponent<HeapWatcher>();
        watcher.Label = watcher.SceneObject.AddComponent<Text>();
        bool Tells(long heap)
        {
            watcher.Show(heap, used: 1);
            return Regex.IsMatch(watcher.Label.Value, @"\d{4}-\d\d-\d\d\.png");
        }

        // The step from 109 to 119 brings the dated picture name into the label. 120 is only 1
        // more, yet the name stays.
        Assert.Equal([false, false, true, true], [Tells(100), Tells(109), Tells(119), Tells(120)]);
    }

    [Fact]
    public void QueuedBlocksRunOneAfterAnother()
    {
        var queue = new CommandQueue();
        List<string> steps = [];
        IEnumerator Block(string name)
        {
            steps.Add(name + " begins");
            yield return Wait.Seconds(0.1f);
            steps.Add(name + " ends");
        }

        queue.Enqueue(Block("a"));
        queue.Enqueue(Block("b"));
        Scheduler.Instance.StartRoutine(queue.Start());
        // Eight frames last about 0.133 s, enough for one wait of 0.1 s but not for two. Stop
        // therefore comes while b is unfinished, and b must still reach its end.
        Frames(8);
        Assert.False(queue.Empty);
        queue.Stop();
        Frames(8);

        Assert.Equal(["a begins", "a ends", "b begins", "b ends"], steps);
        Assert.True(queue.Empty && !queue.Running);
    }
}
