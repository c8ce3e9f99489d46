namespace Vexmoor.Simulation;

public sealed class FnChangePosMeta
{
    /// <summary>Who is moved; always seen from the executor's side.</summary>
    public EntitySelection SourceType = EntitySelection.Executer;

    /// <summary>Onto whose place it is moved.</summary>
    public EntitySelection TargetType = EntitySelection.Target;
}

/// <summary>Warps one entity onto another; the dead neither move nor serve as a goal.</summary>
[ResMeta(typeof(FnChangePosMeta))]
public sealed class FnChangePos : Function<FnChangePosMeta>
{
    protected override bool Exec(FnChangePosMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity moved = BattleCommon.GetEntity(meta.SourceType, executor, executor);
        Entity goal = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (!moved.IsLiveEntity() || !goal.IsLiveEntity())
        {
            return false;
        }

        moved.Trans.SetPosition(goal.Trans.Pos, TransformType.Warp, executor);
        return true;
    }
}
