/*
 * Passes ordinary messages to Core.Log, whose filter decides what is kept, and writes traces to
 * text files in the cache folder. The two sync traces take text only between OpenFrameSyncRecorder
 * and a flush, while the editor log opens itself on its first line. All three go through Write,
 * which can add the call stack below the text.
 */
using System.Diagnostics;
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The switch between logging errors and logging everything, and the files into which a developer can trace.</summary>
public static partial class DebugLogger
{
    /// <summary>A file of this name with any text in it, in the player's folder, switches full logging on.</summary>
    public const string MarkerFile = "vexmoor_forcelog.txt";

    private static StreamWriter? _logFileWriter;
    private static StreamWriter? _frameSyncRecorder;
    private static StreamWriter? _ctxSyncRecorder;

    /// <summary>
    /// Reads as true for any filter other than Error, but setting it to true selects Message.
    /// </summary>
    public static bool EnableNormalLog
    {
        get => Core.Log.Filter != LogType.Error;
        set => Core.Log.Filter = value ? LogType.Message : LogType.Error;
    }

    /// <summary>
    /// A missing or empty marker also switches full logging off again if it was on.
    /// </summary>
    public static void RefreshNormalLogState() => EnableNormalLog = !string.IsNullOrEmpty(Utility.SearchPersistentText(MarkerFile));

    public static void Log(object? message) => Core.Log.Info($"{message}");

    public static void LogWarning(object? message) => Core.Log.Warning($"{message}");

    public static void LogError(object? message) => Core.Log.Error($"{message}");

    /// <summary>Until this is called, the trace calls do nothing.</summary>
    public static void OpenFrameSyncRecorder()
    {
        // A recorder that is already open is kept, so repeated calls do not restart its file.
        _frameSyncRecorder ??= Create("FrameSyncRecord.txt");
        _ctxSyncRecorder ??= Create("CtxFrameSyncRecord.txt");
    }

    public static void FrameSyncRecord(string format, params ReadOnlySpan<object?> args) => Write(_frameSyncRecorder, 0, format, args);

    public static void FrameSyncRecordWithStack(string format, params ReadOnlySpan<object?> args) =>
        Write(_frameSyncRecorder, int.MaxValue, format, args);

    public static void FrameSyncRecordWithStack(int stackCount, string format, params ReadOnlySpan<object?> args) =>
        Write(_frameSyncRecorder, stackCount, format, args);

    public static void ContextFrameSyncRecord(string format, params ReadOnlySpan<object?> args) => Write(_ctxSyncRecorder, 0, format, args);

    public static void ContextFrameSyncRecordWithStack(string format, params ReadOnlySpan<object?> args) =>
        Write(_ctxSyncRecorder, int.MaxValue, format, args);

    public static void ContextFrameSyncRecordWithStack(int stackCount, string format, params ReadOnlySpan<object?> args) =>
        Write(_ctxSyncRecorder, stackCount, format, args);

    public static void EditorLogToFile(string format, params ReadOnlySpan<object?> args)
    {
        Write(_logFileWriter ??= Create("EditorLog.txt"), 0, format, args);
        // Written through at once, unlike the sync traces, whose last lines may stay in the buffer
        // until they are closed.
        _logFileWriter.Flush();
    }

    /// <summary>Closes both traces.</summary>
    public static void FlushFrameSync()
    {
        Close(ref _frameSyncRecorder);
        Close(ref _ctxSyncRecorder);
    }

    /// <summary>Closes every file.</summary>
    public static void Flush()
    {
        Close(ref _logFileWriter);
        FlushFrameSync();
    }

    /// <summary>
    /// This constructor overwrites an existing file, so a trace opened again after a flush replaces
    /// the earlier one.
    /// </summary>
    private static StreamWriter Create(string name) => new(Path.Combine(Utility.CachePath, name)) { NewLine = "\n" };

    private static void Close(ref StreamWriter? file)
    {
        file?.Dispose();
        // Null turns later trace calls into no-ops and lets the file be opened anew.
        file = null;
    }

    /// <summary>
    /// The text is formatted only when the file is open. It is parsed as a format even without
    /// arguments, so literal braces must be doubled.
    /// </summary>
    private static void Write(StreamWriter? file, int stackCount, string format, ReadOnlySpan<object?> args)
    {
        file?.WriteLine(string.Format(CultureInfo.InvariantCulture, format, args));
        if (file == null || stackCount <= 0)
        {
            return;
        }

        // Skips the leading frames of this class, so the first one listed is the code that asked
        // for the trace. A count of 2 gives that method and its caller.
        IEnumerable<StackFrame> callers =
            new StackTrace().GetFrames().SkipWhile(frame => frame.GetMethod()?.DeclaringType == typeof(DebugLogger));
        foreach (StackFrame frame in callers.Take(stackCount))
        {
            file.WriteLine($"{frame.GetMethod()?.DeclaringType}.{frame.GetMethod()?.Name}");
        }
    }
}
