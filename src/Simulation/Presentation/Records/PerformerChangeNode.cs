namespace Vexmoor.Simulation;

/// <summary>One request to show another model; the highest priority wins, the newest among equals.</summary>
public sealed class PerformerChangeNode : LinkNode<PerformerChangeNode>
{
    public string? Res;
    public int Priority;
}
