/*
 * The tick reads the Target slot and replaces whatever StoreIndex held; a negative StoreIndex
 * discards the result.
 */
namespace Vexmoor.Simulation;

public sealed class FcGetOwnerMeta : RelatedEntityMeta;

/// <summary>Stores an entity's root owner.</summary>
[ResMeta(typeof(FcGetOwnerMeta))]
public sealed class FcGetOwner : FunctionClipTick<FcGetOwnerMeta>
{
    public override void OnTick() => Param.SetEntity(Meta.StoreIndex, Param.GetEntity(Meta.Target).GetOwnerEntity());
}
