namespace Vexmoor.Simulation;

public sealed class BaHpShieldMeta
{
    /// <summary>The damage that it absorbs, or the share of an attribute.</summary>
    [FixedNumber] public long Val;

    /// <summary>Whose attribute <see cref="Val"/> is a share of. None: it is the amount itself.</summary>
    public EntitySelection AttrSrc;

    /// <summary>The attribute that <see cref="Val"/> is a share of.</summary>
    public AttrType AttrType;

    /// <summary>Run on the owner, from the buff's main source, when the shield ends, used up or not.</summary>
    public FunctionRes[] Fn = [];

    /// <summary>
    /// Started when the shield ends, with the source in entity slot 0 and the owner in 1; <see cref="Val"/> in number slot 0, all that it
    /// absorbed in 1.
    /// </summary>
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;
}

/// <summary>A shield that is refilled when the buff is applied again. Used up, it takes the buff's main source with it.</summary>
[ResMeta(typeof(BaHpShieldMeta))]
public sealed class BaHpShield : BuffAction<BaHpShieldMeta>
{
    private readonly HpShield _shield = new();
    private long _granted;

    public BaHpShield() => _shield.UseOutCallback += OnUsedUp;

    public override void OnRefresh()
    {
        _granted -= _shield.Val;
        Fill();
    }

    protected override void Warmup(BaHpShieldMeta meta, uint skinId)
    {
        Warmupper.WarmupFunction(meta.Fn, skinId);
        Warmupper.WarmupFunctionSeq(meta.SeqId, skinId);
    }

    protected override void OnStart()
    {
        _granted = 0;
        _shield.Active = false;
        Fill();
        Owner.Unit?.AddHpShield(_shield);
    }

    protected override void OnStop()
    {
        if (_shield.Active)
        {
            Owner.Unit?.RemoveSheld(_shield);
        }

        RunOnOwner(Meta.Fn);
        if (Meta.SeqId != 0)
        {
            var param = FsParam.Allocate(Buff.MainSource, Owner);
            param.SetLong(0, Meta.Val);
            param.SetLong(1, _granted - _shield.Val);
            Area.FuncSeqMgr.ExecFunctionSeq(Meta.SeqId, param, Owner.SkinId);
        }
    }

    private void Fill()
    {
        _shield.Val = Meta.AttrSrc == EntitySelection.None ? Meta.Val : Select(Meta.AttrSrc).ScaleByAttr(Meta.Val, Meta.AttrType);
        _granted += _shield.Val;
    }

    private void OnUsedUp()
    {
        if (IsActive)
        {
            Owner.Buff.RemoveBuff(Buff.ResId, Buff.MainSource);
        }
    }
}
