namespace Vexmoor.Server;

/// <summary>Tells which events are open: in the login answer, and in the notice of a new day.</summary>
internal sealed class ActivityHandlers(Tables tables, Calendar calendar, FirstDays firstDays)
{
    private const uint WelcomePacks = (uint)ACTIVITYTYPE.ACTIVITY_FIRST_CHARGE;

    [Handles(CSMsgID.REQ_SKIP_INTERFACE)]
    private CSRspSkipInterface Visit(Player player, CSReqSkipInterface request)
    {
        player.Raise(new ScreenVisited(request.InterfaceId));
        return new();
    }

    [Hears]
    private void Fill(Player player, LoggingIn login) => login.Answer.Activity = Describe(player);

    [Hears]
    private void Fill(Player player, TellingDay day) => day.Notice.Activity = Describe(player);

    // Follows the day's notice, which by itself redraws no screen.
    [Hears(Order = HearsAttribute.Last + 1)]
    private void TellNewTasks(Player player, DayBegan day)
    {
        if (firstDays.IsRunning(player))
        {
            player.Notify(new CSNtfActivityData { GroupId = FirstDays.Group });
        }
    }

    private CSDTActivity Describe(Player player)
    {
        var events = new CSDTActivity();
        if (firstDays.Describe(player) is { } tasks)
        {
            events.Groups[FirstDays.Group] = tasks;
        }

        if (tables.OpenEvent(WelcomePacks, calendar.Seconds) != null)
        {
            events.Groups[WelcomePacks] = new CSDTActivityGroup();
        }

        return events;
    }
}
