namespace Vexmoor.Core;

/// <summary>Makes the <see cref="JsonMapper"/> store a field that is not public.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredAttribute : Attribute;
