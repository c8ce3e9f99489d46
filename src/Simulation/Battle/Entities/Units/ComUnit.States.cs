/*
 * Drives a unit through Born, Alive, Dying, Dead and DieEnd. ChangeUnitState records a destination
 * and repeats StepState until UnitState has reached it; StepState leaves the old state, switches
 * the fields, enters the new state and then tells the listeners. UpdateFrame supplies the changes
 * that depend on time and, while the unit is alive, runs recovery and the AI countdown. What
 * EnterState adds in flags and physics locks, ExitState takes back, so the two must be changed
 * together.
 */
using static Vexmoor.Simulation.EntityAbnormityType;

namespace Vexmoor.Simulation;

// The state machine and the pacing of decisions.
public partial class ComUnit
{
    /// <summary>
    /// Each of these three sets is added on entering its state and removed on leaving it, so both
    /// sides have to use the same set.
    /// </summary>
    private static ReadOnlySpan<EntityAbnormityType> BornFlags => [ForbidAttack, ForbidSkill, ForbidMove, ForbidSelection];
    private static ReadOnlySpan<EntityAbnormityType> DeadFlags => [ForbidMove, ForbidAttack, ForbidSkill, ForbidNormalBuff, ForbidSelection];
    private static ReadOnlySpan<EntityAbnormityType> GoneFlags => [Invisable, ForbidMove, ForbidAttack, ForbidNormalBuff, ForbidSelection];

    /// <summary>
    /// Where the machine is heading. It differs from UnitState only while a change is under way.
    /// </summary>
    private UnitState _destState;
    private int _stateStartFrame;
    private bool _isChangingState;
    private bool _isDying;
    private bool _aiEnable;
    private bool _aiRunning;

    public UnitState UnitState { get; private set; }

    public UnitState LastUnitState { get; private set; }

    public bool IsAlive { get; private set; }

    /// <summary>
    /// Set on every entry into Born, so the first creation counts as well as a revival.
    /// </summary>
    public int LastReviveFrame { get; private set; }

    /// <summary>
    /// Frames spent in the present state. A state entered at frame 100 has lasted 30 at frame 130,
    /// which the property below turns into milliseconds.
    /// </summary>
    public int CurrentUnitStateLastFrame => BattleArea.CurrentFrame - _stateStartFrame;

    public int CurrentUnitStateStartTimeMs => _stateStartFrame * BattleArea.MsPerFrame;

    public int CurrentUnitStateLastTimeMs => CurrentUnitStateLastFrame * BattleArea.MsPerFrame;

    public bool AiRunning
    {
        get => _aiRunning;
        set
        {
            if (_aiRunning == value)
            {
                return;
            }

            _aiRunning = value;
            if (value)
            {
                AiStart();
            }
        }
    }

    /// <summary>Switching it off stops a running AI; switching it on starts nothing.</summary>
    public bool AiEnable
    {
        get => _aiEnable;
        set
        {
            if (_aiEnable && !value)
            {
                AiRunning = false;
            }

            _aiEnable = value;
        }
    }

    /// <summary>Time to the next decision.</summary>
    public int AiRefreshLeftTimeMs { get; protected set; }

    /// <summary>A request from inside an enter or exit step only moves the destination; the running change picks it up.</summary>
    public void ChangeUnitState(UnitState state)
    {
        if (state == _destState)
        {
            return;
        }

        // A later request replaces an earlier one that has not been reached yet, so a nested call
        // can redirect the change but cannot queue several states.
        _destState = state;
        if (_isChangingState)
        {
            return;
        }

        _isChangingState = true;
        try
        {
            // The loop finishes one step, listeners included, before the next begins. A unit with
            // no birth time asks for Alive while entering Born, yet its listeners still hear of
            // Born first and then of Alive.
            while (UnitState != _destState)
            {
                StepState();
            }
        }
        finally
        {
            _isChangingState = false;
        }
    }

    public override void UpdateFrame()
    {
        switch (UnitState)
        {
            case UnitState.Born when CurrentUnitStateLastTimeMs >= UnitMeta.BornTimeMs:
                ChangeUnitState(UnitState.Alive);
                break;
            case UnitState.Alive:
                UpdateRecover();
                // The countdown is replaced, not added to, so overshoot is dropped: 10 ms left and
                // a frame of 33 ms give -23, and an answer of 1000 starts again from 1000.
                // ResetState leaves it at 0, so a new unit decides on its first update with a
                // running AI.
                if (_aiRunning && (AiRefreshLeftTimeMs -= BattleArea.MsPerFrame) <= 0)
                {
                    AiRefreshLeftTimeMs = AiRefresh();
                }

                break;
            // With a processor, Dying lasts until something asks for another state; this update
            // does not move on to Dead by itself. The guarded case must stand before the plain
            // one, which serves a unit whose processor was taken away while it was dying.
            case UnitState.Dying when DieProcessor != null:
                DieProcessor.OnUnitUpdateDeath();
                break;
            case UnitState.Dying:
                ChangeUnitState(UnitState.Dead);
                break;
            case UnitState.Dead when CurrentUnitStateLastTimeMs > UnitMeta.DeadTimeMs:
                ChangeUnitState(UnitState.DieEnd);
                break;
        }
    }

