namespace Vexmoor.Simulation;

public sealed class FnDestroyMeta
{
    /// <summary>Who is removed.</summary>
    public EntitySelection Ent = EntitySelection.Executer;

    /// <summary>Off: a unit dies the ordinary way, with death functions and kill credit.</summary>
    public bool Immediate = true;
}

/// <summary>Removes an entity, or kills its unit.</summary>
[ResMeta(typeof(FnDestroyMeta))]
public sealed class FnDestroy : Function<FnDestroyMeta>
{
    protected override bool Exec(FnDestroyMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity entity = BattleCommon.GetEntity(meta.Ent, executor, target);
        if (entity == null)
        {
            return false;
        }

        if (!meta.Immediate && entity.Unit != null)
        {
            entity.Unit.GoDie(DeathReason.Logic, executor);
        }
        else
        {
            entity.DestroySelf();
        }

        return true;
    }
}
