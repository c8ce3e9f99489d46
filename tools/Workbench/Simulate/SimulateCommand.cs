/*
 * Plays bot matches in one of three ways: a single match with its result, a series spread over
 * processes, or the share of one such process. Run checks the options, loads the records and then
 * chooses by --matches and --boards. MatchSeries starts this same command with --boards and reads
 * its standard output, so those lines of JSON are a format that both sides depend on.
 */
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>Plays whole matches of bots without a window.</summary>
public sealed class SimulateCommand : ICommand
{
    public string Name => "simulate";

    public string Summary => "Plays a whole match of bots without a window: result, digest, speed.";

    public IReadOnlyList<Option> Options =>
    [
        .. MatchSettings.Options,
        new("json", "print the result as one JSON object"),
        new("log", "print a report of every round first"),
        new("matches",
            "play many, from the seed upward and one process a core; print tables of pieces, synergies and equipment", "<count>"),
        new("boards", "with --matches: play in this process and print each match's final boards as a line of JSON"),
    ];

    public int Run(Arguments arguments)
    {
        var settings = MatchSettings.From(arguments);
        // The default 0 lies outside the range allowed for the option, so 0 means that --matches
        // was not given.
        int matches = arguments.Number("matches", 0, min: 1, max: 1_000_000);
        // With --matches, --log and --json are refused; without it, --boards is.
        if (matches > 0 ? arguments.Has("log") || arguments.Has("json") : arguments.Has("boards"))
        {
            throw new UsageException("--log and --json are for a single match, --boards is for --matches.");
        }

        // The records must be loaded before the settings are turned into a match, which reads the
        // battle configuration.
        BuiltRecords.Load();
        if (matches == 0)
        {
            return PlayOne(settings, arguments.Has("log"), arguments.Has("json"));
        }

        // This must come before MatchSeries.Play, or a started process would start processes of
        // its own.
        if (arguments.Has("boards"))
        {
            MatchSeries.Work(settings, matches);
            return 0;
        }

        List<MatchOutcome> outcomes = MatchSeries.Play(settings, matches);
        // The index is within range here, because Play has already put the settings through
        // ToCreateInfo.
        BalanceTables.Print(outcomes, BattleConfig.Instance.VexmoorModeCustom[settings.Mode]);
        return outcomes.Exists(outcome => outcome.Fault != null) ? 1 : 0;
    }

    private static int PlayOne(MatchSettings settings, bool log, bool json)
    {
        // With --json the report goes to the error stream, so that standard output holds nothing
        // but the JSON object.
        MatchOutcome outcome = MatchRun.Play(settings,
            log ? context => MatchReport.Print(context, json ? Console.Error : Console.Out) : null);
        if (json)
        {
            // The property names are the keys of the output, so renaming one changes what readers
            // of the JSON get.
            Console.WriteLine(JsonSerializer.Serialize(new
            {
                seed = outcome.Seed,
                rounds = outcome.Rounds,
                frames = outcome.Frames,
                winner = outcome.Winner,
                digest = outcome.Digest,
                seconds = outcome.Seconds,
                timesRealTime = outcome.TimesRealTime,
                bytesPerFrame = outcome.BytesPerFrame,
                places = outcome.Places,
            }));
        }
        else
        {
            Table.Print(
                ["seed", $"{outcome.Seed}"],
                ["length",
                    $"{outcome.Rounds} rounds, {outcome.Frames} frames, {MatchRun.LengthOf(outcome.Frames).TotalMinutes:F1} minutes"],
                ["places", string.Join(", ", outcome.Places)],
                ["digest", outcome.Digest],
                ["speed", $"{outcome.Seconds:F2} s, {outcome.TimesRealTime:F0} times real time, {outcome.BytesPerFrame:F0} bytes a frame"]);
        }

        if (outcome.Fault == null)
        {
            return 0;
        }

        // The fault follows the result on the error stream and turns the exit code to 1.
        Console.Error.WriteLine(outcome.Fault);
        return 1;
    }
}
