namespace Vexmoor.Server;

/// <summary>The server cannot start. The message is one line for its operator, and says what to do.</summary>
public sealed class StartException(string message) : Exception(message)
{
    public int ExitCode { get; init; } = ServerFolder.RefusedExitCode;
}
