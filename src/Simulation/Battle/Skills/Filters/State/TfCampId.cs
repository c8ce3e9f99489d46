namespace Vexmoor.Simulation;

public sealed class TfCampIdMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The camp's number.</summary>
    public uint CampId;
}

/// <summary>The entity belongs to one camp.</summary>
[ResMeta(typeof(TfCampIdMeta))]
public sealed class TfCampId : TargetFilter<TfCampIdMeta>
{
    protected override bool Check(TfCampIdMeta meta, BattleArea area, Entity src, Entity target)
    {
        return BattleCommon.GetEntity(meta.Ent, src, target)?.CampId == meta.CampId;
    }
}
