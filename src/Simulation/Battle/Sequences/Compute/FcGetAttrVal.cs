namespace Vexmoor.Simulation;

public enum AttrValueType
{
    /// <summary>The current value.</summary>
    Value,

    /// <summary>Reads the current value, like <see cref="Value"/>.</summary>
    BaseValue,

    /// <summary>The share of the most that it can be, as health of full health.</summary>
    Ratio,
}

public sealed class FcGetAttrValMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The attribute that is read.</summary>
    public AttrType Attr;

    /// <summary>Whether its value is stored or, as for health, its share of the most that it can be.</summary>
    public AttrValueType ValueType;

    /// <summary>The number slot that gets it.</summary>
    public FsParamIndex StoreIdx;
}

/// <summary>Stores an entity's attribute in a long slot.</summary>
[ResMeta(typeof(FcGetAttrValMeta))]
public sealed class FcGetAttrVal : FunctionClipTick<FcGetAttrValMeta>
{
    public override void OnTick()
    {
        if (Meta.Attr == AttrType.None || Param.GetEntity(Meta.Ent) is not { } entity)
        {
            return;
        }

        if (Meta.ValueType is AttrValueType.Value or AttrValueType.BaseValue)
        {
            Param.SetLong(Meta.StoreIdx, entity.Attr.GetAttrValue(Meta.Attr));
        }
        else if (Meta.ValueType == AttrValueType.Ratio)
        {
            Param.SetLong(Meta.StoreIdx, entity.Attr.GetAttrRatio(Meta.Attr));
        }
    }
}
