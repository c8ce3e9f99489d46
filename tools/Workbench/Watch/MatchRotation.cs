using System.Collections;

namespace Vexmoor.Workbench;

/// <summary>Plays one match after another in the window, each with the next seed.</summary>
public sealed class MatchRotation : Component
{
    private const double SliceSeconds = 0.1, ResultSeconds = 12;
    private const int FramesForModels = 3;

    /// <summary>A match could not be loaded, which ends the rotation and the program.</summary>
    public bool HasFailed { get; private set; }

    public static MatchRotation Begin(MatchSettings first, Action<MatchSettings> start, int round)
    {
        MatchRotation rotation = new SceneObject(nameof(MatchRotation)).AddComponent<MatchRotation>();
        start(first);
        rotation.StartRoutine(rotation.Play(first, start, round));
        return rotation;
    }

    /// <summary>Catches up behind the cover.</summary>
    private static IEnumerator JoinAt(int round)
    {
        BattleContext match = WatchedMatch.Context;
        bool IsThere() => match.Finished || WatchedMatch.HasReached(round, RoundPhase.BattleStart);
        BattleState.Screens!.ShowCover(true);
        BattleStuff.IsSpeedUpMode = true;
        BattleCamera.IsRendering = false;
        while (!IsThere())
        {
            yield return null;

            // Every update moves the clock of a local match on by the length of this frame.
            for (double end = Time.Real + SliceSeconds; Time.Real < end && !IsThere();)
            {
                BattleState.Instance.UpdateLogic();
            }
        }

        match.FrameSynchr.SyncSmoothTime();
        BattleStuff.LockPlayer = WatchedMatch.HostOrLeader;
        BattleStuff.IsSpeedUpMode = false;
        BattleCamera.IsRendering = true;
        BattleState.Screens.ShowCover(true);
        for (int frames = 0; frames < FramesForModels || BoardScenes.IsLoading; frames++)
        {
            yield return null;
        }

        BattleState.Screens?.ShowCover(false);
    }

    /// <summary>The result stands for a while; only a player in a seat has to click it away.</summary>
    private static IEnumerator UntilLeft()
    {
        yield return Wait.Until(() => !BattleRunState.IsInstanceActive);
        double end = BattleStuff.HostPlayer is { IsComputer: true } ? Time.Unscaled + ResultSeconds : double.MaxValue;
        yield return Wait.Until(() => !BattleState.IsInstanceActive || Time.Unscaled > end);
    }

    private IEnumerator Play(MatchSettings settings, Action<MatchSettings> start, int round)
    {
        while (true)
        {
            Console.WriteLine($"Seed {settings.Seed}");
            yield return Wait.Until(() => !BattleLoadingState.IsInstanceActive);
            if (!BattleState.IsInstanceActive)
            {
                break;
            }

            if (round > 1)
            {
                yield return JoinAt(round);
            }

            yield return UntilLeft();
            start(settings = settings with { Seed = settings.Seed + 1 });
        }

        HasFailed = true;
        Application.Quit();
    }
}
