using System.Globalization;

namespace Vexmoor.Client;

public static partial class Utility
{
    // The game carries no culture data, so the two sets of date names are written out.
    private static readonly CultureInfo EnglishDates = DateCulture("dddd, MMMM d, yyyy", DateTimeFormatInfo.InvariantInfo.DayNames);
    private static readonly CultureInfo ChineseDates = DateCulture("yyyy年M月d日", [.. "日一二三四五六".Select(day => "星期" + day)]);

    /// <summary>For weekdays and long dates: Chinese on a Chinese system, else English.</summary>
    public static CultureInfo CurrentCulture =>
        Device.Language is SystemLanguage.Chinese or SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional
            ? ChineseDates
            : EnglishDates;

    private static DateTime LocalNow => Util.Clock.GetLocalNow().DateTime;

    /// <summary>"2020-05-01 12:00:00", taken as UTC and given in local time unless told otherwise. Any other text means now.</summary>
    public static DateTime ToDate(string? str, bool bUtc = true) =>
        ParseDate(str, pieces: 6) is not { } date ? LocalNow : bUtc ? ToLocal(date) : date;

    /// <summary>The UTC midnight with which "2020-05-01" begins, in local time. Any other text means now.</summary>
    public static DateTime ToDateByDay(string? str) => ParseDate(str, pieces: 3) is { } day ? ToLocal(day) : LocalNow;

    /// <summary>The midnight with which that day ends.</summary>
    public static DateTime ToDateByDayAddOneDay(string? str) =>
        ParseDate(str, pieces: 3) is { } day && day < DateTime.MaxValue.Date ? ToLocal(day.AddDays(1)) : LocalNow;

    /// <summary>0 for anything but a whole number above it.</summary>
    public static int ToDays(string? str) => int.TryParse(str, CultureInfo.InvariantCulture, out int days) ? Math.Max(days, 0) : 0;

    /// <summary>At least two digits; empty below zero.</summary>
    public static string GetStandardTimeString(double time) => time < 0 ? "" : $"{(long)time:D2}";

    /// <summary>"01:02:03:04": days, hours, minutes and seconds.</summary>
    public static string GetCountDownHourStr(uint seconds) => string.Join(':', CountDownParts(seconds));

    /// <summary>The same parts in the language's form; empty when that is broken.</summary>
    public static string GetCountDownDayStr(uint seconds)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, Localization.GetText("HallStore_15"), CountDownParts(seconds));
        }
        catch (FormatException)
        {
            return "";
        }
    }

    /// <summary>"02:05": minutes and seconds.</summary>
    public static string GetTimeString(int seconds) => $"{Math.Max(seconds, 0) / 60:D2}:{Math.Max(seconds, 0) % 60:D2}";

    private static object[] CountDownParts(uint seconds) =>
        [$"{seconds / 86400:D2}", $"{seconds / 3600 % 24:D2}", $"{seconds / 60 % 60:D2}", $"{seconds % 60:D2}"];

    private static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, Util.Clock.LocalTimeZone);

    private static DateTime? ParseDate(string? str, int pieces)
    {
        int[] n = [.. (str ?? "").Split('-', ' ', ':')
            .Select(piece => int.TryParse(piece, CultureInfo.InvariantCulture, out int number) ? number : -1)];
        try
        {
            return n.Length != pieces
                ? null
                : pieces == 3 ? new DateTime(n[0], n[1], n[2]) : new DateTime(n[0], n[1], n[2], n[3], n[4], n[5]);
        }
        catch (ArgumentOutOfRangeException)
        {
            return null;
        }
    }

    private static CultureInfo DateCulture(string longDate, string[] dayNames)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (culture.DateTimeFormat.LongDatePattern, culture.DateTimeFormat.DayNames) = (longDate, dayNames);
        return culture;
    }
}
