namespace Vexmoor.Simulation;

/// <summary>The running state of a group of clips.</summary>
public sealed class FunctionClipGroup(int id)
{
    public int Id { get; } = id;

    public bool Enable { get; internal set; } = true;

    /// <summary>The clips that fire when the group is triggered, in record order.</summary>
    public List<IFunctionClipTick> Ticks { get; } = [];
}
