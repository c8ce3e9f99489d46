namespace Vexmoor.Simulation;

public sealed class FcCreateEntityTickMeta : FcCreateEntityMeta, ITickMeta
{
    /// <summary>Whether the clip acts at its start; otherwise it acts when it stops.</summary>
    public bool Start = true;

    bool ITickMeta.FiresAtStart => Start;
}

/// <summary>Creates entities that live on by themselves.</summary>
[ResMeta(typeof(FcCreateEntityTickMeta))]
public sealed class FcCreateEntityTick : FunctionClipTick<FcCreateEntityTickMeta>
{
    public override void OnTick() => Meta.Create(this, null);

    protected override void Warmup(FcCreateEntityTickMeta meta, uint skinId) => Warmupper.WarmupEntity(meta.EntResId.Id, skinId);
}
