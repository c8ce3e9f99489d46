namespace Vexmoor.Simulation;

public sealed class FcFindFarthestOrthogonalGridMeta : FunctionClipTickMeta
{
    /// <summary>The directions allowed, as the entity's side sees them.</summary>
    public OrthogonalDir Dir;

    /// <summary>The slot of the entity that would attack.</summary>
    public FsParamIndex Src;

    /// <summary>What a unit must pass to be worth attacking.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The slot that gets the cell.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}

/// <summary>Stores the farthest free cell in the allowed directions from which an entity could still attack a unit.</summary>
[ResMeta(typeof(FcFindFarthestOrthogonalGridMeta))]
public sealed class FcFindFarthestOrthogonalGrid : FunctionClipTick<FcFindFarthestOrthogonalGridMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.Src) is { } seeker && seeker.Attr.GetAttrValue(AttrType.AttackDistance) > 0)
        {
            Param.SetEntity(Meta.StoreIndex, GridSearch.FarthestInReach(seeker, Meta.Dir, Meta.Filter));
        }
    }
}
