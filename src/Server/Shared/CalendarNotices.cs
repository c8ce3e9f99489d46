namespace Vexmoor.Server;

/// <summary>Tells a player who is on line that a day or a week has begun.</summary>
internal sealed class CalendarNotices
{
    [Hears(Order = HearsAttribute.Last)]
    private static void TellDay(Player player, DayBegan day) => player.Notify(player.Ask(new TellingDay(new CSNtfPassDayBody())).Notice);

    [Hears(Order = HearsAttribute.Last)]
    private static void TellWeek(Player player, WeekBegan week)
    {
        player.Notify(player.Ask(new TellingWeek(new CSNtfPassWeekBody { WeekIndex = week.Week })).Notice);
        player.Notify(new CSNtfWeekIndex { WeekIndex = week.Week });
    }
}
