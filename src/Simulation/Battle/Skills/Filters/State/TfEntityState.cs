namespace Vexmoor.Simulation;

public sealed class TfEntityStateMeta
{
    public EntitySelection Ent = EntitySelection.Target;
    public CheckType Type;

    public enum CheckType
    {
        Valid,
        Alive,
        Enable,
    }
}

/// <summary>The entity exists, is not dead, or is enabled.</summary>
[ResMeta(typeof(TfEntityStateMeta))]
public sealed class TfEntityState : TargetFilter<TfEntityStateMeta>
{
    protected override bool Check(TfEntityStateMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity entity = BattleCommon.GetEntity(meta.Ent, src, target);
        return meta.Type switch
        {
            TfEntityStateMeta.CheckType.Valid => entity != null,
            TfEntityStateMeta.CheckType.Alive => entity.IsLiveEntity(),
            TfEntityStateMeta.CheckType.Enable => entity.IsActiveEntity(),
            _ => false,
        };
    }
}
