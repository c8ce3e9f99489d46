namespace Vexmoor.Server.Tests;

/// <summary>A fresh server for each test. An error that it logs fails the test.</summary>
public abstract class ServerTest(TestServerOptions? options = null) : IDisposable
{
    protected LogCapture Logged { get; } = new();

    protected TestServer Server { get; } = new(options);

    public void Dispose()
    {
        Server.Dispose();
        Logged.Dispose();
        GC.SuppressFinalize(this);
        List<LogEntry> errors = Logged.Entries.FindAll(entry => entry.Type is LogType.Error or LogType.Exception);
        Assert.True(errors is [], $"Errors were logged:\n{string.Join('\n', errors)}");
    }
}
