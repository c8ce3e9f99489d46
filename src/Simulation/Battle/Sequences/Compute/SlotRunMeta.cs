namespace Vexmoor.Simulation;

/// <summary>A run of slots of one kind.</summary>
public abstract class SlotRunMeta : FunctionClipTickMeta
{
    /// <summary>The kind of the slots.</summary>
    public FsParamType Type;

    /// <summary>The first slot of the run.</summary>
    public FsParamIndex StartIdx;

    /// <summary>How many slots the run has.</summary>
    public FsIntParam Cnt = new(1);
}
