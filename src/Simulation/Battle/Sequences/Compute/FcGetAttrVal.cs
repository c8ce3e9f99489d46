namespace Vexmoor.Simulation;

public enum AttrValueType
{
    Value,

    /// <summary>Reads the current value, like <see cref="Value"/>.</summary>
    BaseValue,
    Ratio,
}

public sealed class FcGetAttrValMeta : FunctionClipTickMeta
{
    public FsParamIndex Ent;
    public AttrType Attr;
    public AttrValueType ValueType;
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
