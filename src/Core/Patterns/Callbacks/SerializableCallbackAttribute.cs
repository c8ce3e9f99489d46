namespace Vexmoor.Core;

/// <summary>Allows a stored callback to bind this method. Templates can arrive by download, so no other method is found.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SerializableCallbackAttribute : Attribute;
