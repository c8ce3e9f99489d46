namespace Vexmoor.Simulation;

// Healing, dying and coming back.
public partial class ComUnit
{
    private const int RecoverIntervalMs = 100;
    private const int RecoverTicksPerSecond = 1000 / RecoverIntervalMs;

    private int _lastRecoverTimeMs;

    /// <summary>Heals a living unit, scaled by its healing ratio, and answers what it gained.</summary>
    public long Recover(long val, uint groupId, Entity causer) =>
        IsAlive ? RecoverImpl(FixedMath.FixMul(val, HpRecoverRatioAttr.Value), groupId, causer) : 0;

    public long RecoverImpl(long val, uint groupId, Entity causer)
    {
        if (val < 1)
        {
            return 0;
        }

        long gained = Math.Min(HpAttr.MaxValue - HpAttr.Value, val);
        if (gained >= 1)
        {
            HpAttr.ChangeValue(AttrParam.Add1, gained, causer, false);
        }

        for (Entity healer = causer; healer != null; healer = healer.DirectOwner)
        {
            healer.Unit?.CureCallback.Invoke(causer, this, groupId, gained, val - gained);
        }

        RecoverCallback.Invoke(this, causer, groupId, gained, val - gained);
        return gained;
    }

    public void GoDie(DeathReason reason, Entity causer)
    {
        // The unit counts as alive until the listeners are through; a hit dealt by one of them must not kill it a second time.
        if (!IsAlive || _isDying || GoDieProcessor?.ProcessGoDie(causer) == false)
        {
            return;
        }

        _isDying = true;
        try
        {
            Function.ExecFunction(UnitMeta.DieFn, BattleArea, Entity, causer);
            Function.ExecFunction(_deathFunc, BattleArea, Entity, causer);
            BattleArea.UnitDeathCallback.Invoke(this, causer);
            DeathCallback.Invoke(this, causer);
            for (Entity killer = causer; killer != null; killer = killer.DirectOwner)
            {
                killer.Unit?.OnKill(this);
            }
        }
        finally
        {
            _isDying = false;
            ChangeUnitState(UnitState.Dying);
        }
    }

    /// <summary>Brings a dead unit back with the given share of its health; a living one keeps what it has.</summary>
    public void Revive(long hpRatio)
    {
        CurrentAttackTarget = null;
        BornPos = Entity.Trans.Pos;
        if (UnitState is UnitState.Dying or UnitState.Dead or UnitState.DieEnd)
        {
            ChangeUnitState(UnitState.Born);
            if (hpRatio < FixedMath.One)
            {
                HpAttr.SetBaseValue(FixedMath.FixMul(HpAttr.MaxValue, hpRatio), null);
            }
        }

        ReviveCallback.Invoke(this);
    }

    private void OnKill(ComUnit victim)
    {
        KillCallback.Invoke(this, victim);
        if (HomeStat is not { } stat)
        {
            return;
        }

        stat.KillNum++;
        if (BattleArea.Context.ModeCfgBase.KillRewardInfo is { } reward && BattleCommon.Check(reward.EntityFlag, victim.UnitFlag))
        {
            BattleArea.CountRewardedKill();
        }
    }

    // Ticks fall on every second frame, so a unit gains two thirds of the stated rate. The balance is built on that.
    private void UpdateRecover()
    {
        if (BattleArea.CurrentTimeMs - _lastRecoverTimeMs < RecoverIntervalMs)
        {
            return;
        }

        _lastRecoverTimeMs = BattleArea.CurrentTimeMs;

        long missing = HpAttr.MaxValue - HpAttr.Value;
        if (HpRecoverSpeedAttr.Value >= 1 && missing >= 1)
        {
            long tick = FixedMath.FixMul(HpRecoverSpeedAttr.Value / RecoverTicksPerSecond, HpRecoverRatioAttr.Value);
            RecoverImpl(Math.Min(tick, missing), 0, Entity);
        }

        if (MpRecoverSpeedAttr.Value >= 1 && MpAttr.MaxValue > MpAttr.Value)
        {
            GainMp(MpRecoverSpeedAttr.Value / RecoverTicksPerSecond);
        }
    }
}
