namespace Vexmoor.Simulation;

public sealed class TfResIdMeta
{
    /// <summary>The records.</summary>
    [ResId(typeof(EntityRes))] public uint[] ResId = [];
}

/// <summary>The target was made from one of these records.</summary>
[ResMeta(typeof(TfResIdMeta))]
public sealed class TfResId : TargetFilter<TfResIdMeta>
{
    protected override bool Check(TfResIdMeta meta, BattleArea area, Entity src, Entity target)
    {
        return target != null && Array.IndexOf(meta.ResId, target.ResID) >= 0;
    }
}
