namespace Vexmoor.Simulation;

public sealed class TfRayTestMeta
{
    /// <summary>Where the ray begins.</summary>
    public EntitySelection Start = EntitySelection.Executer;

    /// <summary>Where it ends. The default makes a ray without length, so every record sets one of the two.</summary>
    public EntitySelection End = EntitySelection.Executer;

    /// <summary>The layers on which something can stop it.</summary>
    public PhysicsLayer Mask;

    /// <summary>From whom the nested filters look.</summary>
    public EntitySelection Src = EntitySelection.Executer;

    /// <summary>What must be passed to stop it.</summary>
    public TargetFilterRes[] Filter = [];
}

/// <summary>Something that passes the nested filters lies between two entities.</summary>
[ResMeta(typeof(TfRayTestMeta))]
public sealed class TfRayTest : TargetFilter<TfRayTestMeta>
{
    protected override bool Check(TfRayTestMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.Start, src, target);
        Entity to = BattleCommon.GetEntity(meta.End, src, target);
        Entity viewer = BattleCommon.GetEntity(meta.Src, src, target);
        return from != null && to != null && viewer != null
            && FilteredRay.Cast(viewer, from.Trans.Pos, to.Trans.Pos, CampCheckType.All, meta.Mask, meta.Filter, out _);
    }
}
