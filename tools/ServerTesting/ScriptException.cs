namespace Vexmoor.ServerTesting;

/// <summary>The server did not do what a test or a script asked of it.</summary>
public sealed class ScriptException(string message) : Exception(message);
