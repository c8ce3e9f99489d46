namespace Vexmoor.Simulation;

/// <summary>Who does something to the health of which run of entities.</summary>
public abstract class LifeClipMeta : FunctionClipTickMeta
{
    /// <summary>The slot of whoever does it.</summary>
    public FsParamIndex Source;

    /// <summary>The first target's slot.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>How many targets.</summary>
    public FsIntParam Cnt = new(1);
}

/// <summary>One amount for all targets, optionally as a share of an attribute.</summary>
public abstract class LifeAmountMeta : LifeClipMeta
{
    /// <summary>The amount, or the share of an attribute.</summary>
    public FsLengthParam Value = new();

    /// <summary>
    /// Whose attribute Value is a share of: with the Target slot each target's own, with any other that of the source. -1: nobody's.
    /// </summary>
    public FsParamIndex AttrSource = FsParamIndex.Invalid;

    /// <summary>The attribute that Value is a share of. None: it is the amount itself.</summary>
    public AttrType AttrType;

    /// <summary>Without an entity to measure, the amount stays as it is.</summary>
    public long Scale(long amount, Entity source, Entity target)
    {
        Entity measured = AttrSource == Target ? target : AttrSource == FsParamIndex.Invalid ? null : source;
        return AttrType == AttrType.None || measured == null ? amount : measured.ScaleByAttr(amount, AttrType);
    }
}

/// <summary>An amount for the targets that pass some filters.</summary>
public abstract class ConditionAmountItem
{
    /// <summary>What a target must pass, seen from the source.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>A number of your own by which buffs tell this damage or healing from other.</summary>
    public uint GroupId;

    /// <summary>The amount, or the share of an attribute.</summary>
    public FsLengthParam Value = new();

    /// <summary>
    /// The slot of whose attribute Value is a share of; the Target slot means each target's own. -1: it is the amount itself.
    /// </summary>
    public FsParamIndex AttrSource = FsParamIndex.Invalid;

    /// <summary>The attribute that Value is a share of, if AttrSource names somebody.</summary>
    public AttrType AttrType;

    public long GetAmount(FsParam param, FsParamIndex firstTarget, int index)
    {
        long amount = Value.GetLength(param);
        return AttrSource == FsParamIndex.Invalid
            ? amount
            : param.GetEntity(AttrSource == firstTarget ? AttrSource + index : AttrSource).ScaleByAttr(amount, AttrType);
    }
}
