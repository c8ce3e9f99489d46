namespace Vexmoor.Simulation;

public sealed class TfLifeTimeMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>How its age must compare with the time.</summary>
    public ComparisonOperator Co = ComparisonOperator.Greater;

    /// <summary>The time.</summary>
    public int TimeMs = 1000;
}

/// <summary>Compares the age of an entity with a time.</summary>
[ResMeta(typeof(TfLifeTimeMeta))]
public sealed class TfLifeTime : TargetFilter<TfLifeTimeMeta>
{
    protected override bool Check(TfLifeTimeMeta meta, BattleArea area, Entity src, Entity target)
    {
        return BattleCommon.Check(meta.Co, BattleCommon.GetEntity(meta.Ent, src, target)?.LifeTimeMs ?? 0, meta.TimeMs);
    }
}
