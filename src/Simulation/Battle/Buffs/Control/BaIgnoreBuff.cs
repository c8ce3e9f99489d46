namespace Vexmoor.Simulation;

public sealed class BaIgnoreBuffMeta
{
    /// <summary>The types that are refused.</summary>
    public BuffTypeMask BuffType = BuffTypeMask.Negative;

    /// <summary>Runs at each refusal, from the owner on this buff's main source.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>Makes the owner refuse removable buffs of some types.</summary>
[ResMeta(typeof(BaIgnoreBuffMeta))]
public sealed class BaIgnoreBuff : BuffAction<BaIgnoreBuffMeta>
{
    private readonly Func<Entity, BuffRes, bool> _admits;

    public BaIgnoreBuff() => _admits = Admits;

    protected override void Warmup(BaIgnoreBuffMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    protected override void OnStart() => Owner.Buff.BuffFilter += _admits;

    protected override void OnStop() => Owner.Buff.BuffFilter -= _admits;

    private bool Admits(Entity source, BuffRes res)
    {
        if (!IsActive || !res.IsOfType(Meta.BuffType))
        {
            return true;
        }

        Function.ExecFunction(Meta.Fn, Area, Owner, Buff.MainSource);
        return false;
    }
}
