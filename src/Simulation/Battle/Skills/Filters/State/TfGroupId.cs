namespace Vexmoor.Simulation;

public sealed class TfGroupIdMeta
{
    /// <summary>The GroupId that its entity record must have.</summary>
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
