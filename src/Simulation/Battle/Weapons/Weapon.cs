namespace Vexmoor.Simulation;

public enum AttackPhase
{
    None,
    PreCast,
    PostCast,
}

/// <summary>The normal attack of a unit: find a foe in reach, wind up, fire, recover, and again with the next trick.</summary>
[TypeRegister(typeof(Weapon), true)]
public abstract partial class Weapon
{
    private static readonly string[] AttackAnims = ["attack01", "attack02", "attack03", "attack04", "attack05"];

    private ComWeaponCtrl _weaponCtrl;
    private BaseAttr _atkSpeedAttr;
    private BaseAttr _atkPointAttr;
    private AttackPhase _phase;
    private int _startTimeMs;
    private int _triggerTimeMs;
    private int _endTimeMs;
    private bool _isEquipped;

    public Entity Entity { get; private set; }

    public BattleArea BattleArea { get; private set; }

    public WeaponRes Res { get; private set; }

    public uint ResId => Res.ResId;

    /// <summary>None for a weapon that needs no ammunition.</summary>
    public WeaponClip? Clip { get; private set; }

    public bool IsReloading => Clip is { IsReloading: true };

    public int LeftItemCount => Clip?.LeftItemCnt ?? 0;

    public abstract int TrickCount { get; }

    public int CurrentTrickIndex { get; private set; }

    public bool IsAttacking => _phase != AttackPhase.None;

    /// <summary>How long the current run of attacks has lasted.</summary>
    public int AtkTimeMs => IsAttacking ? BattleArea.CurrentTimeMs - _startTimeMs : 0;

    /// <summary>From the start of the present attack to its blow, which waits for a frame in which the weapon is updated.</summary>
    public int WindUpMs { get; private set; }

    public bool IsEquipped
    {
        get => _isEquipped;
        internal set
        {
            if (_isEquipped == value)
            {
                return;
            }

            _isEquipped = value;
            if (value)
            {
                OnEquip();
            }
            else
            {
                OnUnequip();
            }
        }
    }

    /// <summary>The share of the attack's time after which the current trick fires.</summary>
    protected abstract long TriggerRatio { get; }

    public void Initialize(Entity entity, WeaponRes res)
    {
        Entity = entity;
        BattleArea = entity.BattleArea;
        Res = res;
        _weaponCtrl = entity.WeaponCtrl;
        _atkDistAttr = entity.Attr.GetAttr(AttrType.AttackDistance);
        _atkSpeedAttr = entity.Attr.GetAttr(AttrType.AttackSpeed);
        _atkPointAttr = entity.Attr.GetAttr(AttrType.AttackPoint);
        _phase = AttackPhase.None;
        _curTarget = default;
        CurrentTrickIndex = 0;
        Clip = res.ClipItemCount > 0
            ? _weaponCtrl.GetClip(res.ClipId) ?? new WeaponClip(res.ClipId, res.ClipItemCount, res.RecoverTimeMs)
            : null;
    }

    /// <summary>Called on an object that is never initialised: it may read only the record.</summary>
    public void Warmup(WeaponRes res, uint skinId)
    {
        foreach (WeaponAttachRes model in res.WeaponArtRes)
        {
            Warmupper.WarmupArtRes(model.Res, 0, 1);
        }

        Warmupper.WarmupBuff(res.EquipBuff, skinId);
        WarmupTricks(res, skinId);
    }

    public void Refresh()
    {
        Rest();
        ReloadClip(true);
    }

    public void ReloadClip(bool immediately) => Clip?.Reload(immediately);

    internal void UpdateFrame()
    {
        if (_phase == AttackPhase.PreCast)
        {
            UpdateWindUp();
        }
        else if ((_phase == AttackPhase.None || BattleArea.CurrentTimeMs >= _endTimeMs) && !TryStartOneAttack())
        {
            Rest();
        }
    }

    protected abstract void WarmupTricks(WeaponRes res, uint skinId);

