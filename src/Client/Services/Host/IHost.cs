namespace Vexmoor.Client;

/// <summary>The application around the game, which knows the device, the channel and the store. On a phone it is the phone's own.</summary>
public interface IHost
{
    /// <summary>An answer that comes later, on the main thread: its name, such as "onPaySuccess", and its text.</summary>
    event Action<string, string>? Message;

    /// <summary>
    /// Calls a method by name. Numbers and flags come back as text; a method that fails or is unknown throws a
    /// <see cref="HostException"/>.
    /// </summary>
    string? Call(string method, params ReadOnlySpan<string> arguments);
}

public sealed class HostException(string message) : Exception(message);
