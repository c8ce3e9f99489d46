namespace Vexmoor.Simulation;

public sealed class FcNearestGridIncludeDirMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How many rings of cells around the entity are searched.</summary>
    public int Lenth;

    /// <summary>Which cell of that ring: a random one, or the one most nearly ahead or behind.</summary>
    public SelectionOrder Order;

    /// <summary>What a cell must pass, seen from the entity.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The slot that gets the cell.</summary>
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