    protected virtual void AiStart()
    {
    }

    /// <summary>Takes one decision and answers the milliseconds to the next.</summary>
    protected virtual int AiRefresh() => 1000;

    protected virtual void OnUnitDieEnd()
    {
    }

    /// <summary>
    /// Writes the fields directly, so no exit step or listener runs. The destination is reset along
    /// with the state; otherwise the first ChangeUnitState could take its state for the present one
    /// and return.
    /// </summary>
    private void ResetState()
    {
        _stateStartFrame = BattleArea.CurrentFrame;
        LastUnitState = UnitState = _destState = UnitState.Invalid;
        LastReviveFrame = AiRefreshLeftTimeMs = 0;
        IsAlive = _isChangingState = _isDying = _aiRunning = false;
        _aiEnable = true;
    }

    private void StepState()
    {
        ExitState();
        LastUnitState = UnitState;
        UnitState = _destState;
        _stateStartFrame = BattleArea.CurrentFrame;

        bool alive = UnitState is UnitState.Born or UnitState.Alive;
        // Move is told only when life begins or ends, so going from Born to Alive leaves it alone.
        // The first switch to true answers the AddDisable made in OnInitialize. IsAlive is set
        // before EnterState, so entry steps see the new value, while ExitState still saw the old
        // one.
        if (alive != IsAlive)
        {
            IsAlive = alive;
            Move?.ModifySelfEnable(alive);
        }

        EnterState();
        UnitStateChangeCallback.Invoke(this, LastUnitState, UnitState);
    }

    private void EnterState()
    {
        switch (UnitState)
        {
            case UnitState.Born:
                EnterBorn();
                break;
            case UnitState.Alive:
                AiRunning = true;
                break;
            case UnitState.Dying:
                // Death can come for other reasons than lost health, so the health is brought to 0
                // here for all of them.
                HpAttr.SetBaseValue(0, null);
                if (DieProcessor != null)
                {
                    DieProcessor.OnUnitEnterDeath();
                }
                else
                {
                    // Moves only the destination, since a change is running. The same loop goes on
                    // to Dead, and Dying takes no frame of its own.
                    ChangeUnitState(UnitState.Dead);
                }

                break;
            case UnitState.Dead:
                BattleArea.ArtBase.ShowEffect(UnitMeta.DeathEffect, Entity.Performer);
                Entity.Physics2D?.AddDisable();
                Entity.Abnormity.Add(DeadFlags);
                Entity.Buff.Clear();
                break;
            case UnitState.DieEnd:
                EnterDieEnd();
                break;
        }
    }

    private void EnterBorn()
    {
        LastReviveFrame = BattleArea.CurrentFrame;
        // InitAttr leaves health at 0, so this is what fills it. Revive lowers it to its share
        // afterwards.
        HpAttr.SetBaseValue(HpAttr.MaxValue, null);
        Entity.Abnormity.Add(BornFlags);

        // Between fights the board's frame rests past the last fight's start, which alone would show the effect on every placed piece.
        if (BattleArea.IsRunning && BattleArea.CurrentFrame > BattleArea.RunStartFrame && !string.IsNullOrEmpty(UnitMeta.BornEffect?.Res))
        {
            BattleArea.ArtBase.ShowEffect(UnitMeta.BornEffect, Entity.Performer);
        }

        if (UnitMeta.BornTimeMs <= 0)
        {
            ChangeUnitState(UnitState.Alive);
        }
    }

    private void EnterDieEnd()
    {
        Entity.Abnormity.Add(GoneFlags);
        Entity.Physics2D?.AddDisable();
        ClearAttacker();
        Function.ExecFunction(_deathFunc, BattleArea, Entity, Entity);
        // A unit created directly in DieEnd comes from Invalid and skips this ending. Otherwise
        // OnUnitDieEnd runs when there is no processor, or when the processor does not answer
        // false.
        if (LastUnitState != UnitState.Invalid && _dieEndProcessor?.OnUnitDieEnd(this) != false)
        {
            OnUnitDieEnd();
        }
    }

    private void ExitState()
    {
        switch (UnitState)
        {
            case UnitState.Born:
                Entity.Abnormity.Remove(BornFlags);
                break;
            case UnitState.Alive:
                // Starts from the head each time because a shield's listener may remove others.
                // The shields go while IsAlive is still true, and their listeners are told as if
                // they had been used up.
                while (_shields != null)
                {
                    DropShield(_shields);
                }

                AiRunning = false;
                break;
            case UnitState.Dying:
                DieProcessor?.OnUnitExitDeath();
                break;
            case UnitState.Dead:
                Entity.Trans.HeightPos = 0;
                Entity.Physics2D?.RemoveDisable();
                Entity.Abnormity.Remove(DeadFlags);
                Entity.Buff.ClearRemovableBuffs();
                break;
            case UnitState.DieEnd:
                Entity.Physics2D?.RemoveDisable();
                Entity.Abnormity.Remove(GoneFlags);
                break;
        }
    }
}
