/*
 * Lets tests run boards and fights without the rules of a real mode. UpdateGame hands over to the
 * phase handling, which calls the overrides below, and After moves on once a phase has lasted long
 * enough. A test sets Opponents and LeavingPreparation before the phases that read them.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>A mode without rules: one board a player, phases by time alone, over after two rounds.</summary>
public sealed class TimedContext(BattleModeConfigBase config) : BattleContext<BattleModeConfigBase>(config)
{
    /// <summary>
    /// At 75 ms a frame these are 20 and 200 frames.
    /// </summary>
    public const int PrepareMs = 1500;
    public const int BattleMs = 15_000;

    /// <summary>Gives the cards that a board's opponent brings.</summary>
    public Func<BattleArea, List<ChessmanCardData>> Opponents { get; set; } = _ => [];

    public Action LeavingPreparation { get; set; }

    protected override void InitBattleAreas() => PlayerMgr.PlayerList.ForEach(player =>
        player.BattleArea = AddBattleArea(player.ID, player.CampId, new() { AreaWidth = 8, AreaHeight = 8, Player = player }));

    protected override void UpdateGame() => UpdatePhase();

    protected override bool CheckFinish() => CurPhase == RoundPhase.GameOver;

    protected override void OnEnterPrepare() => BattleAreaList.ForEach(area => area.StartPrepare());

    protected override void UpdatePrepare() => After(PrepareMs, RoundPhase.BattleStart);

    protected override void OnExitPrepare() => LeavingPreparation?.Invoke();

    /// <summary>
    /// The cards are asked for anew in each round, and the run parameters must be set here, before
    /// StartRunning. The fight gets the same limit as the phase.
    /// </summary>
    protected override void OnEnterBattleStart() =>
        BattleAreaList.ForEach(area => area.InitRunParam(new() { CampId = 99, MaxRunTimeMs = BattleMs, EnemyCards = Opponents(area) }));

    protected override void OnEnterBattle() => BattleAreaList.ForEach(area => area.StartRunning());

    /// <summary>
    /// The second battle leads to GameOver, which CheckFinish takes as the end; the first leads to
    /// another round.
    /// </summary>
    protected override void UpdateBattle() => After(BattleMs, CurRound == 2 ? RoundPhase.GameOver : RoundPhase.RoundStart);

    private void After(int timeMs, RoundPhase next)
    {
        if (PhaseLastTimeMs >= timeMs)
        {
            ChangePhase(next);
        }
    }
}
