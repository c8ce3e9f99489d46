namespace Vexmoor.Core;

/// <summary>A stored call that gives a whole number, such as the count on a badge.</summary>
public sealed class IntCallback : SerializableCallback<int>;
