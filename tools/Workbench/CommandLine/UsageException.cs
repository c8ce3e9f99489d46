namespace Vexmoor.Workbench;

/// <summary>Bad input. The message is the one line that the user sees, and says what to do.</summary>
public sealed class UsageException(string message) : Exception(message);
