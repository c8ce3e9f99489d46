namespace Vexmoor.Simulation;

public sealed class TfFaceToEntityMeta
{
    /// <summary>Whose facing counts.</summary>
    public EntitySelection Src = EntitySelection.Executer;

    /// <summary>Who must be in front.</summary>
    public EntitySelection Tgt = EntitySelection.Target;
}

/// <summary>One entity has another in front of it.</summary>
[ResMeta(typeof(TfFaceToEntityMeta))]
public sealed class TfFaceToEntity : TargetFilter<TfFaceToEntityMeta>
{
    protected override bool Check(TfFaceToEntityMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.Src, src, target);
        Entity to = BattleCommon.GetEntity(meta.Tgt, src, target);
        return from != null && to != null && (to.Trans.Pos - from.Trans.Pos).Dot(from.Trans.Direction) > 0;
    }
}
