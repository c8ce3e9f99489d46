namespace Vexmoor.Simulation;

public enum BulletTargetCntChangeType
{
    Set,
    Change,
}

public sealed class FnChangeBulletTargetCntMeta
{
    public EntitySelection Bullet = EntitySelection.Target;
    public BulletTargetCntChangeType ChgType;
    public int Cnt;
}

/// <summary>Changes how many units a bouncing bullet may hit.</summary>
[ResMeta(typeof(FnChangeBulletTargetCntMeta))]
public sealed class FnChangeBulletTargetCnt : Function<FnChangeBulletTargetCntMeta>
{
    protected override bool Exec(FnChangeBulletTargetCntMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComBullet bullet = BattleCommon.GetEntity(meta.Bullet, executor, target)?.Bullet;
        if (bullet == null)
        {
            return false;
        }

        if (meta.ChgType == BulletTargetCntChangeType.Set)
        {
            bullet.MaxTargetCount = meta.Cnt;
        }
        else if (meta.ChgType == BulletTargetCntChangeType.Change)
        {
            bullet.MaxTargetCount += meta.Cnt;
        }

        return true;
    }
}
