namespace Vexmoor.Simulation;

public sealed class FcChangeAttrMeta : AttrChangeMeta
{
    /// <summary>By how much.</summary>
    public FsLengthParam Val = new();

    /// <summary>Read the value anew in every frame.</summary>
    public bool Dynmic;
}

/// <summary>Changes an attribute while it runs.</summary>
[ResMeta(typeof(FcChangeAttrMeta))]
public sealed class FcChangeAttr : AttrChangeClip<FcChangeAttrMeta>
{
    protected override long GetValue(int timeMs) => Meta.Val.GetLength(Param);

    protected override void OnUpdate(int timeMs)
    {
        if (Meta.Dynmic)
        {
            base.OnUpdate(timeMs);
        }
    }
}
