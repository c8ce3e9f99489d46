/*
 * Runs a match's phases as a state machine that ChangePhase alone moves: it exits the old phase,
 * sets round, phase and start frame, enters the new one and tells PhaseChangeCallback. UpdatePhase
 * does the per-frame work of the current phase and ends the two timed ones, RoundStart and
 * BattleStart, once their delay has passed. Prepare and Battle have empty updates here, so the
 * mode decides when they end. RecordStats passes the round's milestones to the players' records.
 */
namespace Vexmoor.Simulation;

// The phases of a round.
public abstract partial class BattleContext
{
    /// <summary>Raised with the round and the phase after each phase was entered.</summary>
    public Callbacks<Action<int, RoundPhase>> PhaseChangeCallback;

    /// <summary>Raised when a round's battle phase is left, before the round number advances.</summary>
    public Callbacks<Action> RoundFinishCallback;

    /// <summary>
    /// Equals CurPhase while no change is running; during one, handlers may move it ahead.
    /// </summary>
    private RoundPhase _destPhase;
    private bool _isChangingPhase;

    public int CurRound { get; private set; } = 1;

    public RoundPhase CurPhase { get; private set; }

    public int PhaseStartFrame { get; private set; }

    /// <summary>
    /// Entered at frame 40 with 50 ms a frame, a phase starts at 2000 ms; at 2600 ms
    /// PhaseLastTimeMs is 600.
    /// </summary>
    public int PhaseStartTimeMs => PhaseStartFrame * FrameSynchr.MsPerFrame;

    /// <summary>Time spent in the current phase.</summary>
    public int PhaseLastTimeMs => FrameSynchr.CurrentTimeMs - PhaseStartTimeMs;

    private int RoundStartDelayMs => CurRound == 1 ? ModeCfgBase.FirstRoundStartDelayTimeMs : ModeCfgBase.RoundStartDelayTimeMs;

    /// <summary>
    /// Goes straight to the phase; going back begins a new round. A request from inside an enter or exit handler only moves the
    /// destination, which the running change picks up.
    /// </summary>
    public virtual void ChangePhase(RoundPhase phase)
    {
        // Asking for the phase the match is in, or is already heading for, does nothing, so a
        // phase can't be restarted this way.
        if (phase == _destPhase)
        {
            return;
        }

        _destPhase = phase;
        if (_isChangingPhase)
        {
            return;
        }

        _isChangingPhase = true;
        try
        {
            // A loop rather than recursion, so each entered phase gets its PhaseChangeCallback
            // before the next is entered. With no start delay, entering RoundStart asks for
            // Prepare: the callback reports RoundStart first, then a second pass enters Prepare.
            while (CurPhase != _destPhase)
            {
                // Exit handlers still see the old phase, round and start frame. The destination is
                // read only afterwards, so a handler that moves it sends this same pass to the new
                // place.
                ExitPhase();
                // Battle to RoundStart goes back in the enum and counts a round; Battle to
                // GameOver doesn't, nor does the first step from Invalid, so the match opens in
                // round 1.
                if (_destPhase < CurPhase)
                {
                    CurRound++;
                }

                CurPhase = _destPhase;
                PhaseStartFrame = FrameSynchr.CurrentFrame;
                EnterPhase();
                PhaseChangeCallback.Invoke(CurRound, CurPhase);
            }
        }
        finally
        {
            // After a handler's exception the mode must be able to ask for the same phase again.
            _destPhase = CurPhase;
            // Left set after an exception, this would turn later requests into mere changes of
            // destination that nobody carries out.
            _isChangingPhase = false;
        }
    }

    /// <summary>
    /// UpdateFrame reaches the mode through UpdateGame, which is empty by default, so a mode that
    /// wants the delays to run must call this itself.
    /// </summary>
    protected virtual void UpdatePhase()
    {
        switch (CurPhase)
        {
            case RoundPhase.RoundStart:
                UpdateRoundStart();
                break;
            case RoundPhase.Prepare:
                UpdatePrepare();
                break;
            case RoundPhase.BattleStart:
                UpdateBattleStart();
                break;
            case RoundPhase.Battle:
                UpdateBattle();
                break;
        }
    }

    protected virtual void OnEnterRoundStart()
    {
        RecordStats(static (stat, player) => stat.RecordOnRoundStart(player));
        // Without a delay the phase ends in the frame it began instead of waiting for the next
        // update.
        if (RoundStartDelayMs < 1)
        {
            ChangePhase(RoundPhase.Prepare);
        }
    }

    protected virtual void UpdateRoundStart()
    {
        if (PhaseLastTimeMs >= RoundStartDelayMs)
        {
            ChangePhase(RoundPhase.Prepare);
        }
    }

    protected virtual void OnExitRoundStart() => RecordStats(static (stat, player) => stat.RecordOnRoundStart(player));

    protected virtual void OnEnterPrepare() => RecordStats(static (stat, player) => stat.RecordOnPrepare(player));

    protected virtual void UpdatePrepare() { }

    protected virtual void OnExitPrepare() { }

    protected virtual void OnEnterBattleStart() { }

    protected virtual void UpdateBattleStart()
    {
        if (PhaseLastTimeMs >= ModeCfgBase.BattleStartDelayTimeMs)
        {
            ChangePhase(RoundPhase.Battle);
        }
    }

    protected virtual void OnExitBattleStart() { }

    protected virtual void OnEnterBattle() => RecordStats(static (stat, player) => stat.RecordOnRoundBattleStart(player));

    protected virtual void UpdateBattle() { }

    protected virtual void OnExitBattle() => RecordStats(static (stat, player) => stat.RecordOnRoundEnd(player));

    /// <summary>Calls the recorder for every player who has a record of this round.</summary>
    protected void RecordStats(Action<BattlePlayerRoundStat, BattlePlayer> record)
    {
        foreach (BattlePlayer player in PlayerMgr.PlayerList)
        {
            // Players without a record for the round are passed over.
            if (player.CurRoundStat is { } stat)
            {
                record(stat, player);
            }
        }
    }

    private void EnterPhase()
    {
        switch (CurPhase)
        {
            case RoundPhase.RoundStart:
                OnEnterRoundStart();
                break;
            case RoundPhase.Prepare:
                OnEnterPrepare();
                break;
            case RoundPhase.BattleStart:
                OnEnterBattleStart();
                break;
            case RoundPhase.Battle:
                OnEnterBattle();
                break;
        }
    }

    private void ExitPhase()
    {
        switch (CurPhase)
        {
            case RoundPhase.RoundStart:
                OnExitRoundStart();
                break;
            case RoundPhase.Prepare:
                OnExitPrepare();
                break;
            case RoundPhase.BattleStart:
                OnExitBattleStart();
                break;
            case RoundPhase.Battle:
                OnExitBattle();
                // Comes after OnExitBattle, so the listeners find the round's end already
                // recorded. Leaving for GameOver raises it too.
                RoundFinishCallback.Invoke();
                break;
        }
    }
}

/// <summary>
/// The order is part of the logic: ChangePhase takes a lower value for a new round, and
/// ProcessDecPlayerHp compares with Prepare. Invalid must stay first, as it is the default a new
/// context starts from.
/// </summary>
public enum RoundPhase
{
    Invalid,
    RoundStart,
    Prepare,
    BattleStart,
    Battle,
    GameOver,
}
