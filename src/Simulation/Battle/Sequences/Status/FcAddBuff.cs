namespace Vexmoor.Simulation;

public sealed class FcAddBuffMeta
{
    public FsParamIndex Source;
    public FsParamIndex Target = FsParamIndex.Param1;
    public FsIntParam Cnt = new(1);
    [ResId(typeof(BuffRes))] public uint BuffResId;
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
