namespace Vexmoor.Simulation;

/// <summary>A run of slots of one kind.</summary>
public abstract class SlotRunMeta : FunctionClipTickMeta
{
    public FsParamType Type;
    public FsParamIndex StartIdx;
    public FsIntParam Cnt = new(1);
}
