/*
 * Turns the command line into a seed and two numbers of steps, hands them to Walk.Take, and
 * reports what the finished walk holds. Walk collects its failures instead of throwing them, so
 * the report comes after the whole walk, with one script file for each failure. The exit code
 * depends only on whether there were failures.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Plays the real game at random, and reports what breaks.</summary>
public sealed class RoamCommand : ICommand
{
    private const int LastSeed = 1_000_000;
    private const int LinesShown = 8;

    public string Name => "roam";

    public string Summary => "Presses whatever can be pressed in the real game, until something breaks.";

    public IReadOnlyList<Option> Options =>
    [
        new("seed", "The same seed takes the same steps.", "7"),
        new("steps", "Half of them for each account.", "5000"),
        new("account", "Only the new or only the rich one.", "new|rich"),
        new("out", "The folder for the scripts.", "artifacts/roam"),
        new("keep", "Also write the script of the whole walk."),
    ];

    /// <summary>
    /// The grep pattern in this text relies on how the lines printed by Run and Write begin, and
    /// the three seconds are a constant of Walk. A change there has to be made here too.
    /// </summary>
    public string Details =>
        """
        The walk begins at a player's very first start against a fresh server, and changes to a rich account halfway. It taps, holds,
        drags and scrolls, with a liking for what it has not tried; it types nonsense, goes back, resizes, changes the language, moves
        the server's clock, cuts and delays the connection, restarts game and server, and gets mail and visits. Nothing is drawn.

        It fails, with exit code 1, on
          a logged error, of the game or the server
          a fault of the screen check that is still there after three seconds
          a page that says something else when it is closed and opened again
          a lock that stays
          a place with no way back to the town
          a bag that differs from the server's
        For each failure it writes a script and prints the './dev drive' that repeats it. At the end it lists the windows reached.

        Many seeds, three at a time:  seq 100 | xargs -P 3 -I @ ./dev roam --seed @ | grep -E '^(Seed|FAILED|  To repeat)'
        """;

    public int Run(Arguments arguments)
    {
        int seed = arguments.Number("seed", 7, max: LastSeed);
        // At least 2, so that each account gets a step when they are halved. An odd number leaves
        // the extra step to the rich one: 5 becomes 2 and 3.
        int steps = arguments.Number("steps", 5000, min: 2);
        int stepsAsNew = arguments.Text("account") switch
        {
            null => steps / 2,
            "new" => steps,
            "rich" => 0,
            var other => throw new UsageException($"--account is new or rich, not '{other}'."),
        };
        // Names the files of this seed: with seed 7 the failures go to seed-7-1.txt, seed-7-2.txt
        // and so on, and the whole walk to seed-7.txt. Another run with the same seed and folder
        // overwrites them.
        string stem = Path.Combine(arguments.Text("out") ?? Path.Combine("artifacts", "roam"), $"seed-{seed}");

        var watch = Stopwatch.StartNew();
        // One of the two numbers is 0 when a single account was asked for, and Walk leaves that
        // part out.
        var walk = Walk.Take(seed, stepsAsNew, steps - stepsAsNew);
        PrintWindows("Reached", walk.Windows);
        PrintWindows("Not reached", [.. Sight.WindowTypes.Select(type => type.Name).Except(walk.Windows)]);
        foreach ((int index, Failure failure) in walk.Failures.Index())
        {
            Console.WriteLine($"FAILED at step {failure.Step}: {failure.Text}");
            // Only the end of the script is shown, which is where the failure came up. The file
            // gets all of it, since the steps before are needed to repeat it.
            Console.WriteLine(string.Join('\n', failure.Script.TakeLast(LinesShown).Select(line => $"    {line}")));
            Write($"{stem}-{index + 1}.txt", failure.Script);
        }

        if (arguments.Has("keep"))
        {
            Write($"{stem}.txt", walk.Script);
        }

        Console.WriteLine($"Seed {seed}. Steps: {walk.Steps}. Seconds: {watch.Elapsed.TotalSeconds:0}. Windows: {walk.Windows.Count}. "
            + $"Failures: {walk.Failures.Count}.");
        return walk.Failures is [] ? 0 : 1;
    }

    private static void PrintWindows(string heading, HashSet<string> names) =>
        Console.WriteLine($"{heading} ({names.Count}): {string.Join(' ', names.Order(StringComparer.Ordinal))}\n");

    private static void Write(string path, IEnumerable<string> script)
    {
        string command = $"./dev drive --no-graphics {path}";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // The command goes on top as a comment line, so that the file itself tells how to run it.
        File.WriteAllLines(path, script.Prepend($"# {command}"));
        Console.WriteLine($"  To repeat it: {command}");
    }
}
