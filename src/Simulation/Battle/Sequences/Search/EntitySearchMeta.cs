namespace Vexmoor.Simulation;

/// <summary>Which entities a search may choose.</summary>
public abstract class EntitySearchMeta : FunctionClipTickMeta
{
    /// <summary>How far the search reaches, in cells.</summary>
    public FsLengthParam Radius = new();

    /// <summary>Leave out entities that cannot be selected.</summary>
    public bool CheckSelection = true;

    /// <summary>The slot of the entity from which the filters look.</summary>
    public FsParamIndex Src;

    /// <summary>What an entity must pass.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The first entity slot that gets what is found.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param1;

    public bool Accepts(FunctionClip clip, Entity entity) =>
        !(CheckSelection && entity.Abnormity.Check(EntityAbnormityType.ForbidSelection))
        && TargetFilter.Check(Filter, clip.Area, clip.Param.GetEntity(Src), entity);
}
