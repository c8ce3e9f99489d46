namespace Vexmoor.Simulation;

/// <summary>One clip of a sequence: its class, that class's parameters and its place on the timeline.</summary>
[SerializableMeta(typeof(FunctionClip))]
public sealed class FunctionClipRes : SerializableMeta, IComparable<FunctionClipRes>
{
    /// <summary>The clip's line: clips of one priority run one after another, and lines side by side.</summary>
    public int Priority;

    /// <summary>The group that switches and triggers the clip; 0 is none, and always on.</summary>
    public int Group;

    /// <summary>When the clip starts, from the start of the sequence.</summary>
    public int StartTimeMs;

    /// <summary>How long the clip runs. Below 0: until its sequence stops.</summary>
    public int DurationMs;

    public int CompareTo(FunctionClipRes other) =>
        Priority != other.Priority ? Priority.CompareTo(other.Priority) : StartTimeMs.CompareTo(other.StartTimeMs);
}
