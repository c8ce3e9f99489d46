namespace Vexmoor.Simulation;

public sealed class BaChangeAttrMeta
{
    /// <summary>The attribute.</summary>
    public AttrType AttrType;

    /// <summary>To which term of the attribute <see cref="ChangeVal"/> is added.</summary>
    public AttrParam ChangeParam = AttrParam.AddRatio1;

    /// <summary>What is added; below 0 it lowers the attribute.</summary>
    [FixedNumber] public long ChangeVal;
}

/// <summary>Changes one of the owner's attributes.</summary>
[ResMeta(typeof(BaChangeAttrMeta))]
public sealed class BaChangeAttr : BuffAction<BaChangeAttrMeta>
{
    public override BuffActionFlag Flag => FlagOfChange(Meta.AttrType, Buff);

    /// <summary>A negative buff on the move speed counts as every kind of hindrance.</summary>
    internal static BuffActionFlag FlagOfChange(AttrType attr, Buff buff) =>
        attr == AttrType.MoveSpeed && buff.Res.BuffType == BuffType.Negative
            ? BuffActionFlag.Ctrl | BuffActionFlag.MoveLimit | BuffActionFlag.SlowDown
            : 0;

    protected override void OnStart() => Change(undo: false);

    protected override void OnStop() => Change(undo: true);

    private void Change(bool undo) => Owner.Attr.ChangeAttr(Meta.AttrType, Meta.ChangeParam, Meta.ChangeVal, Buff.MainSource, undo);
}
