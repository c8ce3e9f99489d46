using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>What the frames of a real match cost off screen, at the level for weak devices.</summary>
public sealed class MatchBench : IBench
{
    private const int Seed = 7, Frames = 240;

    public string Name => "match";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        Boot.Launch();
        RenderLevelManager.Instance.Apply(RenderLevel.Low);
        Console.WriteLine(
            $"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}, level low, a late round; own time is spent outside the driver");
        List<string[]> rows =
        [
            ["moment", "pieces", "frames/s", "median ms", "all cores' ms", "own ms", "own ms, 99 %", "draw calls", "frames that allocate"],
        ];
        WatchControls.Create();
        string reached = Reach(mode: 0);
        rows.Add(Measure("bots shop", RoundPhase.Prepare));
        rows.Add(Measure("calm", RoundPhase.Prepare, afterMs: 22_000));
        rows.Add(Measure("fight", RoundPhase.Battle));
        Reach(WatchedMatch.TeamMode);
        rows.Add(Measure("two boards, fight", RoundPhase.Battle));
        Table.Print(rows);
        Console.WriteLine(reached);
        GameServices.Stop();
    }

    /// <summary>Goes to the beginning of a late round, and says what the way there has cost.</summary>
    private static string Reach(int mode)
    {
        var settings = new MatchSettings(8, Seed, false, mode);
        int round = WatchedMatch.LateRoundOf(settings);
        var watch = Stopwatch.StartNew();
        WatchedMatch.Load(settings);
        double loadMs = watch.Elapsed.TotalMilliseconds;
        WatchedMatch.SkipTo(round - 1, RoundPhase.Prepare);
        double sliceMs = (watch.Elapsed.TotalMilliseconds - loadMs) * 66 / WatchedMatch.Context.FrameSynchr.CurrentFrame;

        // The round before is played through, so that code is compiled and pools are filled as they are in play.
        WatchedMatch.Watch(WatchedMatch.Context.PlayerMgr.RankedTeamList[0].PlayerList[0]);
        FrameCost.WarmUp(TimeSpan.FromSeconds(3));
        WatchedMatch.RunUntil(() => WatchedMatch.Context.CurRound >= round);
        return $"Loading: {loadMs:0} ms. Catching up: {sliceMs:0.0} ms for 66 frames of the match.";
    }

    private static string[] Measure(string moment, RoundPhase phase, int afterMs = 2500)
    {
        WatchedMatch.RunUntil(() => WatchedMatch.Context.CurPhase == phase && WatchedMatch.Context.PhaseLastTimeMs > afterMs);
        int pieces = WatchedMatch.Context.BattleAreaList.Where(area => area.Art.Visible)
            .Sum(area => area.UnitList.Count(unit => unit.IsAlive));
        TimeSpan before = Environment.CpuUsage.TotalTime;
        FrameCost[] frames = [.. Enumerable.Range(0, Frames).Select(_ => FrameCost.OfOne())];
        double coreMs = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
        double At(double share, Func<FrameCost, double> value) => frames.Select(value).Order().ElementAt((int)(share * Frames));
        return
        [
            moment, $"{pieces}", $"{1000 / frames.Average(frame => frame.Milliseconds):0}", $"{At(0.5, frame => frame.Milliseconds):0.0}",
            $"{coreMs:0}", $"{At(0.5, frame => frame.OwnMilliseconds):0.00}", $"{At(0.99, frame => frame.OwnMilliseconds):0.00}",
            $"{Graphics.Statistics.DrawCalls}", $"{frames.Count(frame => frame.Bytes > 0)} of {Frames}",
        ];
    }
}
