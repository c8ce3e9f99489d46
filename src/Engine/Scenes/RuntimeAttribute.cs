namespace Vexmoor.Engine;

/// <summary>A public member that templates cannot set and copies do not take over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RuntimeAttribute : Attribute;
