namespace Vexmoor.Driving;

/// <summary>A player could not have done what was asked. The message says what was in the way.</summary>
public sealed class DriverException(string message) : Exception(message);
