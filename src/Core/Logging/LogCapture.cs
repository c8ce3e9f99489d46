namespace Vexmoor.Core;

/// <summary>Collects what is logged until it is disposed, and keeps it off the console.</summary>
public sealed class LogCapture : IDisposable
{
    private readonly TextWriter _output = Log.Output;

    public LogCapture()
    {
        Log.Output = TextWriter.Null;
        Log.Written += Add;
    }

    public List<LogEntry> Entries { get; } = [];

    public void Dispose()
    {
        Log.Written -= Add;
        Log.Output = _output;
    }

    private void Add(LogEntry entry)
    {
        lock (Entries)
        {
            Entries.Add(entry);
        }
    }
}
