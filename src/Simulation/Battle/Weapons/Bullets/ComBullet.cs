namespace Vexmoor.Simulation;

/// <summary>Makes an entity a bullet: it can hit units and explode. The kinds say how it flies.</summary>
[ResMeta(typeof(ResMetaBullet))]
public abstract class ComBullet : ComBase
{
    public Callbacks<Action<Entity>> HitUnitCallback;

    private BaseAttr _moveAttr;
    private AttackType _atkType;
    private bool _exploded;

    public ResMetaBullet BulletMeta { get; private set; }

    public PoolObjectHandle<ComUnit> IgnoreTarget { get; protected set; }

    public Vector2d StartPos { get; protected set; }

    public int HitUnitCnt { get; private set; }

    /// <summary>Only a bouncing bullet takes another value.</summary>
    public virtual int MaxTargetCount
    {
        get => 1;
        set { }
    }

    protected BulletGroup? Group { get; private set; }

    protected long MoveSpeed => _moveAttr.Value;

    /// <summary>Finds the first bullet component of an entity record.</summary>
    public static bool GetBulletMeta(uint resId, out Type? comType, out ResMetaBullet? meta)
    {
        ComResData entry = GetComRes(resId, typeof(ComBullet));
        comType = entry?.Type;
        meta = entry?.Meta as ResMetaBullet;
        return entry != null;
    }

    public override void Warmup(object resMeta, uint skinId)
    {
        var meta = (ResMetaBullet)resMeta;
        Warmupper.WarmupFunction(meta.HitFunctions, skinId);
        Warmupper.WarmupFunction(meta.DestroyFunctions, skinId);
        meta.HitEffect?.Warmup(skinId);
        meta.DestroyEffect?.Warmup(skinId);
    }

    /// <summary>The launcher calls this once, right after creating the entity.</summary>
    public virtual void InitBullet(ref BulletDynamicData data)
    {
        IgnoreTarget = data.IgnoreTarget;
        Group = data.Group;
        Group?.RefCnt += 1;
    }

    public void SetDefaultAttackType(AttackType type) => _atkType = type;

    /// <summary>Ends the bullet; the target may be missing. A bullet explodes only once.</summary>
    public void ProcessExplode(Entity target)
    {
        if (_exploded)
        {
            return;
        }

        _exploded = true;
        Entity.ShowEffect(BulletMeta.DestroyEffect);
        Function.ExecFunction(BulletMeta.DestroyFunctions, BattleArea, Entity, target);
        Entity.Performer.DetachModel();
        Entity.DestroySelf();
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        Entity.Bullet = this;
        HitUnitCallback.Clear();
        BulletMeta = (ResMetaBullet)resMeta;
        IgnoreTarget = default;
        StartPos = createInfo.Pos;
        HitUnitCnt = 0;
        _atkType = AttackType.Range;
        _exploded = false;
        _moveAttr = Entity.Attr.InitAttrAttr(AttrType.MoveSpeed, BulletMeta.MoveSpeed);
    }

    protected override void OnUninitialize()
    {
        if (Group != null && --Group.RefCnt < 1)
        {
            Group.Recycle();
        }

        Group = null;
        Entity.Bullet = null;
    }

    protected override void OnEnable() => StartFrameUpdate(FrameUpdatePriority.Bullet);

    protected override void OnDisable() => StopFrameUpdate();

    /// <summary>Converts a rate per second into the amount for one frame.</summary>
    protected long PerFrame(long perSecond) => perSecond * BattleArea.MsPerFrame / 1000;

    protected void Move(Vector2d step) => Entity.Trans.ChangePosition(step, TransformType.Move, this);

    protected void Face(Vector2d direction) => Entity.Trans.SetDirection(direction, this);

    /// <summary>False when the hit was dodged. A bullet without attack points makes no attack and always counts.</summary>
    protected bool ProcessHitUnit(ComUnit unit, long atkAngle)
    {
        var hit = new AttackInfo
        {
            GroupId = BulletMeta.DmgGroupId,
            AtkType = _atkType,
            DmgType = BulletMeta.DmgType,
            AtkFlag = BulletMeta.AtkFlag,
            Attacker = Entity,
            AttackPoint = Entity.Attr.GetAttrValue(AttrType.AttackPoint),
        };
        if (hit.AttackPoint > 0 && !unit.BeAttack(ref hit))
        {
            return false;
        }

        HitUnitCnt++;
        if (BulletMeta.IsMatchAtkDir)
        {
            BattleArea.ArtBase.ShowEffect(BulletMeta.HitEffect, unit.Entity.Performer, atkAngle);
        }
        else
        {
            unit.Entity.ShowEffect(BulletMeta.HitEffect);
        }

        Function.ExecFunction(BulletMeta.HitFunctions, BattleArea, Entity, unit.Entity);
        HitUnitCallback.Invoke(unit.Entity);
        return true;
    }
}
