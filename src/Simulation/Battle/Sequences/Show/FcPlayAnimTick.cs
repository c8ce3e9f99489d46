namespace Vexmoor.Simulation;

public sealed class FcPlayAnimTickMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The animation, such as skill01.</summary>
    public string AnimName;

    /// <summary>It replaces no animation of a higher priority.</summary>
    public int Priority;
}

/// <summary>Plays an animation once, at its natural length.</summary>
[ResMeta(typeof(FcPlayAnimTickMeta))]
public sealed class FcPlayAnimTick : FunctionClipTick<FcPlayAnimTickMeta>
{
    public override void OnTick() => Param.GetEntity(Meta.Ent)?.Performer.PlayAnim(Meta.AnimName, Meta.Priority, 0, DurationMs / 1000f);
}
