namespace Vexmoor.Simulation;

public sealed class FnBulletExplodeMeta
{
    /// <summary>The bullet.</summary>
    public EntitySelection Ent = EntitySelection.Executer;

    /// <summary>The target of the functions that its explosion runs.</summary>
    public EntitySelection Tgt;
}

/// <summary>Makes a bullet explode where it is.</summary>
[ResMeta(typeof(FnBulletExplodeMeta))]
public sealed class FnBulletExplode : Function<FnBulletExplodeMeta>
{
    protected override bool Exec(FnBulletExplodeMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComBullet bullet = BattleCommon.GetEntity(meta.Ent, executor, target)?.Bullet;
        if (bullet is { Entity.Destroyed: false })
        {
            bullet.ProcessExplode(BattleCommon.GetEntity(meta.Tgt, executor, target));
        }

        return bullet != null;
    }
}
