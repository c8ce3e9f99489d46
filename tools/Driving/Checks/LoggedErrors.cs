namespace Vexmoor.Driving;

/// <summary>Collects the errors and exceptions that any thread logs, until it is disposed.</summary>
public sealed class LoggedErrors : IDisposable
{
    private readonly List<LogEntry> _entries = [];
    private int _taken;

    public LoggedErrors() => Log.Written += Add;

    public void Dispose() => Log.Written -= Add;

    /// <summary>The texts of all so far. They count as taken.</summary>
    public string[] TakeAll()
    {
        lock (_entries)
        {
            _taken = _entries.Count;
            return [.. _entries.Select(entry => entry.Text)];
        }
    }

    /// <summary>Those that were not taken yet, exceptions with their stack.</summary>
    public string[] Take()
    {
        lock (_entries)
        {
            string[] fresh = [.. _entries.Skip(_taken).Select(entry => entry.StackTrace is "" ? entry.Text : entry.StackTrace)];
            _taken = _entries.Count;
            return fresh;
        }
    }

    private void Add(LogEntry entry)
    {
        if (entry.Type is LogType.Warning or LogType.Message)
        {
            return;
        }

        lock (_entries)
        {
            _entries.Add(entry);
        }
    }
}
