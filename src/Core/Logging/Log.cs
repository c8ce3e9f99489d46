namespace Vexmoor.Core;

public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Message = 3,
    Exception = 4,
}

/// <summary>One line of the log; <c>StackTrace</c> is empty except for exceptions.</summary>
public readonly record struct LogEntry(LogType Type, string Text, string StackTrace);

/// <summary>The log of the process. Any thread may write, and writing never throws.</summary>
public static class Log
{
    [ThreadStatic]
    private static bool _isWriting;

    /// <summary>Raised on the writing thread. What a subscriber logs itself reaches only <see cref="Output"/>.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>The least severe type that is let through. Exceptions always are.</summary>
    public static LogType Filter { get; set; } = LogType.Message;

    public static TextWriter Output { get; set; } = Console.Error;

    public static bool IsEnabled(LogType type) => type <= Filter || type == LogType.Exception;

    public static void Error(string text) => Write(new LogEntry(LogType.Error, text, ""));

    public static void Warning(string text) => Write(new LogEntry(LogType.Warning, text, ""));

    public static void Info(string text) => Write(new LogEntry(LogType.Message, text, ""));

    public static void Exception(Exception exception) =>
        Write(new LogEntry(LogType.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.ToString()));

    public static void Write(LogEntry entry)
    {
        if (!IsEnabled(entry.Type))
        {
            return;
        }

        Output.WriteLine($"[{entry.Type}] {(entry.StackTrace.Length > 0 ? entry.StackTrace : entry.Text)}");
        if (_isWriting)
        {
            return;
        }

        _isWriting = true;
        Guarded.Call(Written, entry);
        _isWriting = false;
    }
}
