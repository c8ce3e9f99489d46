namespace Vexmoor.Simulation;

public sealed class FcFindFarthestOrthogonalGridMeta : FunctionClipTickMeta
{
    public OrthogonalDir Dir;
    public FsParamIndex Src;

    /// <summary>Tested on the units that would be in reach.</summary>
    public TargetFilterRes[] Filter = [];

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
