namespace Vexmoor.Simulation;

public sealed class FcChangeAttrTickMeta : FunctionClipTickMeta
{
    public FsParamIndex OwnerIndex;
    public AttrType AttrType;
    public AttrParam ChangeParam;
    public FsLengthParam Val = new();
}

/// <summary>Changes an attribute for good.</summary>
[ResMeta(typeof(FcChangeAttrTickMeta))]
public sealed class FcChangeAttrTick : FunctionClipTick<FcChangeAttrTickMeta>
{
    public override void OnTick() =>
        Param.GetEntity(Meta.OwnerIndex)?.Attr.ChangeAttr(Meta.AttrType, Meta.ChangeParam, Meta.Val.GetLength(Param), null, false);
}
