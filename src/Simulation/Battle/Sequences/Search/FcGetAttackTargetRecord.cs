namespace Vexmoor.Simulation;

public sealed class FcGetAttackTargetRecordMeta : RelatedEntityMeta;

/// <summary>Stores the living unit that an entity damaged last; without one the slot stays as it is.</summary>
[ResMeta(typeof(FcGetAttackTargetRecordMeta))]
public sealed class FcGetAttackTargetRecord : FunctionClipTick<FcGetAttackTargetRecordMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.Target)?.GetComponent<ComAttackRecorder>()?.GetLastAttacker() is { } unit)
        {
            Param.SetEntity(Meta.StoreIndex, unit.Entity);
        }
    }
}
