namespace Vexmoor.Simulation;

public sealed class FnBindEntityMeta
{
    /// <summary>Whose binder; always seen from the executor's side.</summary>
    public EntitySelection Ent = EntitySelection.Executer;

    /// <summary>Whom the binder's entity follows from now on.</summary>
    public EntitySelection Tgt = EntitySelection.Target;
}

/// <summary>Binds a binder component to an entity.</summary>
[ResMeta(typeof(FnBindEntityMeta))]
public sealed class FnBindEntity : Function<FnBindEntityMeta>
{
    protected override bool Exec(FnBindEntityMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComBinder binder = BattleCommon.GetEntity(meta.Ent, executor, executor)?.GetComponent<ComBinder>();
        if (binder == null)
        {
            return false;
        }

        binder.Target = BattleCommon.GetEntity(meta.Tgt, executor, target);
        return true;
    }
}
