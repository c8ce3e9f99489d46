namespace Vexmoor.Simulation;

public sealed class FcAddBuffMeta
{
    /// <summary>The slot of whoever gives it.</summary>
    public FsParamIndex Source;

    /// <summary>The first receiver's slot.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>How many receivers.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The buff.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;

    /// <summary>The level at which it is given, from 1 on.</summary>
    public int Level = 1;
}

/// <summary>Gives a run of entities a buff, and withdraws it when the clip stops.</summary>
[ResMeta(typeof(FcAddBuffMeta))]
public sealed class FcAddBuff : EntityListClip<FcAddBuffMeta>
{
    private PoolObjectHandle<Entity> _source;

    protected override FsParamIndex FirstSlot => Meta.Target;

    protected override FsIntParam SlotCount => Meta.Cnt;

    protected override void Warmup(FcAddBuffMeta meta, uint skinId) => Warmupper.WarmupBuff(meta.BuffResId, skinId);

    protected override void OnStart()
    {
        _source = Param.GetEntity(Meta.Source);
        if (_source.HasValue)
        {
            base.OnStart();
        }
    }

    protected override void Attach(Entity entity, int index) =>
        entity.Buff.AddBuff(Meta.BuffResId, Sequnece.SkinId, _source, Meta.Level, 0);

    protected override void Detach(Entity entity, int index) => entity.Buff.RemoveBuff(Meta.BuffResId, _source);
}
