namespace Vexmoor.Core;

/// <summary>A cell that a search has reached. It stays readable until the next search.</summary>
public sealed class SearchNode
{
    public IntVec2 Cell { get; internal set; }

    /// <summary>Of the step or jump that reached it.</summary>
    public IntVec2 Direction { get; internal set; }

    public int AlreadyCost { get; internal set; }

    /// <summary>Null for the first node of a path.</summary>
    public SearchNode? LastNode { get; internal set; }

    internal long Search { get; set; }
}
