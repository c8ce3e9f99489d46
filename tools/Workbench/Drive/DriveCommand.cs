/*
 * Sets up one run of the game, hands it to a DriveScript and turns the outcome into an exit code.
 * The scene, its state, the invitation and the script file are looked up first, so a mistake there
 * ends the run before a session exists. The game then begins in one of four ways: obeying another
 * script's orders, in a gallery scene, logged in as a player, or at its usual start. Logged errors
 * are counted last, after the session is closed.
 */
namespace Vexmoor.Workbench;

/// <summary>Plays the game, or a gallery scene, from a script.</summary>
public sealed class DriveCommand : ICommand
{
    private const int MostErrorsShown = 10;

    public string Name => "drive";

    public string Summary => "Plays the real game off screen against a fresh server, from lines of text: tap, wait, list, shot. Several games too.";

    public string Operands => "[script]";

    public IReadOnlyList<Option> Options =>
    [
        ScreenOptions.Size,
        ScreenOptions.Language,
        new("scene", "Begin in this gallery scene in place of the game's start.", "name"),
        new("state", "Which of that scene's states.", "name"),
        new("logged-in", "Begin after the login, as the player Tester."),
        new("level", "That player's level.", "n"),
        new("join", "Go to this server in place of a fresh one.", "invitation"),
        new(CompanionGame.Switch, "Be a further game of another script, which sends the lines."),
        new("no-graphics", "Cheaper, for a script that takes no shot."),
    ];

    public string Details => DriveScript.Help;

    public int Run(Arguments arguments)
    {
        (int, int) size = ScreenOptions.SizeFrom(arguments) ?? ScreenOptions.UsualSize;
        Exhibit? exhibit = arguments.Text("scene") is { } scene ? Exhibit.Find(scene) : null;
        string? state = exhibit?.FindState(arguments.Text("state"));
        Invitation? joined = null;
        if (arguments.Text("join") is { } text && !Invitation.TryParse(text, out joined))
        {
            throw new UsageException("--join takes the invitation that './dev server' prints.");
        }

        using TextReader lines = arguments.Operands is [string path] ? File.OpenText(path) : Console.In;
        DisplayMode mode = arguments.Has("no-graphics") ? DisplayMode.None : DisplayMode.Offscreen;

        // A scene needs no server and --join brings its own, so a fresh one is asked for when
        // neither is given.
        var session = new DriveSession(mode, size, hasServer: exhibit == null && joined == null, joined);
        bool hasPassed;
        try
        {
            Localization.Instance.SetLanguage(ScreenOptions.LanguageFrom(arguments));
            if (joined != null && arguments.Has(CompanionGame.Switch))
            {
                // Errors need no count on this path, since each report already carries them to the
                // first game, which logs them.
                CompanionGame.Serve(session, joined);
                return 0;
            }

            if (exhibit != null)
            {
                session.Driver.Pass(exhibit.Open(state).SettleSeconds);
            }
            else if (session.Game is { } game && (arguments.Has("logged-in") || arguments.Has("level")))
            {
                // --level is enough by itself to begin logged in. Without a number the level is 1,
                // and the server's own table sets the highest.
                game.LogIn(level: (uint)arguments.Number("level", 1, min: 1, max: (int)game.Server.Tables.Common.LevelMax));
            }
            else
            {
                Boot.StartGame();
            }

            using Companions? companions = session.Game is { } host ? new Companions(session.Driver, host, Console.Out) : null;
            // The companions are disposed of as this block ends, thus before the session whose
            // driver they use.
            hasPassed = new DriveScript(session.Driver, Console.Out, session.Game, companions).Run(lines, Console.Error);
        }
        finally
        {
            exhibit?.Close();
            session.Dispose();
        }

        if (session.Errors.Take() is [_, ..] logged)
        {
            // The number counts repeats and the list does not: one error logged 12 times gives 12
            // and a single line.
            Console.Error.WriteLine($"Errors were logged: {logged.Length}.\n{string.Join('\n', logged.Distinct().Take(MostErrorsShown))}");
            return 1;
        }

        return hasPassed ? 0 : 1;
    }
}
