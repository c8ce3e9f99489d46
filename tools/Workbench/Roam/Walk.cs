namespace Vexmoor.Workbench;

/// <param name="Script">The lines for <c>./dev drive</c> that lead to it.</param>
public sealed record Failure(int Step, string Text, IReadOnlyList<string> Script);

/// <summary>
/// A random walk through the game. All that it does is a line of a <see cref="DriveScript"/>, and looking changes nothing,
/// so its lines repeat it.
/// </summary>
public sealed class Walk
{
    private const int MostFailures = 10;
    private const int SecondsToComeToRest = 3;
    private const int LongestLockSteps = 12;
    private const int StepsBetweenSecondLooks = 50;

    // Chat and notices cross the screen, and are gone by then.
    private const int SecondsOfPassingLines = 10;

    private readonly List<string> _script = [];
    private readonly HashSet<string> _known = [];
    private readonly LiveGame _game;
    private readonly DriveScript _drive;
    private readonly LoggedErrors _errors;
    private readonly Openings _openings = new();
    private int _lockedSteps;
    private int _lastSecondLook;

    private Walk(Driver driver, LiveGame game, LoggedErrors errors)
    {
        _game = game;
        _errors = errors;
        _drive = new DriveScript(driver, TextWriter.Null, game);
    }

    public int Steps { get; private set; }

    public IReadOnlyList<string> Script => _script;

    public HashSet<string> Windows { get; } = [];

    private bool IsCalm => LiveGame.IsOnline && !BattleState.IsInstanceActive && !_game.IsDelayed && _game.Server.IsRunning;

    public List<Failure> Failures { get; } = [];

    /// <summary>Starts a game and a server. The walk goes on after an error or a fault of the screen; any other failure ends it.</summary>
    public static Walk Take(int seed, int stepsAsNew, int stepsAsRich)
    {
        using var quiet = new LogCapture();
        using var session = new DriveSession(DisplayMode.None, ScreenOptions.UsualSize, hasServer: true);
        LiveGame game = session.Game!;
        var walk = new Walk(session.Driver, game, session.Errors);
        var dice = new Dice(seed);
        try
        {
            Localization.Instance.SetLanguage(GameLanguage.English.Type);
            game.Start();
            walk.Do([$"seed {seed}", Roamer.UsualPace, .. Mishaps.Company]);
            walk.Go(new Roamer(dice, game), stepsAsNew);
            if (stepsAsRich > 0)
            {
                walk.Do(Mishaps.NoUpdate, "rich");
                walk.Go(new Roamer(dice, game), stepsAsRich);
            }
        }
        catch (Exception failure)
        {
            walk.NoteErrors();
            walk.Fail(failure is DriverException ? failure.Message : $"{failure}");
        }

        return walk;
    }

    private void Go(Roamer roamer, int steps)
    {
        if (steps == 0)
        {
            return;
        }

        for (int end = Steps + steps; Steps < end && Failures.Count < MostFailures;)
        {
            Steps++;
            var sight = new Sight();
            Windows.UnionWith(sight.Windows);
            if (_openings.Last(sight) is { } tap && Steps - _lastSecondLook >= StepsBetweenSecondLooks && IsCalm)
            {
                _lastSecondLook = Steps;
                LookAgain(tap, roamer);
                sight = new Sight();
            }

            string[] step = roamer.Next(sight);
            _openings.Note(sight, step);
            Do(step);
            CheckLock();
            CheckBag();
            CheckScreen();
        }

        Do(roamer.GoHome());
        CheckBag();
    }

    private void Do(params IEnumerable<string> lines)
    {
        foreach (string line in lines)
        {
            _script.Add(line);
            _drive.Run(line);
            NoteErrors();
        }
    }

    private void NoteErrors()
    {
        foreach (string error in _errors.Take().Where(_known.Add))
        {
            Fail($"An error was logged. {error}");
        }
    }

    private void CheckLock()
    {
        _lockedSteps = InputLock.IsHeld ? _lockedSteps + 1 : 0;
        if (_lockedSteps > LongestLockSteps)
        {
            Do("unlocked");
        }
    }

    private void CheckBag()
    {
        if (BagCheck.Difference(_game) != "")
        {
            Do("bag");
        }
    }

    // What slides in or counts up is out of place for a moment.
    private void CheckScreen()
    {
        string[] faults = [.. ScreenCheck.Faults().Except(_known)];
        for (int seconds = 0; faults.Length > 0 && seconds < SecondsToComeToRest; seconds++)
        {
            Do("pass 1");
            faults = [.. faults.Intersect(ScreenCheck.Faults())];
        }

        if (faults.Length > 0)
        {
            _known.UnionWith(faults);
            string where = $"{Screen.WindowWidth}x{Screen.WindowHeight}, {Localization.Instance.CurrentLanguageType}";
            Fail(string.Join("\n  ", faults.Prepend($"The screen has faults ({where}).")), "check");
        }
    }

    /// <summary>A page that is closed and opened again must say the same, whatever was done on it and has happened meanwhile.</summary>
    private void LookAgain(string tap, Roamer roamer)
    {
        Do($"pass {SecondsToComeToRest}", "note");
        var asLeft = new PageWords();
        if (!Reopen(tap))
        {
            return;
        }

        // What was chosen on the page is forgotten, and the dolls in the ranking have other ratings every day.
        var asOpened = new PageWords();
        if (!UIRanking.IsVisable && asLeft.DiffersInNumbers(asOpened))
        {
            FailOnce(asLeft.DifferenceTo(asOpened));
        }

        Do(roamer.News(), $"pass {SecondsOfPassingLines}", "note");
        var withNews = new PageWords();
        if (Reopen(tap))
        {
            FailOnce(withNews.DifferenceTo(new PageWords()));
        }
    }

    /// <summary>False where the way there is another one now, or leads elsewhere.</summary>
    private bool Reopen(string tap)
    {
        var page = new Sight();
        Do("back", "pass 1");
        if (!Openings.CanRepeat(tap, new Sight()))
        {
            return false;
        }

        Do(tap, $"pass {SecondsToComeToRest}");
        return new Sight().Windows.ToHashSet().SetEquals(page.Windows);
    }

    private void FailOnce(string difference)
    {
        if (difference != "" && _known.Add(difference))
        {
            Fail($"The page says something else when it is opened again.\n  {difference}", "same");
        }
    }

    private void Fail(string text, params string[] lastLines) => Failures.Add(new Failure(Steps, text, [.. _script, .. lastLines]));
}
