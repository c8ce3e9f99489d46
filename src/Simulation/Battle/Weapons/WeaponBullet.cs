namespace Vexmoor.Simulation;

/// <summary>One way of shooting; a weapon plays its tricks in turn.</summary>
public sealed class WeaponBulletTrickInfo
{
    /// <summary>The bullet's record.</summary>
    [ResId(typeof(EntityRes))] public uint BulletResId;

    /// <summary>Where the bullet starts, in cells: y towards the target, x to the right of that.</summary>
    public Vector2d EmitOffset;

    /// <summary>How high above the ground it starts, in cells; grows with the shooter.</summary>
    [FixedNumber] public long Height = FixedMath.One;

    /// <summary>The share of the attack's time after which the bullet leaves.</summary>
    [FixedNumber] public long AtkTimeRatio;

    /// <summary>What the shooter does to the target as the bullet leaves.</summary>
    public FunctionRes[] BulletFn = [];

    /// <summary>What is seen and heard on the shooter as the bullet leaves.</summary>
    public PlayEffectConfig AtkEffect = new() { AttachPos = EffectAttachPos.Body };

    /// <summary>The same at another place of the shooter, such as the muzzle.</summary>
    public PlayEffectConfig EmitEffect = new() { AttachPos = EffectAttachPos.Hand1 };
}

public sealed class WeaponBulletMeta
{
    /// <summary>The ways of shooting, one to five.</summary>
    public WeaponBulletTrickInfo[] Tricks = [];

    /// <summary>A sound that is loaded with the weapon. Nothing plays it; use the tricks' effects.</summary>
    [ResourcePath] public string UsingAudio;
}

/// <summary>Launches a bullet that carries the attack point to the target.</summary>
[ResMeta(typeof(WeaponBulletMeta))]
public sealed class WeaponBullet : Weapon
{
    public WeaponBulletMeta WeaponMeta => (WeaponBulletMeta)Res.Meta!;

    public override int TrickCount => WeaponMeta.Tricks.Length;

    protected override long TriggerRatio => WeaponMeta.Tricks[CurrentTrickIndex].AtkTimeRatio;

    protected override void WarmupTricks(WeaponRes res, uint skinId)
    {
        var meta = (WeaponBulletMeta)res.Meta;
        Warmupper.WarmupAudio(meta.UsingAudio, skinId);
        foreach (WeaponBulletTrickInfo trick in meta.Tricks)
        {
            Warmupper.WarmupEntity(trick.BulletResId, skinId);
            trick.AtkEffect?.Warmup(skinId);
            trick.EmitEffect?.Warmup(skinId);
        }
    }

    protected override void OnTriggerAttack(ComUnit target)
    {
        WeaponBulletTrickInfo trick = WeaponMeta.Tricks[CurrentTrickIndex];
        if (CreateBullet(trick, target.Entity.Trans.Pos) is { Bullet: not null } bullet)
        {
            if (Entity.Abnormity.Check(EntityAbnormityType.IgnoreEnemyDodge))
            {
                bullet.Abnormity.Add(EntityAbnormityType.IgnoreEnemyDodge);
            }

            bullet.Attr.InitAttrAttr(AttrType.AttackDistance, Entity.Attr.GetAttrValue(AttrType.AttackDistance));
            bullet.Attr.InitAttrAttr(AttrType.AttackPoint, GenerateAttackPoint());

            var data = BulletDynamicData.CreateBulletData(Entity, target);
            bullet.Bullet.InitBullet(ref data);
            Function.ExecFunction(trick.BulletFn, BattleArea, Entity, target.Entity);
        }
        Entity.ShowEffect(trick.EmitEffect);
        Entity.ShowEffect(trick.AtkEffect);
    }

    private Entity? CreateBullet(WeaponBulletTrickInfo trick, Vector2d aim)
    {
        Vector2d muzzle = Entity.Trans.Pos;
        if (trick.EmitOffset != Vector2d.Zero)
        {
            Vector2d ahead = (aim - muzzle).Normalized;
            muzzle += trick.EmitOffset.Rotated(ahead.y, -ahead.x).FixMul(Entity.Trans.Scale);
        }

        return BattleArea.EntityMgr.CreateEntity(new EntityCreateInfo
        {
            OwnerPlayer = Entity.OwnerPlayer,
            Owner = Entity,
            ResId = trick.BulletResId,
            SkinId = Entity.SkinId,
            CampId = Entity.CampId,
            Pos = muzzle,
            HeightPos = FixedMath.FixMul(trick.Height, Entity.Trans.Scale),
            Angle = (aim - muzzle).ToAngle(),
        });
    }
}
