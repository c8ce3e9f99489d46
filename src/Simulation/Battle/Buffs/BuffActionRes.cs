namespace Vexmoor.Simulation;

/// <summary>One action of a buff level: its class and that class's parameters.</summary>
[SerializableMeta(typeof(BuffAction))]
public sealed class BuffActionRes : SerializableMeta;
