namespace Vexmoor.Simulation;

public sealed class TfRayTestMeta
{
    public EntitySelection Start = EntitySelection.Executer;
    public EntitySelection End = EntitySelection.Executer;
    public PhysicsLayer Mask;
    public EntitySelection Src = EntitySelection.Executer;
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
