/*
 * Plays bot matches in one of three ways: in a window, once without a window to print a digest, or
 * many times without one to count what stays behind. Run first turns the text options into values,
 * then starts the application, boots the client, applies the values and hands over to Watch,
 * PlayToEnd or Repeat. Each way calls GameServices.Stop while the application is still up. The
 * exit code is 0, or 1 when the window's rotation has failed or a repeated match left something
 * behind.
 */
namespace Vexmoor.Workbench;

/// <summary>Opens the window on matches of bots, or plays and leaves them without one to show that nothing stays behind.</summary>
public sealed class WatchCommand : ICommand
{
    public string Name => "watch";

    public string Summary => "Opens a window on a match of bots.";

    public string Details => """
        The keys 1 to 8 choose the board, Space speeds up, F shows the frame rate and H the heap.
        Dragging turns the camera, the wheel zooms, and the right button puts it back.
        """;

    public IReadOnlyList<Option> Options =>
    [
        .. MatchSettings.Options,
        new("teams", "teams of two, on boards side by side"),
        new("round", "join each match at the fight of this round", "<number>"),
        new("start", "take the first seat of an offline, special or team match, in place of a bot", "<kind>"),
        new("quality", "low, middle, high or very-high (as stored, or as fits this machine)", "<level>"),
        new("language", "en or zh (as stored, or as the system speaks)", "<code>"),
        new("headless", "no window: play to the end and print the digest"),
        new("repeat", "with --headless: leave so many matches at odd moments and count what is left", "<count>"),
    ];

    public int Run(Arguments arguments)
    {
        var settings = MatchSettings.From(arguments);
        (int round, int repeat) = (arguments.Number("round", 1, min: 1), arguments.Number("repeat", 0, min: 1));
        // The text options are parsed before anything is started, so a mistyped value ends in a
        // UsageException without a window or a booted client. Null means the option was absent and
        // the present setting stays.
        RenderLevel? level = arguments.Text("quality") is { } name ? ParseLevel(name) : null;
        Action<MatchSettings> start = ParseStart(arguments.Text("start"));
        string? language = arguments.Text("language") is { } code ? ParseLanguage(code) : null;
        // Without a window the run gets a ScratchHome, declared before the application, so that on
        // return the application is disposed first and the home after it.
        bool isHeadless = arguments.Has("headless");
        // A repeat of 0 can only mean that the option was absent, because a given count has a
        // minimum of 1.
        if (repeat > 0 && !isHeadless)
        {
            throw new UsageException("--repeat goes with --headless. In the window the next match follows by itself.");
        }

        using ScratchHome? home = isHeadless ? new ScratchHome() : null;
        using IDisposable application = Application.Start(new ApplicationOptions(isHeadless ? DisplayMode.None : DisplayMode.Window));
        // The steps below need the booted client: TeamMode, for one, is looked up in the loaded
        // battle configuration.
        Boot.Launch();
        if (arguments.Has("teams"))
        {
            settings = settings with { Mode = WatchedMatch.TeamMode };
        }

        if (level != null)
        {
            RenderLevelManager.Instance.Apply(level.Value);
        }

        if (language != null)
        {
            Localization.Instance.CurrentLanguage = language;
        }

        if (repeat > 0)
        {
            // Repeat gets only the settings and the count, so the chosen start and round play no
            // part in it.
            return Repeat(settings, repeat);
        }

        if (!isHeadless)
        {
            return Watch(settings, start, round);
        }

        start(settings);
        PlayToEnd();
        GameServices.Stop();
        return 0;
    }

    private static RenderLevel ParseLevel(string name) => name switch
    {
        "low" => RenderLevel.Low,
        "middle" => RenderLevel.Middle,
        "high" => RenderLevel.High,
        "very-high" => RenderLevel.VeryHigh,
        _ => throw new UsageException($"--quality is low, middle, high or very-high; not '{name}'."),
    };

    private static string ParseLanguage(string code) => code switch
    {
        "en" => "English",
        "zh" => "Chinese",
        _ => throw new UsageException($"--language is en or zh; not '{code}'."),
    };

    /// <summary>
    /// Picks the start without running it. The lambdas read TeamMode only when called, which is
    /// after the boot. Team matches need an even number of players and at least four: 7 becomes 6,
    /// and 3 becomes 2, then 4.
    /// </summary>
    private static Action<MatchSettings> ParseStart(string? kind) => kind switch
    {
        null => WatchedMatch.Start,
        "offline" => Seeded(settings => LocalMatches.StartOffline(settings.Players)),
        "special" => Seeded(settings => LocalMatches.StartSpecial(Math.Max(1, settings.Mode))),
        "team" => Seeded(settings => LocalMatches.StartTeam(Math.Max(4, settings.Players / 2 * 2), WatchedMatch.TeamMode)),
        _ => throw new UsageException($"--start is offline, special or team; not '{kind}'."),
    };

    private static Action<MatchSettings> Seeded(Action<MatchSettings> start) => settings =>
    {
        // The seed has to be in place before the start is called, since these starts are not
        // handed it as an argument.
        BattleCreateInfo.OfflineBattleId = (uint)settings.Seed;
        start(settings);
    };

    private static int Watch(MatchSettings settings, Action<MatchSettings> start, int round)
    {
        // Both the controls and the rotation must exist before Application.Run, which holds this
        // method until the window's loop ends.
        WatchControls.Create();
        var rotation = MatchRotation.Begin(settings, start, round);
        Application.Run();
        GameServices.Stop();
        return rotation.HasFailed ? 1 : 0;
    }

    private static void PlayToEnd()
    {
        // Context throws when no match is running, so it is read only once loading is over. The
        // end is then awaited in steps of 0.05 seconds, which lets the step limit of RunUntil
        // cover 5000 seconds of play.
        WatchedMatch.RunUntil(() => !BattleLoadingState.IsInstanceActive);
        BattleContext match = WatchedMatch.Context;
        WatchedMatch.RunUntil(() => match.Finished, frameSeconds: 0.05);
        Console.WriteLine($"Player {match.PlayerMgr.RankedTeamList[0].PlayerList[0].ID} wins in round {match.CurRound}, "
            + $"frame {match.FrameSynchr.CurrentFrame}. Digest {StateDigest.OfMatch(match):x16}");
    }

    private static int Repeat(MatchSettings settings, int count)
    {
        List<string[]> rows = [["match", "left in", .. Leftovers.Headings, "heap MB"]];
        List<Leftovers> left = [];
        for (int i = 0; i < count; i++)
        {
            // Each match has its own seed: three matches from seed 7 play 7, 8 and 9. The index
            // goes along to PlayAndLeave, which returns the moment of leaving for the table.
            string moment = Leftovers.PlayAndLeave(settings with { Seed = settings.Seed + i }, i);
            left.Add(Leftovers.Count());
            rows.Add([$"{i + 1}", moment, .. left[^1].Cells, $"{GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0}"]);
        }

        Table.Print(rows);
        GameServices.Stop();
        // Clean counts are not enough: they must also equal those of the first match, so that
        // growth from match to match shows up as a failure.
        bool isClean = left.TrueForAll(counts => counts == left[0] && counts.IsClean);
        Console.WriteLine(isClean ? "Nothing was left behind." : "Something was left behind.");
        return isClean ? 0 : 1;
    }
}
