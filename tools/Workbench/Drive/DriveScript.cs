/*
 * Reads a script and turns each line into one action on the game. Run(TextReader) counts the lines
 * and stops at the first failure; Run(string) splits a line into words, finds the verb, checks the
 * number of operands and calls its action. A line that begins with a player's name goes to that
 * player's game instead. Commands share the driver, the running film, the noted words and the
 * scripted players, so their order in a script matters. A command has no result: it fails by
 * throwing.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Vexmoor.Workbench;

/// <summary>The language of <c>./dev drive</c>: one command a line, its words apart by spaces or in double quotes.</summary>
public sealed partial class DriveScript(Driver driver, TextWriter output, LiveGame? game = null, Companions? companions = null)
{
    /// <summary>
    /// The table is the whole language: Run looks verbs up here and Help prints them. The operands'
    /// text is also the rule for how many words are accepted, so an action may read words[0]
    /// unchecked only where a '&lt;' promises it. Optional words go through Seconds, Count or
    /// ElementAtOrDefault, which cope with their absence.
    /// </summary>
    private static readonly Verb[] Verbs =
    [
        new("list", "[target]", "print what can be touched and read", (script, words) => script.List(words.ElementAtOrDefault(0))),
        new("tap", "<target>", "fails if it is covered, off screen or switched off", (script, words) => script.Driver.Tap(words[0])),
        new("tap-anyway", "<target>", "tap where it is, whatever lies there", (script, words) => script.Driver.TapAnyway(words[0])),
        new("double-tap", "<target>", "", (script, words) => script.Driver.DoubleTap(words[0])),
        new("hold", "<target> [seconds]", "", (script, words) => script.Driver.Hold(words[0], Seconds(words, 1, usual: 1))),
        new("drag", "<from> <to>", "", (script, words) => script.Driver.Drag(words[0], words[1])),
        new("press", "<target>", "with move and release: a drag in parts", (script, words) => script.Driver.Press(words[0])),
        new("move", "<target>", "", (script, words) => script.Driver.MoveTo(words[0])),
        new("release", "", "", (script, _) => script.Driver.Release()),
        new("scroll", "<target> <notches>", "negative goes back", (script, words) => script.Driver.Scroll(words[0], Number(words[1]))),
        new("type", "<target> <text>", "replace a field's text", (script, words) => script.Driver.Type(words[0], words[1])),
        new("write", "<text>", @"the same where the keyboard is; knows \n, \u0022", (script, words) => script.Write(words[0])),
        new("key", "<key>", "Enter, Tab, Space, A …", (script, words) => script.Driver.PressKey(KeyNamed(words[0]))),
        new("back", "", "the back key", (script, _) => script.Driver.Back()),
        new("read", "<target>", "print its texts", (script, words) => script.Output.WriteLine(script.Driver.Read(words[0]))),
        new("expect", "<target> <text>", "fails unless its texts contain this", (script, words) => script.Expect(words[0], words[1])),
        new("wait", "<target> [seconds]", "until it is shown", (script, words) => script.Driver.WaitFor(words[0], Seconds(words, 1))),
        new("gone", "<target> [seconds]", "until it is not", (script, words) => script.Driver.WaitUntilGone(words[0], Seconds(words, 1))),
        new("pass", "<seconds>", "let game time pass", (script, words) => script.Driver.Pass(Seconds(words, 0))),
        new("check", "", "fails on what './dev check' would find on this screen", (_, _) => Check()),
        new("note", "", "remember what the screen says", (script, _) => script._noted = new PageWords()),
        new("same", "", "fails if it says something else since 'note', but for clocks", (script, _) => script.ExpectSame()),
        new("unlocked", "", "fails if the screen stays locked", (script, _) => InputLock.WaitUntilFree(script.Driver)),
        new("bag", "", "fails if the bag differs from the server's", (script, _) => BagCheck.WaitUntilEqual(script.Driver, script.Game)),
        new("popups", "", "close those that the town shows by itself", (script, _) => LiveGame.ClosePopups(script.Driver)),
        new("home", "", "find a way back to the town, or fail", (script, _) => new WayHome(script.Driver, script.Game).Walk()),
        new("resize", "<size>", "resize 1024x768", (_, words) => Resize(words[0])),
        new("language", "<code>", "en, zh", (_, words) => Localization.Instance.SetLanguage(ScreenOptions.LanguageOf(words[0]))),
        new("pace", "<pause> <frame>", "seconds after an action, and of a frame", (script, words) => script.SetPace(words)),
        new("seed", "<number>", "for the game's own chance", (_, words) => EngineRandom.Seed((int)Count(words, 0))),
        new("shot", "<file.png>", "draw the screen", (script, words) => script.Shot(words[0])),
        new("film", "<file.png> [ms] [part]", "keep a frame every 17 ms, or so many; part: 300,200,640,360",
            (script, words) => script.StartFilm(words)),
        new("end-film", "", "lay the frames into one picture, with times and commands", (script, _) => script.EndFilm()),
        new("echo", "<word>", "", (script, words) => script.Output.WriteLine(words[0])),
        new("search", "", "ask for a casual match, whatever is open", (script, _) => script.Search()),
        new("health", "<n>", "of everybody in matches to come, in all games of the script",
            (script, words) => script.ShortenMatches((int)Count(words, 0))),
        new("autoplay", "<seconds>", "buy, place and merge, without taps", (script, words) => script.Autoplay(Seconds(words, 0))),
        new("follow", "<tip>", "obey the tutorial up to Lesson_2_Merge", (script, words) => new Pupil(script.Driver).FollowUntil(words[0])),
        new("obey", "", "do what the tutorial's present tip asks", (script, _) => new Pupil(script.Driver).Obey()),
        new("match", "", "print its state and round; at its end the digest", (script, _) => script.PrintMatch()),
        new("server", "<word> [words…]", "a line of the server's console: server help", (script, words) => script.AtServer(words)),
        new("give", "<item> [count]", "to the player: give candy 500", (script, words) => script.Game.Give(words[0], Count(words, 1))),
        new("rich", "", "log in anew as Croesus, who owns plenty", (script, _) => script.BecomeRich()),
        new("days", "<count>", "move the server's date while logged in; 0.5 will do", (script, words) => script.PassDays(words)),
        new("game", "<name> [level]", "a further real game logs in; its lines begin with the name, Bob: tap Back",
            (script, words) => script.Companions.Start(words[0], Count(words, 1))),
        new("freeze", "<name> <seconds>", "that game stands still meanwhile, as on a slow machine",
            (script, words) => script.Companions.Freeze(words[0], Seconds(words, 1))),
        new("kill", "<name>", "that game ends without a word; 'game' brings it back",
            (script, words) => script.Companions.Kill(words[0])),
        new("join", "<name> [level]", "a scripted player logs in", (script, words) => script.Join(words[0], Count(words, 1))),
        new("as", "<name> <id> [json]", "their request: as Bob REQ_WORLD_CHAT {'Content':'Hi'}",
            (script, words) => script.SendAs(words)),
        new("delay", "<seconds>", "the server answers nothing for so long", (script, words) => script.Game.Delay(Seconds(words, 0))),
        new("cut", "<line>", "hall, chat or battle", (_, words) => LiveGame.Cut(LineNamed(words[0]))),
        new("stop-server", "", "as if it crashed", (script, _) => script.Game.Server.Stop()),
        new("start-server", "", "", (script, _) => script.Game.Server.Start()),
        new("restart", "", "close the game and start it again", (script, _) => script.Game.Restart()),
        new("reopen", "", "the same, without waiting for the login", (script, _) => script.Game.Reopen()),
    ];

    /// <summary>
    /// Name and operands are padded to 30 characters, so that the explanations line up. A longer
    /// entry pushes its own explanation to the right, and a verb without one ends without blanks.
    /// </summary>
    public static string Help => string.Join('\n',
    [
        "Commands, one a line; # begins a comment. The first that fails ends the run. That, or a logged error, gives exit code 1.",
        .. Verbs.Select(verb => $"  {verb.Name + " " + verb.Operands,-30}{verb.Help}".TrimEnd()),
        "",
        "Targets:",
        "  UIHallBag/Sell                names of a window and of objects anywhere below it",
        "  \"Sell all\"  Sell*  @Bag_Sell  a shown text, its beginning, or its key; also as a step of a path",
        "  UIHallBag/Cell[2]             the third in reading order",
        "  cell:3,1  piece:3,1  hand:0   places of the watched board; share:0 in a team",
        "  at:667,375                    a pixel, counted as in a picture",
    ]);

    /// <summary>
    /// Taken when the script object is made, so a 'same' without an earlier 'note' compares with
    /// the screen at that moment.
    /// </summary>
    private PageWords _noted = new();

    /// <summary>
    /// Constructor parameters are not members, so the static table could not reach them through its
    /// script argument without this property and the next.
    /// </summary>
    private Driver Driver => driver;

    private TextWriter Output => output;

    /// <summary>False when a line failed.</summary>
    public bool Run(TextReader lines, TextWriter failures)
    {
        // Blank lines and comments count too, so the number in a message is the line's place in
        // the script.
        for (int number = 1; lines.ReadLine() is { } line; number++)
        {
            try
            {
                Run(line);
            }
            catch (Exception failure) when (IsFailure(failure))
            {
                failures.WriteLine($"Line {number}, {line.Trim()}: {failure.Message}");
                return false;
            }
        }

        // Reached only when every line has passed. A forgotten 'end-film' still fails the run,
        // because the picture that the script was to make does not exist.
        if (_film != null)
        {
            failures.WriteLine("The film has no end, so it was not written. Write 'end-film' after what it shows.");
            return false;
        }

        return true;
    }

    /// <summary>Whether a line has failed by itself, and not by a fault of the tool.</summary>
    public static bool IsFailure(Exception error) =>
        error is DriverException or UsageException or ScriptException or IOException or UnauthorizedAccessException;

    /// <summary>
    /// Runs a single line and throws if it fails. A further game calls this directly with the lines
    /// it is sent, and its failure travels back in the report to be thrown again in the first game.
    /// </summary>
    public void Run(string line)
    {
        // Tested before the line is split, so the other game gets its part with quotes and
        // comments untouched and splits it itself. 'Bob: tap Back' sends 'tap Back' to Bob's game.
        if (Named().Match(line) is { Success: true } named)
        {
            Companions.Run(named.Groups["name"].Value, named.Groups["line"].Value);
            return;
        }

        // A word that begins with # ends the line. The test comes before the quotes are removed,
        // so a shown text such as "#1" can still be a target when quoted.
        string[] words =
            [.. Word().Matches(line).TakeWhile(word => word.Value[0] != '#').Select(word => word.Value.Replace("\"", ""))];
        // Nothing is left of a blank line or a mere comment, and that is no failure.
        if (words is not [string name, .. var operands])
        {
            return;
        }

        Verb verb = Array.Find(Verbs, verb => verb.Name == name)
            ?? throw new UsageException(Spelling.Unknown("command", name, Verbs.Select(verb => verb.Name)));
        // Each '<' is a word that must be there, each '[' one that may be: '<target> [seconds]'
        // takes one or two. With '…' there is no upper limit, so 'server' takes one or more.
        int most = verb.Operands.Contains('…') ? int.MaxValue : verb.Operands.Count(mark => mark is '<' or '[');
        if (operands.Length < verb.Operands.Count('<') || operands.Length > most)
        {
            throw new UsageException($"It is written: {name} {verb.Operands}. A text with spaces goes in double quotes.");
        }

        // Game and film are touched only now, after the checks, so a misspelled line changes
        // nothing. There is no game to catch up with in a scene or after --join.
        game?.CatchUp();
        // Noted before the verb runs, so the command stands ahead of the frames it causes. For
        // 'film' itself there is no film yet at this point.
        _film?.Note(line.Trim());
        verb.Run(this, operands);
    }

    /// <summary>
    /// The invariant culture makes 0.5 mean the same whatever the machine's language. Infinity and
    /// NaN can be parsed but are refused, since they would upset every sum of time made from them.
    /// </summary>
    private static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw new UsageException($"'{word}' is no number.");

    /// <summary>
    /// A missing word gives the usual time: 'hold Sell' lasts 1 second, 'hold Sell 2.5' lasts 2.5.
    /// Zero is accepted and a negative number is not.
    /// </summary>
    private static double Seconds(string[] words, int index, double usual = Driver.UsualWaitSeconds) => index >= words.Length ? usual
        : Number(words[index]) is >= 0 and var seconds ? seconds : throw new UsageException("Time only goes forward.");

    /// <summary>
    /// Enum.TryParse would also take a bare number as a key's value, hence the test that the name
    /// begins with a letter.
    /// </summary>
    private static Key KeyNamed(string name) => Enum.TryParse(name, ignoreCase: true, out Key key) && char.IsLetter(name[0])
        ? key
        : throw new UsageException(Spelling.Unknown("key", name, Enum.GetNames<Key>()));

    private static void Check()
    {
        // All faults go into one message, each on its own line, so one run shows the whole list
        // and not just the first.
        if (ScreenCheck.Faults() is [_, ..] faults)
        {
            throw new DriverException(string.Join("\n  ", faults.Prepend("The screen has faults.")));
        }
    }

    private static void Resize(string size)
    {
        (int width, int height) = ScreenOptions.SizeOf(size);
        Screen.Resize(width, height);
    }

    /// <summary>
    /// The colon must directly follow the first word and have a blank after it. That keeps 'tap
    /// cell:3,1' an ordinary command, as its colon is neither after the first word nor before a
    /// blank.
    /// </summary>
    [GeneratedRegex(@"^\s*(?<name>\w+):\s(?<line>.*)$")]
    private static partial Regex Named();

    /// <summary>
    /// A word is a run of quoted stretches and other characters, so UIHallBag/"Sell all" stays one
    /// word though it holds a space. A quote without a partner belongs to no word and merely
    /// separates.
    /// </summary>
    [GeneratedRegex("(\"[^\"]*\"|[^\\s\"])+")]
    private static partial Regex Word();

    private void List(string? within)
    {
        foreach (string line in driver.List(within))
        {
            output.WriteLine(line);
        }
    }

    private void Write(string text)
    {
        try
        {
            driver.Write(Regex.Unescape(text));
        }
        catch (RegexParseException)
        {
            throw new UsageException(@"A backslash begins \n, \t, \\ or \u and four hexadecimal digits.");
        }
    }

    private void SetPace(string[] words)
    {
        // Holds for all later commands of this game. Further games have drivers of their own, so
        // each needs its own line, such as 'Bob: pace 0.5 0.02'.
        driver.SettleSeconds = Seconds(words, 0);
        driver.FrameSeconds = Seconds(words, 1);
    }

    private void Expect(string target, string text)
    {
        // Upper and lower case count. The text is read once, so the message shows exactly what was
        // compared.
        if (driver.Read(target) is var shown && !shown.Contains(text, StringComparison.Ordinal))
        {
            throw new DriverException($"It says \"{shown}\".");
        }
    }

    private void ExpectSame()
    {
        // The noted words stay as they are, so several 'same' lines in a row all compare with the
        // same 'note'.
        if (_noted.DifferenceTo(new PageWords()) is { Length: > 0 } difference)
        {
            throw new DriverException($"The screen says something else.\n  {difference}");
        }
    }

    private static void RequireGraphics()
    {
        // Further games are started with --no-graphics when the first one is, so their 'shot' and
        // 'film' are refused as well.
        if (Application.Mode == DisplayMode.None)
        {
            throw new UsageException("Nothing is drawn with --no-graphics.");
        }
    }

    private void Shot(string path)
    {
        RequireGraphics();
        driver.Shot(ScreenOptions.PicturePath(path));
        output.WriteLine($"Wrote {path}.");
    }

    /// <summary>
    /// Operands has two uses, as help and as the count that Run checks, so its '&lt;', '[' and '…'
    /// must match what the action reads. The action gets the script as an argument because the
    /// table is static.
    /// </summary>
    private sealed record Verb(string Name, string Operands, string Help, Action<DriveScript, string[]> Run);
}
