namespace Vexmoor.Simulation;

/// <summary>Whether a number is replaced or changed.</summary>
public enum BulletTargetCntChangeType
{
    /// <summary><see cref="FnChangeBulletTargetCntMeta.Cnt"/> is the new number.</summary>
    Set,

    /// <summary><see cref="FnChangeBulletTargetCntMeta.Cnt"/> is added to the number.</summary>
    Change,
}

public sealed class FnChangeBulletTargetCntMeta
{
    /// <summary>The bullet.</summary>
    public EntitySelection Bullet = EntitySelection.Target;

    /// <summary>How <see cref="Cnt"/> is meant.</summary>
    public BulletTargetCntChangeType ChgType;

    /// <summary>How many units the bullet may hit, or how many more.</summary>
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
