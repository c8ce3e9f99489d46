namespace Vexmoor.Simulation;

public sealed class TfCampMeta
{
    /// <summary>What the target must be to the source.</summary>
    public CampType Camp;
}

/// <summary>The target is a friend or a foe of the source.</summary>
[ResMeta(typeof(TfCampMeta))]
public sealed class TfCamp : TargetFilter<TfCampMeta>
{
    protected override bool Check(TfCampMeta meta, BattleArea area, Entity src, Entity target)
    {
        return src != null && target != null && BattleCommon.Check(meta.Camp, src.CampId, target.CampId);
    }
}
