namespace Vexmoor.Engine;

/// <summary>The machine lacks something that the application needs. The message is meant for the person at it.</summary>
public sealed class PlatformException(string message) : Exception(message);
