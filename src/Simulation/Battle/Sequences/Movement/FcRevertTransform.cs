namespace Vexmoor.Simulation;

public sealed class FcRevertTransformMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How far back.</summary>
    public int TimeMs = 1000;
}

/// <summary>Puts an entity that records its path back where it stood some time ago.</summary>
[ResMeta(typeof(FcRevertTransformMeta))]
public sealed class FcRevertTransform : FunctionClipTick<FcRevertTransformMeta>
{
    public override void OnTick() => Param.GetEntity(Meta.Ent)?.GetComponent<ComTransformRecorder>()?.RevertAttr(Meta.TimeMs);
}
