/*
 * Checks how keys lead to assets in bundles, how references to them are counted, and how damaged
 * or missing content is handled. The constructor installs a small set of bundles, two of which
 * need a shared one. Tests load through EngineResLoader, run frames until background work ends,
 * and read the entries' counts. The sweep that closes unused bundles runs as a routine over
 * several frames, so Sweep waits for its end before anything is compared.
 */
namespace Vexmoor.Client.Tests;

public sealed class ResourceTests : DownloadTest
{
    /// <summary>
    /// Before the colon stands the bundle, after it the asset; without a colon the last part of the
    /// path names both.
    /// </summary>
    private const string Shared = "Shared", Chair = "Things/Chair", Lamp = "Things/Lights:Lamp", Hall = "Maps/Hall01";
    private const string Sound = "Sound/UI:chessbuy";

    /// <summary>
    /// The packaged bundle that holds the sound, named by its normalized, lower-case path.
    /// </summary>
    private static readonly string SoundsFile = ABPlatform.GetAbMd5Name("artresources/sound/ui.ab");

    public ResourceTests() => Install(
        (Shared, "<Node/>", []), (Chair, "<Node/>", [Shared]), (Lamp, "<Node/>", [Shared]),
            (Hall, "<Node><Node name='Floor'/></Node>", []));

    private static (int, int, int) Counts => (Entry(Shared).RefCount, Entry(Chair).RefCount, Entry(Lamp).RefCount);

    /// <summary>
    /// In "Effect/UI:sub/spark" the asset is the last part behind the colon. With two colons the
    /// text behind them is ignored, and the asset is named like the bundle.
    /// </summary>
    [Theory]
    [InlineData("UI/Common/UnitHud", "ArtResources/UI/Common/UnitHud.ab", "UnitHud")]
    [InlineData("Effect/UI:sub/spark", "ArtResources/Effect/UI.ab", "spark")]
    [InlineData("a/b:c:d", "ArtResources/a/b.ab", "b")]
    public void AKeyNamesABundleAndAnAsset(string key, string bundle, string asset) =>
        Assert.Equal(new EngineResABPath(key, bundle, asset), EngineResABPath.Of(key));

    /// <summary>
    /// A name with an extension is digested in lower case and keeps the extension as written; a
    /// name without one is digested as it stands, so its case matters.
    /// </summary>
    [Theory]
    [InlineData("ABC.AB", "900150983cd24fb0d6963f7d28e17f72.AB")]
    [InlineData("ABC", "902fbdd2b1df0c4f70b4a5d23525e932")]
    public void ABundlesFileIsNamedByTheDigestOfItsStem(string name, string file) => Assert.Equal(file, ABPlatform.GetAbMd5Name(name));

