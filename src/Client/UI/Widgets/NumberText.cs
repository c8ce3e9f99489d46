using System.Globalization;

namespace Vexmoor.Client;

/// <summary>How amounts and short times are written everywhere.</summary>
public static class NumberText
{
    private const long Minute = 60, Hour = 3600, Day = 86400;

    /// <summary>"12,480"; from 100,000 on "128k", from 100 million on "128M". It never rounds up.</summary>
    public static string Of(long amount) => amount switch
    {
        >= 100_000_000 or <= -100_000_000 => Exact(amount / 1_000_000) + "M",
        >= 100_000 or <= -100_000 => Exact(amount / 1000) + "k",
        _ => Exact(amount),
    };

    /// <summary>"128,400": for prices, and wherever every unit counts.</summary>
    public static string Exact(long amount) => amount.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>"720/3,000".</summary>
    public static string Progress(long have, long need) => $"{Exact(have)}/{Exact(need)}";

    /// <summary>"00:47", from an hour on "3 h 12", from a day on "2 d 06 h".</summary>
    public static string TimeLeft(long seconds) => seconds switch
    {
        >= Day => Localization.GetText("Common_DaysHours", seconds / Day, seconds % Day / Hour),
        >= Hour => Localization.GetText("Common_HoursMinutes", seconds / Hour, seconds % Hour / Minute),
        > 0 => $"{seconds / Minute:00}:{seconds % Minute:00}",
        _ => "00:00",
    };
}
