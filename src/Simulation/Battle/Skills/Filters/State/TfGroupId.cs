namespace Vexmoor.Simulation;

public sealed class TfGroupIdMeta
{
    public uint GroupId;
}

/// <summary>The target's record belongs to a group.</summary>
[ResMeta(typeof(TfGroupIdMeta))]
public sealed class TfGroupId : TargetFilter<TfGroupIdMeta>
{
    protected override bool Check(TfGroupIdMeta meta, BattleArea area, Entity src, Entity target)
    {
        return target?.GroupId == meta.GroupId;
    }
}
