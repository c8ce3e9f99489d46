/*
 * Checks how pooled copies of one template are handed out, returned, cleared and timed. The
 * constructor installs the template, and the tests read the pool's counts of used and free copies
 * together with the bundle's reference count. A copy that is returned is reused by the next
 * request, so several tests hold on to the same object through two uses.
 */
namespace Vexmoor.Client.Tests;

public sealed class PoolTests : DownloadTest
{
    private const string Spark = "Spark";

    public PoolTests() => Install((Spark, "<Node><Node name='effect'><Node name='high'/><Node name='low'/></Node></Node>", []));

    private static GameObjectPool Pool => GameObjectPoolMgr.GetPool(Spark);

    [Fact]
    public void ACopyComesBackOnceAndIsPlacedAnew()
    {
        SceneObject first = GameObjectPoolMgr.Alloc(Spark)!;
        GameObjectPoolMgr.Recycle(first);
        // The second return must do nothing; otherwise the same copy would be free twice and could
        // go to two users.
        GameObjectPoolMgr.Recycle(first);
        Assert.Equal((0, 1, false), (Pool.UsingCount, Pool.FreeObjCount, first.ActiveSelf));

        Transform parent = new SceneObject("Parent").Transform;
        Assert.Same(first, GameObjectPoolMgr.Alloc(Spark, parent, Vector3.UnitX, Vector3.One, Quaternion.Identity));
        Assert.Equal((parent, Vector3.UnitX, true), (first.Transform.Parent, first.Transform.LocalPosition, first.ActiveInHierarchy));
        // Handing out a copy also sets its effect detail: the high part is shown and the low one
        // hidden.
        Assert.Equal((true, false), (IsShown(first, "effect/high"), IsShown(first, "effect/low")));

        // The pooled child goes back to its pool before the parent is destroyed, and so survives
        // it.
        GameObjectPoolMgr.RecycleRecursively(parent.SceneObject);
        Frames();
        Assert.Equal((false, true, 1), (parent.IsAlive, first.IsAlive, Pool.FreeObjCount));
    }

    [Fact]
    public void ClearingAPoolKeepsItsTrueCountAndReleasesOnlyWhatItTook()
    {
        EngineResLoader.LoadAsset(Spark);
        Pool.Clear();
        // The pool has not loaded anything yet, so clearing it leaves the reference taken by the
        // direct load.
        Assert.Equal(1, Entry(Spark).RefCount);

        SceneObject copy = GameObjectPoolMgr.Alloc(Spark)!;
        Pool.Clear();
        // Now the pool has used the template and releases it, but the copy is still out and stays
        // counted until its return.
        Assert.Equal((1, 0), (Pool.UsingCount, Entry(Spark).RefCount));
        GameObjectPoolMgr.Recycle(copy);
        Assert.Equal(0, Pool.UsingCount);
    }

    [Fact]
    public void AfterClearingAllACopyInUseIsDestroyedOnItsReturn()
    {
        SceneObject copy = GameObjectPoolMgr.Alloc(Spark)!;
        // The copy's pool is gone, so the later return has nowhere to put it and destroys it.
        GameObjectPoolMgr.ClearAll();
        GameObjectPoolMgr.Recycle(copy);
        Frames();
        Assert.False(copy.IsAlive);
    }

    [Fact]
    public void RequestsAreServedLaterInTheirOrderUnlessCancelled()
    {
        List<string> served = [];
        GameObjectPoolMgr.Instance.AllocAsync(Spark, () => served.Add("first"));
        GameObjectPoolMgr.Instance.AllocAsync(Spark, () => served.Add("cancelled")).Cancel();
        GameObjectPoolMgr.Instance.AllocAsync(Spark, () => throw new InvalidOperationException());
        GameObjectPoolMgr.Instance.AllocAsync(Spark, () => served.Add("last"));
        // Nothing is served during the call itself, even if the template could be loaded at once.
        Assert.Empty(served);
        FramesUntil(() => served.Count == 2);
        Frames(2);
        // The request that throws is logged and must not keep the last one from being served.
        Assert.Equal(["first", "last"], served);
        AcceptErrors("InvalidOperationException");
    }

    [Fact]
    public void AnObjectThatWasReturnedEarlyIsNotTakenFromItsNextUser()
    {
        SceneObject copy = GameObjectPoolMgr.Alloc(Spark)!;
        AutoDestroyManager.Instance.Add(copy, 1f);
        GameObjectPoolMgr.Recycle(copy);
        // The pool hands out the same copy again, now with 3 seconds. After 2 seconds the first
        // timer of 1 second has run out but must not return it; after 4 seconds the second one
        // does.
        AutoDestroyManager.Instance.Add(GameObjectPoolMgr.Alloc(Spark), 3f);
        Frames(1, seconds: 2);
        Assert.True(copy.ActiveSelf);
        Frames(1, seconds: 2);
        Assert.False(copy.ActiveSelf);
    }

    [Theory]
    [InlineData(0.0, 1)]
    [InlineData(2.0, 0)]
    public void ASpawnWaitsForItsTemplateButNotBeyondItsLifetime(double secondsOfLoading, int spawned)
    {
        Frames();
        AutoDestroyManager.Instance.AddAsync(Spark, null, Vector3.Zero, Vector3.One, Quaternion.Identity, delay: 1f);
        // The frame's length plays the loading time: 0 seconds is within the lifetime of 1 and
        // gives a copy, 2 seconds is beyond it and gives none.
        Frames(1, secondsOfLoading);
        FramesUntil(() => !EngineResLoader.GetResHandle(Spark)!.IsLoading);
        Frames();
        Assert.Equal(spawned, Pool.UsingCount);
        Frames(1, seconds: 1);
        // A spawned copy has gone back to the pool after its second; without a spawn, both counts
        // stay at zero.
        Assert.Equal((0, spawned), (Pool.UsingCount, Pool.FreeObjCount));
    }

    private static bool IsShown(SceneObject copy, string path) => copy.Transform.Find(path)!.SceneObject.ActiveSelf;
}
