/*
 * Launches the client once per test and offers helpers to start a match, step it and look at what
 * is shown.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A test that plays matches in the whole client, without graphics.</summary>
public abstract class ShownMatchTest : ClientTest
{
    protected ShownMatchTest() => Boot.Launch();

    /// <summary>
    /// Null before a match has been started, so call Play first.
    /// </summary>
    protected static BattleContext Match => BattleStuff.BattleContext!;

    protected static List<BattlePlayer> Players => Match.PlayerMgr.PlayerList;

    protected static int TeamMode =>
        Array.FindIndex(BattleConfig.Instance.VexmoorModeCustom, mode => mode.BattleModelType == BattleMode.VexmoorTeam);

    protected static void Play(BattleCreateInfo info)
    {
        LocalMatches.Start(info);
        FramesUntil(() => !BattleLoadingState.IsInstanceActive);
    }

    /// <summary>
    /// Tests the condition before each frame, so one that already holds costs none. The limit turns
    /// a match that gets stuck into a failure.
    /// </summary>
    protected static void PlayUntil(Func<bool> condition, double frameSeconds = 0.1)
    {
        for (int frames = 0; !condition(); frames++)
        {
            Assert.True(frames < 100_000, "The match never came that far.");
            Frames(1, frameSeconds);
        }
    }

    protected static T[] Shown<T>()
        where T : class => [.. BattleWorld.Instance.SceneObject.GetComponentsInChildren<T>()];
}