    protected abstract void OnTriggerAttack(ComUnit target);

    protected long GenerateAttackPoint() => _atkPointAttr.Value + BattleArea.Random.NextLong(-Res.AtkPointHalfRange, Res.AtkPointHalfRange);

    private void OnEquip()
    {
        AddSensor();
        if (Res.EquipBuff != 0)
        {
            Entity.Buff.AddBuff(Res.EquipBuff, 0, Entity, 1, 0);
        }
    }

    private void OnUnequip()
    {
        // Remove the sensor first: a listener to the steps below may take this weapon up again.
        RemoveSensor();
        Rest();
        if (Res.EquipBuff != 0 && !_isEquipped)
        {
            Entity.Buff.RemoveBuff(Res.EquipBuff, Entity);
        }
    }

    private bool TryStartOneAttack()
    {
        if (TrickCount == 0 || !Entity.Abnormity.CheckSelfCanAttack())
        {
            return false;
        }

        if (Clip != null && _weaponCtrl.ConsumeClip && !Clip.CheckConsume(Res.ConsumePerAtk))
        {
            return false;
        }

        if (!ChooseTarget())
        {
            return false;
        }

        if (!IsAttacking)
        {
            _startTimeMs = BattleArea.CurrentTimeMs;
        }

        // A listener to the end of the last attack may put this weapon away.
        Rest();
        if (_isEquipped)
        {
            BeginWindUp();
        }

        return true;
    }

    private void BeginWindUp()
    {
        BattleConfig config = BattleConfig.Instance;
        long slowest = FixedMath.FixDiv(_atkSpeedAttr.BaseValue, config.AtkItvlMaxRatio);
        long fastest = FixedMath.FixDiv(_atkSpeedAttr.BaseValue, config.AtkItvlMinRatio);
        long speed = MathUtility.Clamp(_atkSpeedAttr.Value, slowest, fastest);
        int attackMs = Math.Max(1, (int)FixedMath.FixDiv(1000, speed));

        _phase = AttackPhase.PreCast;
        _endTimeMs = BattleArea.CurrentTimeMs + attackMs;
        _triggerTimeMs = BattleArea.CurrentTimeMs + (int)FixedMath.FixMul(TriggerRatio, attackMs);
        int updateMs = ComWeaponCtrl.FramesPerUpdate * BattleArea.MsPerFrame;
        WindUpMs = Math.Max(1, (_triggerTimeMs - BattleArea.CurrentTimeMs + updateMs - 1) / updateMs) * updateMs;
        _weaponCtrl.StartOneAttackCallback.Invoke(this, CurTarget?.Entity);

        float seconds = attackMs / 1000f;
        Entity.Performer.PlayAnim(AttackAnims[Math.Min(CurrentTrickIndex, AttackAnims.Length - 1)], 0, seconds, seconds);
    }

    private void UpdateWindUp()
    {
        ComUnit target = CurTarget;
        if (!CheckTarget(target) || !Entity.Abnormity.CheckSelfCanAttack())
        {
            Rest();
            return;
        }

        Entity.Trans.SetDirection(target.Entity.Trans.Pos - Entity.Trans.Pos, null);
        if (BattleArea.CurrentTimeMs < _triggerTimeMs)
        {
            return;
        }

        _phase = AttackPhase.PostCast;
        if (_weaponCtrl.ConsumeClip)
        {
            Clip?.Consume(Res.ConsumePerAtk);
        }

        OnTriggerAttack(target);
    }

    /// <summary>Ends the attack in progress. Only one that has fired counts as finished and moves on to the next trick.</summary>
    private void Rest()
    {
        bool fired = _phase == AttackPhase.PostCast;
        _phase = AttackPhase.None;
        if (!fired)
        {
            return;
        }

        _weaponCtrl.StopOneAttackCallback.Invoke(this, true);
        CurrentTrickIndex = (CurrentTrickIndex + 1) % TrickCount;
    }
}
