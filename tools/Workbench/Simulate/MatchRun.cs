/*
 * Advances a match without a window in steps of 66 frames until it finishes or six hours of match
 * time are over, then condenses it into a MatchOutcome. Play owns the log capture and the match
 * and disposes of both on return, so a caller that needs the live context must read it in atEnd.
 * FaultOf looks at the captured log last and decides whether the outcome carries a fault.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Plays one match to its end and measures it.</summary>
public static class MatchRun
{
    // The pace at which a returning player's client catches up.
    private const int FramesPerStep = 66;
    /// <summary>
    /// How long an unlimited phase may last before the players are declared ready.
    /// </summary>
    private const int PatienceMs = 30_000;

    /// <summary>
    /// A limit on match time, counted in frames, not on the time spent computing.
    /// </summary>
    private static readonly TimeSpan LongestMatch = TimeSpan.FromHours(6);

    /// <summary>
    /// The cast comes before the multiplication, so that a large frame count cannot overflow an
    /// int.
    /// </summary>
    public static TimeSpan LengthOf(int frames) => TimeSpan.FromMilliseconds((long)frames * BaseFrameSynchr.DefaultMsPerFrame);

    /// <summary><paramref name="atEnd"/> sees the finished match before it is taken down.</summary>
    public static MatchOutcome Play(MatchSettings settings, Action<BattleContext>? atEnd = null)
    {
        using var log = new LogCapture();
        using var match = new HeadlessMatch(settings.ToCreateInfo());
        BattleContext context = match.Context;
        // Counts this thread's allocations alone; work on other threads does not show in the
        // figure.
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        while (!context.Finished && LengthOf(match.Frame) < LongestMatch)
        {
            match.Advance(FramesPerStep);
            EndEndlessPreparation(context);
        }

        // Time and bytes are read before atEnd runs, so that a report does not count as cost of
        // the match.
        TimeSpan spent = Stopwatch.GetElapsedTime(start);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        atEnd?.Invoke(context);
        // Teams come in order of rank, so the first id belongs to the best team and is passed on
        // as the winner.
        uint[] places = [.. context.PlayerMgr.RankedTeamList.SelectMany(team => team.PlayerList).Select(player => player.ID)];
        return new MatchOutcome(
            settings.Seed, context.CurRound, match.Frame, places[0], $"{StateDigest.OfMatch(context):x16}",
            Math.Round(spent.TotalSeconds, 3),
            Math.Round(LengthOf(match.Frame) / spent), Math.Round((double)bytes / match.Frame, 1), places)
        {
            Boards = [.. context.PlayerMgr.PlayerList.Select(FinalBoard.Of)],
            Fault = FaultOf(settings, context, log),
        };
    }

    /// <summary>A stall without a clock, as in the tutorial, waits for a human who isn't there.</summary>
    private static void EndEndlessPreparation(BattleContext context)
    {
        if (context is VexmoorContext { PhaseLeftTimeMs: VexmoorContext.UnlimitedTime, PhaseLastTimeMs: >= PatienceMs })
        {
            context.PlayerMgr.PlayerList.ForEach(player => player.IsReady = true);
        }
    }

    private static string? FaultOf(MatchSettings settings, BattleContext context, LogCapture log)
    {
        // Logged errors come before a missing end: a match with both reports the errors.
        if (log.Entries.FindAll(entry => entry.Type is LogType.Error or LogType.Exception) is [var first, ..] errors)
        {
            return $"Seed {settings.Seed} logged {errors.Count} errors, first: {first.Text}\n{first.StackTrace}";
        }

        return context.Finished ? null : $"Seed {settings.Seed} had not ended after {LongestMatch.TotalHours} hours.";
    }
}
