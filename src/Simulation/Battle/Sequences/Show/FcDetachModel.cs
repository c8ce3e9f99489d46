namespace Vexmoor.Simulation;

public sealed class FcDetachModelMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent = FsParamIndex.Param1;
}

/// <summary>Leaves an entity's model behind in the scene.</summary>
[ResMeta(typeof(FcDetachModelMeta))]
public sealed class FcDetachModel : FunctionClipTick<FcDetachModelMeta>
{
    public override void OnTick() => Param.GetEntity(Meta.Ent)?.Performer.DetachModel();
}
