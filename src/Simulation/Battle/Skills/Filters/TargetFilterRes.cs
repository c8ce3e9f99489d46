namespace Vexmoor.Simulation;

/// <summary>One entry of a filter list.</summary>
[SerializableMeta(typeof(TargetFilter))]
public sealed class TargetFilterRes : SharedClassRes<TargetFilter>
{
    /// <summary>False turns the filter's answer round.</summary>
    public bool True = true;

    public TargetFilter FilterInstance => Instance;
}
