namespace Vexmoor.Simulation;

public sealed class TfAnyMeta
{
    /// <summary>The filters. Without any, nothing is accepted.</summary>
    public TargetFilterRes[] Res;
}

/// <summary>Some nested filter accepts.</summary>
[ResMeta(typeof(TfAnyMeta))]
public sealed class TfAny : TargetFilter<TfAnyMeta>
{
    protected override bool Check(TfAnyMeta meta, BattleArea area, Entity src, Entity target) => CheckAny(meta.Res, area, src, target);
}
