namespace Vexmoor.Simulation;

/// <summary>One component of an entity kind: its class and its record.</summary>
[SerializableMeta(typeof(ComBase))]
public sealed class ComResData : SerializableMeta
{
    /// <summary>Off: the component waits until something switches it on.</summary>
    public bool Enable = true;
}
