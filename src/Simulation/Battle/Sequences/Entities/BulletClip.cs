namespace Vexmoor.Simulation;

public abstract class BulletClipMeta : FunctionClipTickMeta
{
    /// <summary>Where the bullets start.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>How many are fired; for FcDirBullet volleys, and for FcTargetBullet the targets' slots.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>What kind of attack their hits count as.</summary>
    public AttackType AtkType = AttackType.Skill;

    /// <summary>The bullet's record.</summary>
    [ResId(typeof(EntityRes))] public FsIdParam EntResId = new();

    /// <summary>The first entity slot that gets the bullets; -1 keeps none.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

/// <summary>A clip that fires bullets for an owner. They fly on by themselves, whatever becomes of the sequence.</summary>
public abstract class BulletClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : BulletClipMeta, new()
{
    protected sealed override void Warmup(TMeta meta, uint skinId) => Warmupper.WarmupEntity(meta.EntResId.Id, skinId);

    protected EntityCreateInfo Describe(Entity owner, long height) => new()
    {
        OwnerPlayer = owner.OwnerPlayer,
        Owner = owner,
        ResId = Meta.EntResId.GetId(Param),
        SkinId = owner.SkinId,
        CampId = owner.CampId,
        Pos = Meta.Pos.GetVec(Param),
        HeightPos = height,
    };

    /// <summary>Creates and launches one bullet and stores it at the offset from the store slot.</summary>
    protected void Fire(in EntityCreateInfo info, BulletDynamicData data, int storeOffset, long? reach = null)
    {
        Entity entity = Area.EntityMgr.CreateEntity(info);
        if (entity?.Bullet is not { } bullet)
        {
            return;
        }

        bullet.SetDefaultAttackType(Meta.AtkType);
        if (info.Owner.Value.Abnormity.Check(EntityAbnormityType.IgnoreEnemyDodge))
        {
            entity.Abnormity.Add(EntityAbnormityType.IgnoreEnemyDodge);
        }

        if (reach is { } distance)
        {
            entity.Attr.InitAttrAttr(AttrType.AttackDistance, distance);
        }

        bullet.InitBullet(ref data);
        if (Meta.StoreIndex >= 0)
        {
            Param.SetEntity(Meta.StoreIndex + storeOffset, entity);
        }
    }
}
