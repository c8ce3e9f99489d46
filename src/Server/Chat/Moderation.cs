/*
 * Takes players' reports of chat lines into one stored list for the world, and gives the operator
 * commands to read it and to mute. Report keeps the list in order of arrival, and both its limits
 * and the listing rely on that. A mute is only a time in the player's ChatAccount, which IsMuted
 * compares with the clock, so nothing has to run when it ends.
 */
using System.Text;

namespace Vexmoor.Server;

/// <summary>Players report lines; the operator reads the reports and mutes.</summary>
internal sealed class Moderation(World world, Calendar calendar)
{
    private const int MaxReportLength = 100;
    private const int MaxReports = 100;

    // So that nobody pushes out what the others have reported.
    private const int MaxReportsOfOne = 10;
    private const int ShownReports = 30;

    [Handles(CSMsgID.REQ_EXPOSE)]
    private void Report(Player player, CSReqExpose request)
    {
        Player reported = Refuse.IfMissing(world.Find(request.Id));
        Refuse.If(reported == player);

        // Control characters would act on the operator's terminal.
        string content = string.Concat(request.Content.EnumerateRunes().Where(rune => !Rune.IsControl(rune)).Take(MaxReportLength));
        List<ChatReport> reports = world.Get<ChatReports>().Reports;
        // The same report made again replaces the earlier one: it moves to the newest end and
        // counts once against the limits.
        reports.RemoveAll(old => old.ReporterId == player.Id && old.PlayerId == reported.Id && old.Content == content);
        reports.Add(new ChatReport(calendar.Seconds, player.Id, reported.Id, content));
        // With an eleventh report this holds the reporter's oldest one. It is an array because a
        // lazy query would read the list while RemoveAll changes it.
        ChatReport[] excess = [.. reports.Where(report => report.ReporterId == player.Id).SkipLast(MaxReportsOfOne)];
        reports.RemoveAll(excess.Contains);
        // With 101 reports the oldest one goes; below the limit Max gives 0, since RemoveRange
        // throws on a negative count.
        reports.RemoveRange(0, Math.Max(0, reports.Count - MaxReports));
    }

    [Command("reports", "lists the newest reports of chat lines")]
    private string Reports() => string.Join('\n', world.Get<ChatReports>().Reports.TakeLast(ShownReports)
        .Select(report => $"{DateTimeOffset.FromUnixTimeSeconds(report.Time):yyyy-MM-dd HH:mm}  {NameOf(report.ReporterId)} "
            + $"reports {NameOf(report.PlayerId)}: {report.Content}")
        .DefaultIfEmpty("There are no reports."));

    [Command("mute", "keeps a player from writing to everybody: mute V10000001 +5h; without a time it ends")]
    private void Mute(Player player, string? time = null)
    {
        // A zero span sets MutedUntil to the present second, and IsMuted is already false then. A
        // time that can't be read throws before the account is touched.
        TimeSpan span = time == null
            ? TimeSpan.Zero
            : ServerConsole.SpanOf(time) ?? throw ServerConsole.Wrong("Say for how long: +3d, +5h, +10m or +30s.");
        player.Get<ChatAccount>().MutedUntil = calendar.Seconds + (long)span.TotalSeconds;
    }

    private string NameOf(string id) => $"{world.Find(id)?.Account.Name} ({id})";
}
