namespace Vexmoor.Simulation;

public sealed class FcRevertAttrMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How far back.</summary>
    public int TimeMs = 1000;
}

/// <summary>Sets the attributes that an entity records back to what they were some time ago.</summary>
[ResMeta(typeof(FcRevertAttrMeta))]
public sealed class FcRevertAttr : FunctionClipTick<FcRevertAttrMeta>
{
    public override void OnTick() => Param.GetEntity(Meta.Ent)?.GetComponent<ComAttrRecorder>()?.RevertAttr(Meta.TimeMs);
}
