namespace Vexmoor.Simulation;

/// <summary>Who does something to the health of which run of entities.</summary>
public abstract class LifeClipMeta : FunctionClipTickMeta
{
    public FsParamIndex Source;
    public FsParamIndex Target = FsParamIndex.Param1;
    public FsIntParam Cnt = new(1);
}

/// <summary>One amount for all targets, optionally as a share of an attribute.</summary>
public abstract class LifeAmountMeta : LifeClipMeta
{
    public FsLengthParam Value = new();

    /// <summary>The Target slot means each target's own attribute; ANY other slot means that of the entity in Source.</summary>
    public FsParamIndex AttrSource = FsParamIndex.Invalid;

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
    public TargetFilterRes[] Filter = [];
    public uint GroupId;
    public FsLengthParam Value = new();

    /// <summary>Whose attribute scales the amount; the clip's Target slot means each target's own. An empty slot gives 0.</summary>
    public FsParamIndex AttrSource = FsParamIndex.Invalid;

    public AttrType AttrType;

    public long GetAmount(FsParam param, FsParamIndex firstTarget, int index)
    {
        long amount = Value.GetLength(param);
        return AttrSource == FsParamIndex.Invalid
            ? amount
            : param.GetEntity(AttrSource == firstTarget ? AttrSource + index : AttrSource).ScaleByAttr(amount, AttrType);
    }
}
