namespace Vexmoor.Simulation;

/// <summary>A small state machine: each state runs functions, may hold a buff and a sequence, and moves on when both are over.</summary>
[ResMeta(typeof(ResTrigger))]
public sealed class ComTrigger : UpdatingCom<ResTrigger>
{
    private const int NoState = -1;

    private PoolObjectHandle<FunctionSeq> _sequence;
    private PoolObjectHandle<Entity> _source;

    /// <summary>The current state's index, or -1.</summary>
    public int State { get; private set; } = NoState;

    private TriggerItem? Current => State == NoState ? null : Meta.States[State];

    public override void Warmup(object resMeta, uint skinId)
    {
        foreach (TriggerItem state in (resMeta as ResTrigger)?.States ?? [])
        {
            Warmupper.WarmupBuff(state.BuffId, skinId);
            Warmupper.WarmupFunctionSeq(state.SeqId, skinId);
            Warmupper.WarmupFunction(state.Fns, skinId);
        }
    }

    public void Trigger(Entity source, int index, bool checkBreak)
    {
        if (!Enabled || (uint)index >= Meta.States.Length || !LeaveCurrentState(checkBreak))
        {
            return;
        }

        State = index;
        _source = source;
        Function.ExecFunction(Current.Fns, BattleArea, Entity, source);

        // The functions may have left the state, or entered another, which has then started its own sequence.
        if (Current is not { } state || _sequence.HasValue)
        {
            return;
        }

        if (state.BuffId != 0)
        {
            Entity.Buff.AddBuff(state.BuffId, Entity.SkinId, _source, 1, 0);
        }

        if (state.SeqId == 0)
        {
            return;
        }

        var param = FsParam.Allocate();
        param.SetEntity(0, Entity);
        param.SetEntity(1, source);
        _sequence = BattleArea.FuncSeqMgr.ExecFunctionSeq(state.SeqId, param, Entity.SkinId);
    }

    /// <summary>False when the state may not be broken off.</summary>
    public bool LeaveCurrentState(bool checkBreak)
    {
        if (Current is not { } state)
        {
            return true;
        }

        if (checkBreak && !state.CanBreak)
        {
            return false;
        }

        (Entity source, FunctionSeq sequence) = (_source, _sequence);
        State = NoState;
        _source = default;
        _sequence = default;
        if (state.BuffId != 0)
        {
            Entity.Buff.RemoveBuff(state.BuffId, source);
        }

        if (sequence is { Running: true })
        {
            sequence.Stop();
        }

        return true;
    }

    public override void UpdateFrame()
    {
        if (Current is { Next: >= 0 } state && (state.BuffId == 0 || !Entity.Buff.HasBuff(state.BuffId))
            && _sequence.Value is not { Running: true })
        {
            Trigger(Entity, state.Next, false);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Trigger(Entity, 0, true);
    }

    protected override void OnDisable()
    {
        LeaveCurrentState(false);
        base.OnDisable();
    }
}

public sealed class ResTrigger
{
    /// <summary>The states; it begins in the first.</summary>
    public TriggerItem[] States = [];
}

/// <summary>A state of a trigger.</summary>
public sealed class TriggerItem
{
    /// <summary>Run on whoever set it off, when the state begins.</summary>
    public FunctionRes[] Fns = [];

    /// <summary>Carried while the state lasts. May be left out.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>Runs while the state lasts, with the entity in slot 0 and whoever set it off in slot 1. May be left out.</summary>
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;

    /// <summary>Whether a trigger from outside may end this state.</summary>
    public bool CanBreak = true;

    /// <summary>The state that follows when buff and sequence are over, counted from 0. -1: none.</summary>
    public int Next = -1;
}
