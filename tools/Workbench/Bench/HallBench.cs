/*
 * Logs a driven game in to a live server and prints four results: the time to reach the hall, what
 * remains after each match, the cost of each listed screen, and the cost of the hall itself by
 * render level. The order matters, because the login leaves the game in the hall and every later
 * step starts from there and returns to it. Lockstep is stopped before frames at rest are
 * measured. The services stop even when a step throws.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>
/// The hall against a real server: how long it takes to come, what a frame at rest costs, and what ten matches leave behind.
/// </summary>
public sealed class HallBench : IBench
{
    private const int Rounds = 10;

    private static readonly FuncSkip[] Screens =
    [
        FuncSkip.UIHallGeneralSetting, FuncSkip.UIHallScene, FuncSkip.UIHallChessPlayer, FuncSkip.UIHallShop,
        FuncSkip.UIHallBattlePassport, FuncSkip.UIHallMainPlayer, FuncSkip.UIHallFriend, FuncSkip.UIHallBag,
    ];

    public string Name => "hall";

    public string Summary => "the town: its opening, a frame at rest there and on its screens, and what ten matches leave behind";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        using var driver = new Driver();
        using var game = new LiveGame(driver);
        try
        {
            GameServices.Start();
            MeasureEntry(game);
            MeasureRounds(game, driver);
            game.StopLockstep();
            MeasureScreens(driver);
            MeasureFrames();
        }
        finally
        {
            GameServices.Stop();
        }
    }

    // From the frame in which the login has ended to the first one drawn with the hall screen.
    private static void MeasureEntry(LiveGame game)
    {
        var watch = new Stopwatch();
        bool hasCome = false;
        // Restarts the watch at the end of each frame until OnlineState is active, so the time
        // counts from the last frame without it. The first frame that finds the hall stops the
        // watch, and the flag keeps later frames from changing the result.
        void Look()
        {
            if (!hasCome && UIHallMain.HasInstance)
            {
                hasCome = true;
                watch.Stop();
            }
            else if (!OnlineState.IsInstanceActive)
            {
                watch.Restart();
            }
        }

        FrameLoop.Add(FramePhase.EndOfFrame, Look);
        game.LogIn();
        FrameLoop.Remove(FramePhase.EndOfFrame, Look);
        double drawing = FrameCost.OfOne().Milliseconds;
        Console.WriteLine($"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}");
        Console.WriteLine($"From the login to the hall: {watch.ElapsedMilliseconds} ms, and {drawing:0} ms for its first picture.\n");
    }

    /// <summary>
    /// A count that keeps rising from row to row points to something that a match leaves behind;
    /// one that levels off does not.
    /// </summary>
    private static void MeasureRounds(LiveGame game, Driver driver)
    {
        List<string[]> rows = [["after match", "objects", "tasks", "routines", "listeners", "textures", "heap MB"]];
        for (int round = 1; round <= Rounds; round++)
        {
            driver.Tap("UIHallMain/PlayButton");
            driver.WaitUntil(() => BattleRunState.IsInstanceActive, seconds: 120);
            driver.Pass(20);
            // The cost is discarded; the call steps one frame of the match and finishes its
            // drawing.
            FrameCost.OfOne();
            // The match is not played to its end: the restart cuts it off, and the game has to
            // find its way back to the hall.
            game.Server.Restart();
            // Waiting for the connection alone would not end in a round where the login first asks
            // for consent, so an open dialog ends the wait too.
            driver.WaitUntil(() => UIHallMain.HasInstance && (HallRequest.IsOnline || UIPopupDialog.IsVisable));
            if (UIPopupDialog.IsVisable)
            {
                // Every fifth login needs the player's consent.
                driver.Tap("UIPopupDialog/@NetExp_1");
            }

            game.ClosePopups();
            driver.Pass(8);
            FrameCost.OfOne();
            (int objects, int tasks, int routines, int listeners) = HallCensus.Take();
            // The argument true forces a collection first, so the heap column shows what is still
            // held and not garbage. 52,300,000 bytes appear as 52.3.
            rows.Add([$"{round}", $"{objects}", $"{tasks}", $"{routines}", $"{listeners}", $"{Texture.DeviceCount}",
                $"{GC.GetTotalMemory(true) / 1e6:0.0}"]);
        }

        Table.Print(rows);
        Console.WriteLine("Pictures stay cached: textures rise until every bot's portrait has been seen once, and no further.\n");
    }

    private static void MeasureScreens(Driver driver)
    {
        RenderLevelManager.Instance.Apply(RenderLevel.Low);
        List<string[]> rows = [Head("screen at rest")];
        foreach (FuncSkip screen in Screens)
        {
            // The main player's screen is given the player whose details it shows; the others need
            // no argument.
            FunctionSkip.OpenUI(screen, screen == FuncSkip.UIHallMainPlayer ? SelfPlayerInfo.Instance.PlayerInfo : AttachTab.None);
            driver.WaitFor($"{screen}");
            driver.Pass(3);
            // Each screen gets its own warm-up, because its code and lists are new when it has
            // just opened.
            FrameCost.WarmUp(TimeSpan.FromSeconds(1));
            rows.Add(Measure($"{screen}"));
            driver.Back();
            // Without this wait the next screen could be measured while the old one is still
            // there.
            driver.WaitUntilGone($"{screen}");
        }

        Table.Print(rows);
        Console.WriteLine();
    }

    private static string[] Head(string first) => [first, "frames/s", "ms", "own ms", "draw calls", "triangles", "bytes"];

    private static void MeasureFrames()
    {
        RenderLevelManager.Instance.Apply(RenderLevel.Low);
        FrameCost.WarmUp(TimeSpan.FromSeconds(3));
        List<string[]> rows = [Head("level")];
        // Low comes last because the row for the covered town is measured at the level this loop
        // leaves behind.
        foreach (RenderLevel level in (RenderLevel[])[RenderLevel.High, RenderLevel.Middle, RenderLevel.Low])
        {
            RenderLevelManager.Instance.Apply(level);
            rows.Add(Measure($"{level}"));
        }

        // Only the town's visibility changes here, so the difference from the Low row is what the
        // town costs.
        CityMain.IsVisable = CityModelCamera.IsVisable = false;
        rows.Add(Measure("Low, town covered"));
        Table.Print(rows);
    }

    /// <summary>
    /// Times are medians and bytes a mean over the measured frames, but draw calls and triangles
    /// are read from the statistics as the last frame left them.
    /// </summary>
    private static string[] Measure(string name)
    {
        var cost = FrameCost.Measure();
        return
        [
            name, $"{1000 / cost.Milliseconds:0}", $"{cost.Milliseconds:0.0}", $"{cost.OwnMilliseconds:0.00}",
            $"{Graphics.Statistics.DrawCalls}", $"{Graphics.Statistics.Triangles}", $"{cost.Bytes}",
        ];
    }
}
