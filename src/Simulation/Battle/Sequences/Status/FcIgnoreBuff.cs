namespace Vexmoor.Simulation;

public sealed class FcIgnoreBuffMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Target;

    /// <summary>The types of buff that are refused.</summary>
    public BuffTypeMask BuffType = BuffTypeMask.Negative;

    /// <summary>Runs at each refusal.</summary>
    public FsAction Action = new();
}

/// <summary>Makes an entity refuse removable buffs of some types.</summary>
[ResMeta(typeof(FcIgnoreBuffMeta))]
public sealed class FcIgnoreBuff : EntityClip<FcIgnoreBuffMeta>
{
    private readonly Func<Entity, BuffRes, bool> _tryAddBuff;

    public FcIgnoreBuff() => _tryAddBuff = TryAddBuff;

    protected override FsParamIndex Slot => Meta.Target;

    protected override void Warmup(FcIgnoreBuffMeta meta, uint skinId) => meta.Action.Warmup(skinId);

    protected override void Attach(Entity entity) => entity.Buff.BuffFilter += _tryAddBuff;

    protected override void Detach(Entity entity) => entity.Buff.BuffFilter -= _tryAddBuff;

    private bool TryAddBuff(Entity source, BuffRes res)
    {
        if (!res.IsOfType(Meta.BuffType))
        {
            return true;
        }

        Meta.Action.DoAction(this);
        return false;
    }
}
