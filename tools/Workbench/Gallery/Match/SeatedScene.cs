namespace Vexmoor.Workbench;

/// <summary>A scene in the middle of a real match, in which the first seat is a player's: a bot has played it up to here.</summary>
public abstract class SeatedScene : GalleryScene
{
    protected const int UsualRound = 13;

    protected internal override bool IsSlowToCheck => true;

    protected internal override float SettleSeconds => 0;

    protected static BattlePlayer Host => WatchedMatch.Context.HostPlayer!;

    protected internal override void Open()
    {
        Boot.Launch();
        RenderLevelManager.Instance.Apply(RenderLevel.VeryHigh);
    }

    protected internal override void Close()
    {
        // A state may end with the pointer held.
        Input.Post(InputEvent.ReleaseAll);
        WatchedMatch.Leave();
    }

    /// <summary>Goes to the beginning of that phase; a preparation is then let run until its banner has gone.</summary>
    protected void Sit(int round = UsualRound, RoundPhase phase = RoundPhase.Prepare, int mode = 0)
    {
        WatchedMatch.Load(new MatchSettings(8, Seed, false, mode));
        WatchedMatch.SkipTo(round, phase);
        Host.IsComputer = false;
        WatchedMatch.Watch(Host);
        if (phase == RoundPhase.Prepare)
        {
            PassUntil(UIBattleInfoPanel.ReadyAfterMs + 500);
        }
    }

    /// <summary>Until the present phase has lasted so long.</summary>
    protected static void PassUntil(int milliseconds) => WatchedMatch.RunUntil(() => WatchedMatch.Context.PhaseLastTimeMs > milliseconds);
}
