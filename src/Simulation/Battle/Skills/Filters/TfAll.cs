namespace Vexmoor.Simulation;

public sealed class TfAllMeta
{
    /// <summary>The filters. Without any, everything is accepted.</summary>
    public TargetFilterRes[] Res;
}

/// <summary>All nested filters accept.</summary>
[ResMeta(typeof(TfAllMeta))]
public sealed class TfAll : TargetFilter<TfAllMeta>
{
    protected override bool Check(TfAllMeta meta, BattleArea area, Entity src, Entity target) => Check(meta.Res, area, src, target);
}
