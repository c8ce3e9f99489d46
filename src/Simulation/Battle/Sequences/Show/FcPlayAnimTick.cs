namespace Vexmoor.Simulation;

public sealed class FcPlayAnimTickMeta : FunctionClipTickMeta
{
    public FsParamIndex Ent;
    public string AnimName;
    public int Priority;
}

/// <summary>Plays an animation once, at its natural length.</summary>
[ResMeta(typeof(FcPlayAnimTickMeta))]
public sealed class FcPlayAnimTick : FunctionClipTick<FcPlayAnimTickMeta>
{
    public override void OnTick() => Param.GetEntity(Meta.Ent)?.Performer.PlayAnim(Meta.AnimName, Meta.Priority, 0, DurationMs / 1000f);
}
