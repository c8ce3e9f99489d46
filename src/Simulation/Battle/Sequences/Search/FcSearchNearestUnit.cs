/*
 * Resolves Pos to a point for the inherited nearest-unit search.
 */
namespace Vexmoor.Simulation;

public sealed class FcSearchNearestUnitMeta : EntitySearchMeta
{
    /// <summary>The point.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);
}

/// <summary>Stores the unit nearest to a point.</summary>
[ResMeta(typeof(FcSearchNearestUnitMeta))]
public sealed class FcSearchNearestUnit : NearestUnitClip<FcSearchNearestUnitMeta>
{
    /// <summary>
    /// A null result is written too, so finding nobody empties the slot.
    /// </summary>
    public override void OnTick() => Param.SetEntity(Meta.StoreIndex, FindNearest(Meta.Pos.GetVec(Param)));
}
