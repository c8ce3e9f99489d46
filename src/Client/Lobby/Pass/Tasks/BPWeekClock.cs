namespace Vexmoor.Client;

/// <summary>When a later week of the pass opens.</summary>
public static class BPWeekClock
{
    /// <param name="refreshSeconds">After midnight UTC.</param>
    /// <param name="refreshWeekday">Monday is 1, Sunday 7.</param>
    /// <param name="weeksAhead">1 for next week.</param>
    public static DateTime OpensAt(DateTime now, int refreshSeconds, int refreshWeekday, uint weeksAhead)
    {
        DateTime next = now.Date.AddSeconds(refreshSeconds).AddDays((refreshWeekday - (int)now.DayOfWeek + 7) % 7);
        return next.AddDays(7 * (next <= now ? weeksAhead : weeksAhead - 1));
    }

    /// <summary>Days to seconds, without the units of which there are none.</summary>
    public static string TimeText(TimeSpan left)
    {
        if (left.TotalSeconds < 1)
        {
            return "0" + Localization.GetText("Common_Second");
        }

        return Part(left.Days, "Common_Day") + Part(left.Hours, "Common_Hour") + Part(left.Minutes, "Common_Minute")
            + Part(left.Seconds, "Common_Second");

        static string Part(int count, string unit) => count > 0 ? count + Localization.GetText(unit) : "";
    }
}
