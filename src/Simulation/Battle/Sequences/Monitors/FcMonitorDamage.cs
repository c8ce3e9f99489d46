namespace Vexmoor.Simulation;

public sealed class FcMonitorDamagelMeta : FcMonitorSufferMeta
{
    /// <summary>Count only damage whose source is the watched entity itself.</summary>
    public bool CheckSrc;

    /// <summary>The kinds of unit that must be hit.</summary>
    public UnitTypeFlag UnitFlag = UnitTypeFlag.Chessman;

    /// <summary>The GroupId that the damage must have. -1: any.</summary>
    public int GroupId = -1;

    /// <summary>The number slot to which the damage is added, if DmgStoreIdx has a slot for the single hit too.</summary>
    public FsParamIndex DmgTotalStoreIdx = FsParamIndex.Param1;
}

/// <summary>Runs an action whenever a unit deals matching damage.</summary>
[ResMeta(typeof(FcMonitorDamagelMeta))]
public sealed class FcMonitorDamage : UnitClip<FcMonitorDamagelMeta>
{
    private readonly DamageCallbackFunction _onDamage;

    public FcMonitorDamage() => _onDamage = OnDamage;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Warmup(FcMonitorDamagelMeta meta, uint skinId) => meta.Act.Warmup(skinId);

    protected override void Hook(ComUnit unit) => unit.DamageCallback += _onDamage;

    protected override void Unhook(ComUnit unit) => unit.DamageCallback -= _onDamage;

    private void OnDamage(Entity source, ComUnit target, ref AttackInfo info)
    {
        if (!IsRunning || !Counts(source, target, info))
        {
            return;
        }

        if (Meta.DmgStoreIdx != FsParamIndex.Invalid)
        {
            Param.SetLong(Meta.DmgStoreIdx, info.Damage);
            Param.SetLong(Meta.DmgTotalStoreIdx, Param.GetLong(Meta.DmgTotalStoreIdx) + info.Damage);
        }

        Meta.Act.DoAction(this);
    }

    private bool Counts(Entity source, ComUnit target, in AttackInfo info) =>
        (!Meta.CheckSrc || source == Subject) && (Meta.UnitFlag & target.UnitFlag) != 0 && info.IsOfType(Meta.AtkType, Meta.DmgType)
        && (Meta.GroupId == -1 || Meta.GroupId == info.GroupId) && TargetFilter.Check(Meta.Filter, Area, Subject, target.Entity);
}
