namespace Vexmoor.Simulation;

/// <summary>Where a volley points.</summary>
public enum CreateBulletDir
{
    /// <summary>From the executor to the target.</summary>
    TargetDir,

    /// <summary>Where the executor faces.</summary>
    ExecutorDir,

    /// <summary>Anywhere.</summary>
    RandomDir,

    /// <summary>As <see cref="FnCreateBulletMeta.DirAngle"/> says.</summary>
    FixedDir,
}

public sealed class FnCreateBulletMeta
{
    /// <summary>For whom the bullets fly: whose hits they deal.</summary>
    public EntitySelection Owner = EntitySelection.ExecuterOwner;

    /// <summary>What kind of attack their hits count as.</summary>
    public AttackType AtkType = AttackType.Skill;

    /// <summary>The bullet: an entity with one of the bullet components.</summary>
    [ResId(typeof(EntityRes))] public uint BulletResId;

    /// <summary>How many fly at once.</summary>
    public int BulletCount = 1;

    /// <summary>How far bullets that follow a direction fly, in cells. They need it: at 0 they explode at once.</summary>
    [FixedNumber] public long Distance;

    /// <summary>How high above the ground they start, in cells, at the executor's size 1.</summary>
    [FixedNumber] public long Height = FixedMath.One / 2;

    /// <summary>Where the middle of the volley points.</summary>
    public CreateBulletDir Dir;

    /// <summary>The direction for <see cref="CreateBulletDir.FixedDir"/>.</summary>
    [FixedRad] public long DirAngle;

    /// <summary>The spread of the volley.</summary>
    [FixedRad] public long Angle = FixedMath.TwoPi;

    /// <summary>At whom they are aimed.</summary>
    public EntitySelection Target = EntitySelection.Target;

    /// <summary>Whom they never hit.</summary>
    public EntitySelection Ignore;
}

/// <summary>Fires a volley from the executor, as a fan or all round.</summary>
[ResMeta(typeof(FnCreateBulletMeta))]
public sealed class FnCreateBullet : Function<FnCreateBulletMeta>
{
    protected override bool Exec(FnCreateBulletMeta meta, BattleArea area, Entity executor, Entity target)
    {
        if (executor == null)
        {
            return false;
        }

        Entity owner = BattleCommon.GetEntity(meta.Owner, executor, target);
        Entity aim = BattleCommon.GetEntity(meta.Target, executor, target);
        int count = LimitRepeats(area, meta.BulletCount, nameof(meta.BulletCount));
        var fan = new BulletFan(meta.Angle, count);
        long first = CentreAngle(meta, area, executor, aim) + fan.First;

        ComBullet.GetBulletMeta(meta.BulletResId, out _, out ResMetaBullet bulletMeta);
        BulletType kind = bulletMeta?.BulletType ?? BulletType.None;
        if (kind == BulletType.Unit && aim?.Unit == null)
        {
            return false;
        }

        var info = new EntityCreateInfo
        {
            OwnerPlayer = owner?.OwnerPlayer,
            Owner = owner,
            ResId = meta.BulletResId,
            SkinId = executor.SkinId,
            CampId = executor.CampId,
            Pos = executor.Trans.Pos,
            HeightPos = FixedMath.FixMul(executor.Trans.Scale, meta.Height),
        };
        ComUnit ignored = BattleCommon.GetEntity(meta.Ignore, executor, target)?.Unit;
        bool unerring = owner != null && owner.Abnormity.Check(EntityAbnormityType.IgnoreEnemyDodge);
        var axis = Vector2d.CreateRotation(first);
        for (int i = 0; i < count; i++, axis = fan.Next(axis))
        {
            info.Angle = first + i * fan.Step;
            Entity entity = area.EntityMgr.CreateEntity(info);
            if (entity?.Bullet == null)
            {
                continue;
            }

            entity.Bullet.SetDefaultAttackType(meta.AtkType);
            if (unerring)
            {
                entity.Abnormity.Add(EntityAbnormityType.IgnoreEnemyDodge);
            }

            if (meta.Distance > 0)
            {
                entity.Attr.InitAttrAttr(AttrType.AttackDistance, meta.Distance);
            }

            BulletDynamicData data = LaunchData(kind, executor, aim, axis);
            data.IgnoreTarget = ignored;
            entity.Bullet.InitBullet(ref data);
        }
        return true;
    }

    protected override void Warmup(FnCreateBulletMeta meta, uint skinId) => Warmupper.WarmupEntity(meta.BulletResId, skinId);

    private static long CentreAngle(FnCreateBulletMeta meta, BattleArea area, Entity executor, Entity aim) => meta.Dir switch
    {
        CreateBulletDir.TargetDir when aim != null => (aim.Trans.Pos - executor.Trans.Pos).Normalized.ToAngle(),
        CreateBulletDir.RandomDir => area.Random.NextLong(FixedMath.TwoPi),
        CreateBulletDir.FixedDir => meta.DirAngle,
        _ => executor.Trans.Angle,
    };

    private static BulletDynamicData LaunchData(BulletType kind, Entity executor, Entity aim, Vector2d axis) => kind switch
    {
        BulletType.Unit => BulletDynamicData.CreateBulletData(executor, aim.Unit),
        BulletType.Direction or BulletType.Pos when aim == null => BulletDynamicData.CreateBulletData(executor, axis),
        BulletType.Direction => BulletDynamicData.CreateBulletData(executor, (aim.Trans.Pos - executor.Trans.Pos).Normalized),
        BulletType.Pos => BulletDynamicData.CreateBulletData(executor, aim.Trans.Pos - executor.Trans.Pos),
        _ => BulletDynamicData.CreateBulletData(executor),
    };
}
