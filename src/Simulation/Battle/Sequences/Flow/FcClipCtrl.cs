namespace Vexmoor.Simulation;

public sealed class FcClipCtrlMeta : FunctionClipTickMeta
{
    /// <summary>The orders, one after another.</summary>
    public FsClipCtrlItem[] Ccs = [];
}

/// <summary>Steers its own sequence.</summary>
[ResMeta(typeof(FcClipCtrlMeta))]
public sealed class FcClipCtrl : FunctionClipTick<FcClipCtrlMeta>
{
    public override void OnTick() => FsClipCtrlItem.ExecAll(Meta.Ccs, this);
}
