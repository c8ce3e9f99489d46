namespace Vexmoor.Simulation;

public sealed class FcChangeAttrTickMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex OwnerIndex;

    /// <summary>The attribute.</summary>
    public AttrType AttrType;

    /// <summary>Which term of it is changed.</summary>
    public AttrParam ChangeParam;

    /// <summary>By how much.</summary>
    public FsLengthParam Val = new();
}

/// <summary>Changes an attribute for good.</summary>
[ResMeta(typeof(FcChangeAttrTickMeta))]
public sealed class FcChangeAttrTick : FunctionClipTick<FcChangeAttrTickMeta>
{
    public override void OnTick() =>
        Param.GetEntity(Meta.OwnerIndex)?.Attr.ChangeAttr(Meta.AttrType, Meta.ChangeParam, Meta.Val.GetLength(Param), null, false);
}
