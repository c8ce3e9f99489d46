using System.Globalization;

namespace Vexmoor.ContentBuilder;

/// <summary>Dates as the tables write them. Of two such texts the earlier also sorts first.</summary>
internal static class TableDates
{
    public const string Day = "yyyy-MM-dd";
    public const string Moment = Day + " HH:mm:ss";

    public static DateTime? Parse(string text, string format) =>
        DateTime.TryParseExact(text, format, CultureInfo.InvariantCulture, default, out DateTime date) ? date : null;

    /// <summary>Null unless both are days.</summary>
    public static int? DaysFrom(string first, string second) => (Parse(second, Day) - Parse(first, Day))?.Days;
}
