namespace Vexmoor.Simulation;

public sealed class FcNearestGridIncludeDirMeta : FunctionClipTickMeta
{
    public FsParamIndex Ent;

    /// <summary>How many rings of cells around the entity are searched.</summary>
    public int Lenth;

    public SelectionOrder Order;
    public TargetFilterRes[] Filter = [];
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}

/// <summary>Stores a cell of the nearest ring around an entity that has one; without any the slot stays as it is.</summary>
[ResMeta(typeof(FcNearestGridIncludeDirMeta))]
public sealed class FcNearestGridIncludeDir : FunctionClipTick<FcNearestGridIncludeDirMeta>
{
    public override void OnTick()
    {
        if (Meta.StoreIndex >= 0 && Param.GetEntity(Meta.Ent) is { } entity
            && GridSearch.InNearestRing(entity, Meta.Lenth, Meta.Order, Meta.Filter) is { } cell)
        {
            Param.SetEntity(Meta.StoreIndex, cell);
        }
    }
}
