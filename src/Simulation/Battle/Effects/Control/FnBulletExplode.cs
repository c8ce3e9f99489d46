namespace Vexmoor.Simulation;

public sealed class FnBulletExplodeMeta
{
    public EntitySelection Ent = EntitySelection.Executer;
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
