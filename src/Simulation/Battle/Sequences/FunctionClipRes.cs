namespace Vexmoor.Simulation;

/// <summary>One clip of a sequence: its class, that class's parameters and its place on the timeline.</summary>
[SerializableMeta(typeof(FunctionClip))]
public sealed class FunctionClipRes : SerializableMeta, IComparable<FunctionClipRes>
{
    /// <summary>Neighbouring clips of one priority form a line and run one after another; lines run side by side.</summary>
    public int Priority;

    /// <summary>The group that switches and triggers the clip; 0 is none, and always on.</summary>
    public int Group;

    /// <summary>When the clip starts, from the start of the sequence.</summary>
    public int StartTimeMs;

    /// <summary>Below 0 the clip runs until its sequence stops.</summary>
    public int DurationMs;

    public int CompareTo(FunctionClipRes other) =>
        Priority != other.Priority ? Priority.CompareTo(other.Priority) : StartTimeMs.CompareTo(other.StartTimeMs);
}
