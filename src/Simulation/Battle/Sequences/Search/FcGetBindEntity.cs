namespace Vexmoor.Simulation;

public sealed class FcGetBindEntityMeta : RelatedEntityMeta;

/// <summary>Stores the entity that another is bound to.</summary>
[ResMeta(typeof(FcGetBindEntityMeta))]
public sealed class FcGetBindEntity : FunctionClipTick<FcGetBindEntityMeta>
{
    public override void OnTick() => Param.SetEntity(Meta.StoreIndex, Param.GetEntity(Meta.Target)?.GetComponent<ComBinder>()?.Target);
}
