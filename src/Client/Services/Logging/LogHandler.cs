namespace Vexmoor.Client;

/// <summary>Reports every exception and failed assertion to the host. Reporting never throws and never leads to another report.</summary>
[AutoCreateSingleton]
public sealed class LogHandler : Singleton<LogHandler>
{
    [ThreadStatic]
    private static bool _isReporting;

    /// <summary>For code that caught an exception and goes on. It is written to the log, and so reported.</summary>
    public static void AddException(Exception exception) => Log.Exception(exception);

    public static void AddException(string condition, string stackTrace) =>
        Log.Write(new LogEntry(LogType.Exception, condition, $"{condition}\n{stackTrace}"));

    public override void Initialize() => Log.Written += LogCallback;

    public override void Uninitialize() => Log.Written -= LogCallback;

    private static void LogCallback(LogEntry entry)
    {
        if (entry.Type is not (LogType.Exception or LogType.Assert) || _isReporting)
        {
            return;
        }

        _isReporting = true;
        try
        {
            AppUtil.ReportError(entry.Text, entry.StackTrace);
        }
        catch (Exception)
        {
            // The first error is in the log already, and there is nobody left to tell of this one.
        }

        _isReporting = false;
    }
}
