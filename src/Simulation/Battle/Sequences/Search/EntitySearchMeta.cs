namespace Vexmoor.Simulation;

/// <summary>Which entities a search may choose.</summary>
public abstract class EntitySearchMeta : FunctionClipTickMeta
{
    public FsLengthParam Radius = new();

    /// <summary>Leave out entities that cannot be selected.</summary>
    public bool CheckSelection = true;

    /// <summary>The executer of the filters.</summary>
    public FsParamIndex Src;

    public TargetFilterRes[] Filter = [];
    public FsParamIndex StoreIndex = FsParamIndex.Param1;

    public bool Accepts(FunctionClip clip, Entity entity) =>
        !(CheckSelection && entity.Abnormity.Check(EntityAbnormityType.ForbidSelection))
        && TargetFilter.Check(Filter, clip.Area, clip.Param.GetEntity(Src), entity);
}
