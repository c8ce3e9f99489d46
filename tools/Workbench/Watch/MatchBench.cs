/*
 * Draws frames of seeded bot matches off screen and prints what they cost, followed by the memory
 * of town and match. Run sets the order: the town is counted, Reach brings a match to a late
 * round, and the Measure methods wait for a moment and draw frames from there. They share the one
 * match in WatchedMatch and each moves it on, so a step starts where the one before it stopped.
 * FightParts adds its rows through Row and ShownPieces.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>What the frames of a real match cost off screen, at the level for weak devices, and what town and match hold in memory.</summary>
public sealed class MatchBench : IBench
{
    /// <summary>
    /// The fixed seed makes runs comparable, as they play the same match.
    /// </summary>
    private const int Seed = 7, Frames = 240, PlayedRound = 13;

    /// <summary>
    /// Counts living pieces on visible boards, so a view of two boards adds both together.
    /// </summary>
    internal static int ShownPieces =>
        WatchedMatch.Context.BattleAreaList.Where(area => area.Art.Visible).Sum(area => area.UnitList.Count(unit => unit.IsAlive));

    public string Name => "match";

    public string Summary => "the frames of a real match at low quality, and the memory of town and match";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        // Counted before Boot.Launch and the first match, so that the town's row does not contain
        // them.
        MemoryCount town = CountTown();
        Boot.Launch();
        RenderLevelManager.Instance.Apply(RenderLevel.Low);
        Console.WriteLine(
            $"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}, level low, a late round; own time is spent outside the driver");
        List<string[]> rows =
        [
            ["moment", "pieces", "frames/s", "median ms", "99 % ms", "all cores' ms", "own ms", "own ms, 99 %", "draw calls", "frames that allocate"],
        ];
        SceneObject watching = WatchControls.Create().SceneObject;
        // The text is kept for after the table. The later calls of Reach drop theirs.
        string reached = Reach(mode: 0);
        rows.Add(Measure("bots shop", RoundPhase.Prepare));
        // Waits for the preparation to have lasted more than 22 seconds, where the row before
        // needed 2.5.
        rows.Add(Measure("calm", RoundPhase.Prepare, afterMs: 22_000));
        rows.Add(Measure("fight", RoundPhase.Battle));
        rows.AddRange(FightParts.Measure());
        // Taken before the panels open and this match is left, so the row shows a match without
        // them.
        var match = MemoryCount.Take();
        rows.AddRange(MeasureWithPanelsOpen());

        // Who watches turns the view by dragging; who plays does not.
        watching.SetActive(false);
        rows.AddRange(MeasureByHand());
        watching.SetActive(true);
        Reach(WatchedMatch.TeamMode);
        rows.Add(Measure("two boards, fight", RoundPhase.Battle));
        rows.AddRange(FightParts.Measure());
        Table.Print(rows);
        Console.WriteLine($"{reached}\n");
        Table.Print([["memory", .. MemoryCount.Headings], ["town", .. town.Cells], ["match", .. match.Cells]]);
        Console.WriteLine("The first picture: './dev bench start'.");
        GameServices.Stop();
    }

    private static MemoryCount CountTown()
    {
        var town = Exhibit.Find(nameof(UIHallMain));
        town.Open(town.States[0]);
        FrameCost.Measure();
        Application.AdvanceUnseen(4);
        FrameCost.Measure();
        // The count has to fall between opening and closing, while the town is still held in
        // memory.
        var count = MemoryCount.Take();
        town.Close();
        return count;
    }

    /// <summary>Goes to the beginning of a late round, and says what the way there has cost.</summary>
    private static string Reach(int mode)
    {
        var settings = new MatchSettings(8, Seed, false, mode);
        int round = WatchedMatch.LateRoundOf(settings);
        var watch = Stopwatch.StartNew();
        WatchedMatch.Load(settings);
        double loadMs = watch.Elapsed.TotalMilliseconds;
        // Stops one round early, because that round is played through below.
        WatchedMatch.SkipTo(round - 1, RoundPhase.Prepare);
        // Catching up time without the loading, scaled to 66 frames: 10,000 ms for 33,000 frames
        // give 20 ms. It has to be read here, before the warm-up moves the frame counter on.
        double sliceMs = (watch.Elapsed.TotalMilliseconds - loadMs) * 66 / WatchedMatch.Context.FrameSynchr.CurrentFrame;

        // The round before is played through, so that code is compiled and pools are filled as they are in play.
        WatchedMatch.Watch(WatchedMatch.Context.PlayerMgr.RankedTeamList[0].PlayerList[0]);
        FrameCost.WarmUp(TimeSpan.FromSeconds(3));
        WatchedMatch.RunUntil(() => WatchedMatch.Context.CurRound >= round);
        return $"Loading: {loadMs:0} ms. Catching up: {sliceMs:0.0} ms for 66 frames of the match.";
    }

    private static string[] Measure(string moment, RoundPhase phase, int afterMs = 2500)
    {
        // If the phase is already past afterMs, measuring starts at once; if it is over, the match
        // runs on to the next such phase.
        WatchedMatch.RunUntil(() => WatchedMatch.Context.CurPhase == phase && WatchedMatch.Context.PhaseLastTimeMs > afterMs);

        // They build what has changed while nothing was drawn.
        FrameCost.OfOne();
        FrameCost.OfOne();
        return Measure(moment, () => FrameCost.OfOne());
    }

    /// <summary>Synergies, damage, players, their line-ups, the record and the chat, all at once.</summary>
    private static string[][] MeasureWithPanelsOpen()
    {
        // The same seed is loaded again, so the panels are measured in the same late round as the
        // rows without them.
        WatchedMatch.Leave();
        Reach(mode: 0);
        WatchedMatch.RunUntil(() => WatchedMatch.Context.CurPhase == RoundPhase.Prepare);
        FrameCost.OfOne();
        UIBattleDPSPanel.Instance.OnClickOpen();
        UIBattlePlayerPanel.Instance.SetDesWindowActive(true);
        UISwitchViewControl.Instance.OpenView(UIMatchRecordPanel.Instance.SceneObject);
        UIChat.OpenUI(null);

        // A panel builds its meshes and sends its pictures to the device when it is first drawn, so that must not pass unseen.
        string[] opening = Measure("every panel opens", () => FrameCost.OfOne(), frameCount: 40);
        string[] calm = Measure("every panel open, calm", RoundPhase.Prepare, afterMs: 22_000);
        return [opening, calm, Measure("every panel open, fight", RoundPhase.Battle)];
    }

    /// <summary>The first seat's player takes over, in a round that every player lives to see.</summary>
    private static string[][] MeasureByHand()
    {
        WatchedMatch.Leave();
        WatchedMatch.Load(new MatchSettings(8, Seed, false, 0));
        WatchedMatch.SkipTo(PlayedRound, RoundPhase.Prepare);
        BattlePlayer host = WatchedMatch.Context.HostPlayer!;
        WatchedMatch.Watch(host);
        // The computer keeps the seat until 6 seconds of the preparation are over; then the flag
        // is cleared and the input below takes its place.
        WatchedMatch.RunUntil(() => WatchedMatch.Context is { CurPhase: RoundPhase.Prepare, PhaseLastTimeMs: > 6000 });
        host.IsComputer = false;
        using var driver = new Driver();
        SceneObject shop = UIHeroSelectPanel.Instance.SceneObject;
        // The shop is closed and the game stepped on unseen before each timed opening. That work
        // stays out of the frame's own figures, but the processor time of all cores includes it.
        string[] opening = Measure("the frame that opens the shop", () =>
        {
            UISwitchViewControl.Instance.CloseView(shop);
            Application.StepUnseen(0.11);
            Application.StepUnseen(0);
            return FrameCost.OfOne(() =>
            {
                UISwitchViewControl.Instance.OpenView(shop);
                FrameLoop.Step(0);
            });
        }, frameCount: 40);
        string[] open = Measure("open shop", () => FrameCost.OfOne());
        UISwitchViewControl.Instance.CloseView(shop);

        // Needs at least one piece of the player's own; the one with the smallest PosY is picked
        // up.
        ChessmanCardData piece = host.OwnPieces.MinBy(piece => piece.Data.PosY)!.Data;
        driver.Press($"piece:{piece.PosX},{piece.PosY}");
        int step = 0;
        FrameCost Drag()
        {
            // One circle takes 240 steps, in shares of the screen: step 0 is at (0.7, 0.4), step
            // 60 at (0.5, 0.6).
            float turn = step++ * MathF.Tau / Frames;
            var share = new Vector2(0.5f + 0.2f * MathF.Cos(turn), 0.4f + 0.2f * MathF.Sin(turn));
            Input.Post(InputEvent.Move(share * new Vector2(Screen.Width, Screen.Height)));
            return FrameCost.OfOne();
        }

        // The first circle is thrown away. The step counter runs on, so the second passes the same
        // points with whatever the first has already built.
        Measure("", Drag);
        string[] dragging = Measure("dragging, over pieces", Drag);
        // Ends the press that began the drag, which would otherwise be held into the next match.
        Input.Post(InputEvent.ReleaseAll);
        return [opening, open, dragging];
    }

    private static string[] Measure(string moment, Func<FrameCost> next, int frameCount = Frames)
    {
        // Counted before the frames are drawn, as pieces can fall while they run.
        int pieces = ShownPieces;
        TimeSpan before = Environment.CpuUsage.TotalTime;
        FrameCost[] frames = [.. Enumerable.Range(0, frameCount).Select(_ => next())];
        return Row(moment, pieces, frames, Environment.CpuUsage.TotalTime - before);
    }

    /// <summary>A line of the table; <paramref name="spent"/> is the processor time of all threads.</summary>
    internal static string[] Row(string moment, int pieces, IReadOnlyCollection<FrameCost> frames, TimeSpan spent)
    {
        // Sorts the values and picks by position: of 240 frames, 0.5 takes index 120 and 0.99
        // index 237; of 40, 0.99 takes index 39, the last. The share must stay below 1 and the
        // frames must not be empty.
        double At(double share, Func<FrameCost, double> value) => frames.Select(value).Order().ElementAt((int)(share * frames.Count));
        // Frames per second come from the mean time, so 4 ms give 250, while the neighbouring
        // columns show the median and the slow end.
        return
        [
            moment, $"{pieces}", $"{1000 / frames.Average(frame => frame.Milliseconds):0}",
            $"{At(0.5, frame => frame.Milliseconds):0.0}", $"{At(0.99, frame => frame.Milliseconds):0.0}",
            $"{spent.TotalMilliseconds / frames.Count:0}",
            $"{At(0.5, frame => frame.OwnMilliseconds):0.00}", $"{At(0.99, frame => frame.OwnMilliseconds):0.00}",
            $"{At(0.5, frame => frame.DrawCalls)}", $"{frames.Count(frame => frame.Bytes > 0)} of {frames.Count}",
        ];
    }
}
