/*
 * Formats values with the invariant culture and hands them to the on-screen log, wrapping coloured
 * text in a tag.
 */
using System.Globalization;

namespace Vexmoor.Client;

public static partial class DebugLogger
{
    /// <summary>Shows a line on the screen's log panel.</summary>
    public static void Print(object? obj) => UIScreenLog.Log(obj);

    public static void PrintFormat(string format, params ReadOnlySpan<object?> args) =>
        Print(string.Format(CultureInfo.InvariantCulture, format, args));

    public static void PrintFormat(Color color, object? obj) => Print($"<color=#{Utility.ToUint24(color):X6}>{obj}</color>");

    /// <summary>
    /// The cast selects the overload that takes an object; a plain string would bind to this method
    /// again and recurse without end.
    /// </summary>
    public static void PrintFormat(Color color, string format, params ReadOnlySpan<object?> args) =>
        PrintFormat(color, (object)string.Format(CultureInfo.InvariantCulture, format, args));
}