    [Fact]
    public void CountsComeBackToZeroAndTheSweepClosesJustWhatNobodyUses()
    {
        Template chair = EngineResLoader.LoadAsset(Chair)!;
        EngineResHandle lamp = EngineResLoader.LoadAssetAsync<Template>(Lamp);
        FramesUntil(() => !lamp.IsLoading);
        Assert.Same(chair, EngineResLoader.LoadAsset(Chair));
        Assert.Same(lamp.Asset, EngineResLoader.LoadAsset(Lamp));
        // Asking for the wrong type gives null and must not change the counts below.
        Assert.Null(EngineResLoader.LoadAsset<AudioClip>(Chair));
        // The chair was loaded twice but counts once; the shared bundle counts one for the chair
        // and one for the lamp that need it.
        Assert.Equal((2, 1, 1), Counts);

        EngineResLoader.UnloadAsset(Chair);
        EngineResLoader.UnloadAsset(Chair);
        Sweep();
        Assert.Equal((1, 0, 1), Counts);
        Assert.Equal([Shared, Lamp], new[] { Shared, Chair, Lamp }.Where(key => Entry(key).CacheAsset != null));
        // Closing the bundle does not destroy a template that was already loaded from it.
        Assert.True(chair.IsAlive);

        EngineResLoader.UnloadAsset(Lamp);
        Sweep();
        Assert.All(ABLoaderVersion.Instance.Entries.Values, entry => Assert.Equal((0, null), (entry.RefCount, entry.CacheAsset)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FinishingABackgroundLoadCountsOnceAndCallsBackOnce(bool duringASweep)
    {
        if (duringASweep)
        {
            ABLoader.Instance.UnloadUnusedAssets();
        }

        int calls = 0;
        EngineResLoader.LoadAssetAsync<Template>(Chair).Callbacks += _ => calls++;
        // This load in the foreground has to finish the background one already running and call
        // its callback, which must not happen again during the frames of the sweep.
        Assert.NotNull(EngineResLoader.LoadAsset(Chair));
        Sweep();
        Assert.Equal((1, (1, 1, 0)), (calls, Counts));
        Assert.NotNull(Entry(Chair).CacheAsset);
    }

    [Fact]
    public void TheSweepWaitsForALoadThatIsRunning()
    {
        ABLoaderRequest load = ABLoader.Instance.LoadAssetAsync(Entry(Chair).ABName, "Chair");
        ABLoader.Instance.UnloadUnusedAssets();
        // A sweep asked for during a load must wait, or it could close the bundle being read.
        Assert.False(ABLoader.Instance.IsUnloadingUnusedAssets);

        FramesUntil(() => ABLoader.Instance.IsUnloadingUnusedAssets);
        Assert.NotNull(load.Asset);
    }

    [Fact]
    public void ALoadThatIsDroppedHalfwayDoesNotHoldUpTheSweep()
    {
        EngineResLoader.LoadAssetAsync<Template>(Chair).Callbacks += _ => Assert.Fail("It was dropped.");
        EngineResLoader.UnloadAsset(Chair);
        Sweep();
        // The dropped load also clears the request on the shared bundle; left there, it would keep
        // the sweep waiting forever.
        Assert.Equal(((0, 0, 0), null), (Counts, Entry(Shared).Request));
        Assert.Empty(Errors);
    }

    [Fact]
    public void AMissingKeyIsRememberedUntilItIsReleased()
    {
        Assert.False(EngineResLoader.LoadAssetAsync<Template>("Late").IsLoading);
        Install(("Late", "<Node/>", []));
        // The bundle exists by now, but the earlier failure is still the answer until the key is
        // released.
        Assert.Null(EngineResLoader.LoadAsset("Late"));
        EngineResLoader.UnloadAsset("Late");
        Assert.NotNull(EngineResLoader.LoadAsset("Late"));
        AcceptErrors("'Late'");
    }

    [Theory]
    [InlineData("Nowhere")]
    [InlineData("Things/Lights:Torch")]
    [InlineData(":NotBuiltIn/ForTheLoader")]
    public void AMissingKeyIsLoggedOnceAlsoInAPlayersLog(string key)
    {
        DebugLogger.EnableNormalLog = false;
        // Checking a key is a question and not a load, so a missing one logs nothing.
        Assert.False(GameObjectPoolMgr.CheckResValid(key + "?"));
        Assert.Empty(Errors);

        // Asks for the key again in every round, so a repeated failure would show up as more than
        // one error.
        FramesUntil(() => !EngineResLoader.LoadAssetAsync<Template>(key).IsLoading);
        Assert.Contains(key.TrimStart(':'), Assert.Single(Errors));
        EngineResLoader.UnloadAsset(key);
        // Releasing the key forgets the failure, but another failed attempt must not log it a
        // second time.
        Assert.Null(GameObjectPoolMgr.Alloc(key));
        Assert.Single(Errors);
    }

    [Fact]
    public void AMissingSceneOrModelIsLoggedAndASkinWithoutItsOwnVariantIsNot()
    {
        DebugLogger.EnableNormalLog = false;
        Install(("Hare_0", "<Node/>", []));
        // Variant 7 does not exist, so variant 0 is used without an error; for the stoat both are
        // missing and just Stoat_0 is logged.
        Assert.NotNull(SkinUtility.AllocPrefab("Hare_{0}", 7, null));
        SkinUtility.AllocPrefab("Stoat_{0}", 7, null);
        EngineResLoader.LoadScene("Maps/A", SceneMode.Additive);
        EngineResLoader.LoadSceneAsync("Maps/B", SceneMode.Additive);
        Frames();
        Assert.Equal(["Stoat_0", "Maps/A", "Maps/B"], Errors.Select(error => error.Split('\'')[1]));
    }

    [Fact]
    public void ASceneEntersOnlyWhenItIsLetIn()
    {
        ABLoaderRequest request = EngineResLoader.LoadSceneAsync(Hall, SceneMode.Single, allowActivation: false);
        // The request stops waiting once loading is done, although the scene has not entered yet.
        FramesUntil(() => !request.KeepWaiting);
        Frames(3);
        Assert.Null(SceneObject.Find("Floor"));
        request.AsyncLoadOpt!.AllowActivation = true;
        Frames();
        Assert.Equal("Hall01", SceneObject.Find("Floor")!.Scene!.Name);
        // A single scene replaces the others, but the services must outlive the change.
        Assert.True(Scheduler.HasInstance && AudioManager.HasInstance);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(90, true)]
    [InlineData(90, false)]
    public void ADamagedManifestAndADamagedBundleGiveWayToThePackagedOnes(int perCentIn, bool inBackground)
    {
        string[] paths = [DownloadDamaged(ABPlatform.ManifestName), DownloadDamaged(SoundsFile)];
        ABLoader.Instance.Reload();
        if (inBackground)
        {
            FramesUntil(() => !EngineResLoader.LoadAssetAsync<AudioClip>(Sound).IsLoading);
        }

        // Also after a background load, which has to fall back by itself; otherwise this call
        // would be the first to notice the damage.
        Assert.NotNull(EngineResLoader.LoadAsset<AudioClip>(Sound));
        // Each damaged file is kept under a new name, so the next load does not meet it again.
        Assert.All(paths, path => Assert.True(File.Exists(path + ".damaged") && Errors.Any(error => error.Contains(path))));

        string DownloadDamaged(string file)
        {
            byte[] bytes = Packaged(file);
            // The division comes first and drops the remainder: of 1250 bytes at 90 percent, 12 *
            // 90 gives index 1080. At 0 percent the first byte is hit.
            return DownloadBundleFile(file, WithFlippedBit(bytes, bytes.Length / 100 * perCentIn));
        }
    }

    [Fact]
    public void ADownloadThatIsGoneGivesWayToThePackagedBundle()
    {
        DownloadBundleFile(ABPlatform.ManifestName, Packaged(ABPlatform.ManifestName));
        string sounds = DownloadBundleFile(SoundsFile, Packaged(SoundsFile));
        ABLoader.Instance.Reload();
        // Deleted after the reload, so the loader still expects the download and finds out only
        // when it opens the file.
        File.Delete(sounds);
        Assert.NotNull(EngineResLoader.LoadAsset<AudioClip>(Sound));
        AcceptErrors(sounds);
    }

    [Fact]
    public void ATemplateSingletonHoldsOneUseWhileItLivesAndATwinDoesNotDisturbIt()
    {
        OnlyChair.CreateInstance();
        OnlyChair first = OnlyChair.Instance;
        // The twin is destroyed at once; releasing the template along with it would take away the
        // use that the first one holds.
        Assert.False(new SceneObject("Twin").AddComponent<OnlyChair>().IsAlive);
        Assert.Equal((first, "Chair", "PrefabRoot", 1),
            (OnlyChair.Instance, first.Name, first.Transform.Parent!.Name, Entry(Chair).RefCount));
        OnlyChair.DestroyInstance();
        Assert.Equal((false, 0), (OnlyChair.HasInstance, Entry(Chair).RefCount));
    }

    private static byte[] Packaged(string file) => Utility.ReadStreamingAssetsBytes(ABPlatform.GetBaseRelativePath() + file)!;

    /// <summary>
    /// Starts a sweep and runs frames until its routine ends, which includes the time it waits for
    /// loads still running.
    /// </summary>
    private static void Sweep()
    {
        Routine sweep = ABLoader.Instance.UnloadUnusedAssets();
        FramesUntil(() => !sweep.IsRunning);
    }

    [ResourceConfig(Chair)]
    private sealed class OnlyChair : PrefabSingleton<OnlyChair>;
}
