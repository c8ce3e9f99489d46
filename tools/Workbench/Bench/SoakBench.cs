/*
 * Drives a whole game through its own taps and prints how its memory changes. Run starts the
 * services, logs in and hands over to Play, which alternates a round of all screens with a match.
 * Meanwhile CountEveryMinute, hung on the end of each frame, fills _minutes. That list is both the
 * record and the clock: Play goes on until it holds enough counts, and PrintComparison then cuts
 * its first and last stretch from it.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// An hour of town, screens and whole matches on the fast clock, with a picture now and then. Memory is counted every minute. The
/// hour should end at most a tenth above the most of its first ten minutes. The server runs in the same process and counts too.
/// </summary>
public sealed class SoakBench : IBench
{
    private const int Minutes = 60;
    private const int ComparedMinutes = 10;
    private const double SecondsBetweenPictures = 2;
    private const string PlayerCard = "UIHallMain/CityMainPlayerButton/TextName";

    /// <summary>The taps of each visit. The first opens a screen, and Escape leads back from the last.</summary>
    private static readonly string[][] Visits =
    [
        ["CityEmailButton/ButtonClick"],
        ["CityNoticeButton/ButtonClick"],
        ["CitySettingButton/ButtonClick", "UISettings/@Account_TabControls", "UISettings/@Account_TabPrivacy"],
        ["CityStoreButton/ButtonClick", "UIEggDropdown/btnClick[1]", "btnSpecialGiftShop/clickArea"],
        ["CityBattlePassPortButton/ButtonClick", "WeekTab", "SeasonTab", "ShopTab"],
        ["CitySeasonButton/ButtonClick"],
        ["CityRankButton/ButtonClick"],
        ["CityFriendButton/ButtonClick"],
        ["CityPicBookButton/ButtonClick"],
        ["CityActivitiesButton/ButtonClick"],
        ["CityChatOpenBtn/ButtonClick"],
        [PlayerCard, "UICityBtnBag", "btnBagProps"],
        [PlayerCard, "UICityBtnGeneralSetting", "UIHallGeneralSetting/@Bag_TabChat"],
        [PlayerCard, "UICityBtnScene"],
        [PlayerCard, "UICityBtnChessPlayer"],
        [PlayerCard, "UICityBtnMainPlayer", "btnPlayerStat", "btnPlayerCombatSettlement"],
    ];

    /// <summary>
    /// Written by CountEveryMinute inside the frame loop and read by Play between taps. Its length
    /// is the number of minutes counted so far.
    /// </summary>
    private readonly List<MemoryCount> _minutes = [];
    private double _start;

    public string Name => "soak";

    public string Summary => "memory over an hour of town, screens and matches";

    public void Run()
    {
        using var errors = new LoggedErrors();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        using var driver = new Driver { SecondsBetweenPictures = SecondsBetweenPictures };
        using var game = new LiveGame(driver);
        MemoryCount end;
        try
        {
            GameServices.Start();
            // Set before the handler is added, because the handler measures from it. The login
            // therefore falls into the first minute.
            _start = Time.Real;
            FrameLoop.Add(FramePhase.EndOfFrame, CountEveryMinute);
            game.LogIn(level: 5);
            Play(game, driver);
            // Taken while the services still run and the game is back in town, so it compares with
            // the rows that Play collects.
            end = MemoryCount.Take();
        }
        finally
        {
            // Also runs when a step above throws. The exception then skips the comparison, which
            // needs a full list of minutes.
            FrameLoop.Remove(FramePhase.EndOfFrame, CountEveryMinute);
            GameServices.Stop();
        }

        PrintComparison(end);
        Console.WriteLine($"Logged errors: {errors.Take().Length}.");
    }

    private static void VisitEveryScreen(Driver driver)
    {
        foreach (string[] taps in Visits)
        {
            // The filter is lazy, so it looks at the screen just before each tap. If the drop list
            // is already open, the visit of PlayerCard and UICityBtnScene taps only the second.
            foreach (string target in taps.Where(target => target != PlayerCard || !driver.IsShown("UIHallMain/DropList")))
            {
                driver.Tap(target);
                driver.Pass(SecondsBetweenPictures);
            }

            // One step back per visit, however many taps it had. The wait makes sure that the next
            // visit starts from the hall.
            driver.Back();
            driver.WaitFor("UIHallMain/PlayButton");
        }
    }

    private static void PlayAMatch(LiveGame game, Driver driver)
    {
        driver.Tap("UIHallMain/PlayButton");
        driver.WaitUntil(() => BattleRunState.IsInstanceActive, seconds: 120);
        new HandPlayer(driver) { WatchingFrameSeconds = 1.0 / 30 }.PlayToTheFinishScreen();
        driver.WaitFor("UIBattlePlayerFinish/Leave");
        driver.Tap("UIBattlePlayerFinish/Leave");
        driver.WaitUntil(() => HallMainState.IsInstanceActive);
        game.ClosePopups();
        driver.WaitFor("UIHallMain/PlayButton");
    }

    private void Play(LiveGame game, Driver driver)
    {
        Console.WriteLine($"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}. In the town, after a visit to every screen:");
        List<string[]> rows = [["matches", "minute", .. MemoryCount.Headings]];
        // The end is tested only after the screens and before a match, so each row is taken in the
        // same place and the last match is finished. The first row has 0 matches.
        for (int matches = 0; ; matches++)
        {
            VisitEveryScreen(driver);
            rows.Add([$"{matches}", $"{_minutes.Count}", .. MemoryCount.Take().Cells]);
            if (_minutes.Count >= Minutes)
            {
                break;
            }

            PlayAMatch(game, driver);
        }

        Table.Print(rows);
    }

    private void CountEveryMinute()
    {
        // With 0 counts the next is due at 60 seconds, with 1 at 120. A frame that passes two
        // marks adds one count, and the following frame adds the other, so the list catches up.
        if (Time.Real - _start >= (_minutes.Count + 1) * TimeSpan.SecondsPerMinute)
        {
            _minutes.Add(MemoryCount.Take());
        }
    }

    private void PrintComparison(MemoryCount end)
    {
        var first = MemoryCount.MostOf(_minutes[..ComparedMinutes]);
        // The last ten counts taken, which can lie beyond minute 60: a match that starts at minute
        // 58 and lasts five more minutes still adds its counts. Both slices need at least ten
        // entries, which Play guarantees by returning only at 60.
        var last = MemoryCount.MostOf(_minutes[^ComparedMinutes..]);
        Console.WriteLine();
        Table.Print(
        [
            ["", .. MemoryCount.Headings],
            [$"most in the first {ComparedMinutes} minutes", .. first.Cells],
            ["at the end", .. end.CellsComparedWith(first)],
            [$"most in the last {ComparedMinutes} minutes", .. last.CellsComparedWith(first)],
        ]);
        Console.WriteLine("The goal is +10% at most for heap and process. Figures and portraits stay cached once they have been seen.");
    }
}
