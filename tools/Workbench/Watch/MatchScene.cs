/*
 * Brings a match of eight bots to a chosen moment for the gallery and leaves it running there. The
 * public methods differ in round, phase and mode; all but Loading go through the private Open,
 * which loads the match, skips ahead and picks the player to watch. The parameterless Open
 * launches the client beforehand, and Close leaves the match.
 */
namespace Vexmoor.Workbench;

/// <summary>Moments of a real match of bots, which plays on from there.</summary>
public sealed class MatchScene : GalleryScene
{
    protected internal override bool IsSlowToCheck => true;

    protected internal override float SettleSeconds => 0;

    public void Prepare()
    {
        Open(0, RoundPhase.Prepare);
        Application.AdvanceUnseen(2.5);
    }

    public void Fight() => OpenFight(0);

    /// <summary>The watched board has just won its fight.</summary>
    public void Victory()
    {
        Open(0, RoundPhase.Prepare);
        // If the watched board loses, the match runs on until a later fight that it wins.
        WatchedMatch.RunUntil(() => BattleStuff.LockArea is
        { State: BattleAreaState.FightOver or BattleAreaState.Finish, ResultParam.Result: WINTYPE.WINTYPE_WIN });
        Application.AdvanceUnseen(0.9);
    }

    public void Team() => OpenFight(WatchedMatch.TeamMode);

    public void End()
    {
        Open(0, RoundPhase.GameOver);
        Application.AdvanceUnseen(1);
    }

    /// <summary>
    /// Returns without waiting for the load, so that the loading itself is what is seen.
    /// </summary>
    public void Loading() => WatchedMatch.Start(new MatchSettings(8, Seed, false, 0));

    protected internal override void Open()
    {
        Boot.Launch();
        RenderLevelManager.Instance.Apply(RenderLevel.VeryHigh);
    }

    protected internal override void Close() => WatchedMatch.Leave();

    private void OpenFight(int mode)
    {
        Open(mode, RoundPhase.BattleStart);
        WatchedMatch.RunUntil(() => WatchedMatch.Context is { CurPhase: RoundPhase.Battle, PhaseLastTimeMs: > 6000 });
    }

    private void Open(int mode, RoundPhase phase)
    {
        var settings = new MatchSettings(8, Seed, false, mode);
        // No match reaches round int.MaxValue, so for the end it is the phase that stops the
        // skipping.
        int round = phase == RoundPhase.GameOver ? int.MaxValue : WatchedMatch.LateRoundOf(settings);
        WatchedMatch.Load(settings);
        WatchControls.Create();
        WatchedMatch.SkipTo(round, phase);
        // Chosen after the skip, because the leader is known only from the standing at that
        // moment.
        WatchedMatch.Watch(WatchedMatch.HostOrLeader);
    }
}
