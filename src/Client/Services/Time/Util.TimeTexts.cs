using System.Globalization;

namespace Vexmoor.Client;

public static partial class Util
{
    private const uint Minute = 60, Hour = 3600, Day = 86400;

    private static readonly string[] UnitFormats = ["Common_EXDay", "Common_EXHour", "Common_EXMinute", "Common_EXSecond"];

    /// <summary>"1 d 0 h 5 min": from the largest unit that is not zero, at most that many units.</summary>
    public static string TimeToString(uint sec, int maxPart = int.MaxValue, bool bSimple = true)
    {
        if (bSimple && maxPart >= 2 && Localization.Instance.CurrentLanguage == "Japanese")
        {
            return $"{sec / Hour}:{sec / Minute % 60:D2}" + (maxPart > 2 ? $":{sec % 60:D2}" : "");
        }

        ReadOnlySpan<uint> amounts = [sec / Day, sec / Hour % 24, sec / Minute % 60, sec % 60];
        int first = sec >= Day ? 0 : sec >= Hour ? 1 : sec >= Minute ? 2 : 3;
        object?[] parts = ["", "", "", ""];
        for (int i = 0; i < Math.Clamp(maxPart, 1, amounts.Length - first); i++)
        {
            parts[i] = Localization.GetText(UnitFormats[first + i], amounts[first + i]);
        }

        return Localization.GetText("Common_DHMS", parts).TrimEnd();
    }

    /// <summary>Days if there are any, then hours and minutes, then seconds if there are any.</summary>
    public static string GetTimeSpanLocal(TimeSpan span)
    {
        if (span <= TimeSpan.Zero)
        {
            return Amount(0, "Common_Second");
        }

        return (span.Days > 0 ? Amount(span.Days, "Common_Day") : "") + Amount(span.Hours, "Common_Hour")
            + Amount(span.Minutes, "Common_Minute")
            + (span.Seconds > 0 ? Amount(span.Seconds, "Common_Second") : "");
    }

    /// <summary>In the largest unit of which more than one is left.</summary>
    public static string GetTimeRemain(long offsetTime) => offsetTime switch
    {
        > Day => Amount(offsetTime / Day, "Common_Day"),
        > Hour => Amount(offsetTime / Hour, "Common_Hour"),
        > Minute => Amount(offsetTime / Minute, "Common_Minute"),
        _ => Amount(offsetTime, "Common_Second"),
    };

    /// <summary>The time of day of a past moment; after a day with its weekday, after a week with its date.</summary>
    public static string GetTimeString(long svrUtcTime)
    {
        DateTime then = GetSvrDateTime(svrUtcTime);
        double days = (GetSvrDateTime() - then).TotalDays;
        return Show(then, days < 1 ? "HH:mm" : days < 7 ? "dddd HH:mm" : Utility.CurrentCulture.DateTimeFormat.LongDatePattern + " HH:mm");
    }

    /// <summary>The time of day for today, with the weekday for this week, and else the date alone.</summary>
    public static string GetShortTimeString(long svrUtcTime)
    {
        (DateTime then, DateTime now) = (GetSvrDateTime(svrUtcTime), GetSvrDateTime());
        double days = (now - then).TotalDays;
        if (days < 1)
        {
            return Show(then, then.Day == now.Day ? "HH:mm" : "dddd HH:mm");
        }

        return Show(then, days >= 7 || then.DayOfWeek > now.DayOfWeek ? "yyyy.MM.dd" : "dddd HH:mm");
    }

    internal static string Amount(long amount, string unitKey) =>
        amount.ToString(CultureInfo.InvariantCulture) + Localization.GetText(unitKey);

    private static string Show(DateTime moment, string format) => moment.ToString(format, Utility.CurrentCulture);
}
