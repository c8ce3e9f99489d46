namespace Vexmoor.Client.Tests;

/// <summary>The desktop host, with some answers replaced, every call noted, and messages sent by the test.</summary>
internal sealed class ScriptedHost : IHost
{
    private readonly DesktopHost _desktop = new();

    public ScriptedHost()
    {
        _desktop.Message += Send;
        AppUtil.Host = this;
    }

    public event Action<string, string>? Message;

    public Dictionary<string, string> Answers { get; } = [];

    /// <summary>The method, then its arguments.</summary>
    public List<string[]> Calls { get; } = [];

    public string? Call(string method, params ReadOnlySpan<string> arguments)
    {
        Calls.Add([method, .. arguments]);
        return Answers.TryGetValue(method, out string? answer) ? answer : _desktop.Call(method, arguments);
    }

    public void Send(string message, string text = "") => Message?.Invoke(message, text);
}
