namespace Vexmoor.ContentBuilder;

/// <summary>An update cannot be made. The message says what to do.</summary>
internal sealed class UpdateException(string message) : Exception(message);
