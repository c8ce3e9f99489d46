using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Plays one match to its end and measures it.</summary>
public static class MatchRun
{
    // The pace at which a returning player's client catches up.
    private const int FramesPerStep = 66;

    private static readonly TimeSpan LongestMatch = TimeSpan.FromHours(6);

    public static TimeSpan LengthOf(int frames) => TimeSpan.FromMilliseconds((long)frames * BaseFrameSynchr.DefaultMsPerFrame);

    /// <summary><paramref name="atEnd"/> sees the finished match before it is taken down.</summary>
    public static MatchOutcome Play(MatchSettings settings, Action<BattleContext>? atEnd = null)
    {
        using var log = new LogCapture();
        using var match = new HeadlessMatch(settings.ToCreateInfo());
        BattleContext context = match.Context;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        while (!context.Finished && LengthOf(match.Frame) < LongestMatch)
        {
            match.Advance(FramesPerStep);
        }

        TimeSpan spent = Stopwatch.GetElapsedTime(start);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        foreach ((string text, int count) in log.Entries.Where(entry => entry.Type != LogType.Exception).CountBy(entry => entry.Text))
        {
            Console.Error.WriteLine($"Seed {settings.Seed} logged {count} x: {text}");
        }

        atEnd?.Invoke(context);
        uint[] places = [.. context.PlayerMgr.RankedTeamList.SelectMany(team => team.PlayerList).Select(player => player.ID)];
        return new MatchOutcome(
            settings.Seed, context.CurRound, match.Frame, places[0], $"{StateDigest.OfMatch(context):x16}", Math.Round(spent.TotalSeconds, 3),
            Math.Round(LengthOf(match.Frame) / spent), Math.Round((double)bytes / match.Frame, 1), places)
        {
            Boards = [.. context.PlayerMgr.PlayerList.Select(FinalBoard.Of)],
            Fault = FaultOf(settings, context, log),
        };
    }

    private static string? FaultOf(MatchSettings settings, BattleContext context, LogCapture log)
    {
        List<LogEntry> exceptions = log.Entries.FindAll(entry => entry.Type == LogType.Exception);
        if (exceptions is [var first, ..])
        {
            return $"Seed {settings.Seed} raised {exceptions.Count} exceptions, first: {first.StackTrace}";
        }

        return context.Finished ? null : $"Seed {settings.Seed} had not ended after {LongestMatch.TotalHours} hours.";
    }
}
