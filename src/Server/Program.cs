/*
 * Turns the command line into ServerOptions, runs a ServerProcess with them until it returns, and
 * ends with an exit code. Parse takes the words from a queue, and an option with a value takes the
 * following word from that same queue. A StartException from either step ends in Main as a message
 * on the error stream and the exit code it carries.
 */
using System.Net;

namespace Vexmoor.Server;

/// <summary>The server as a program of its own.</summary>
internal static class Program
{
    private const string Usage = """
        Runs the Vexmoor server. Type "help" at its console.
          --folder <path>   where its accounts, log and invitation lie; needed
          --content <path>  the built content
          --share           listen on all addresses, for friends on a network that you trust
          --port <number>   the first of four ports; 0 takes any free ones. Default: 3060, or a free one when it is private
          --for-games       no console; end when the games that use it are gone
        """;

    /// <summary>A release's content has none.</summary>
    private const string BuildersNotes = ".steps";

    private static int Main(string[] args)
    {
        // Help is looked for before parsing, so it is shown even beside options that Parse would
        // refuse.
        if (args.Contains("--help"))
        {
            Console.WriteLine(Usage);
            return 0;
        }

        // A server that a game has started has no console, so its log is the only place for the reason of a crash.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Log.Error($"The server has crashed: {crash.ExceptionObject}");
        // Only StartException is caught. Any other exception goes on to the handler above, which
        // must therefore be in place before this point.
        try
        {
            (ServerOptions options, bool isForGames) = Parse(args);
            using var process = new ServerProcess(options, isForGames);
            process.Run();
            return 0;
        }
        catch (StartException failure)
        {
            Console.Error.WriteLine(failure.Message);
            return failure.ExitCode;
        }
    }

    private static (ServerOptions Options, bool IsForGames) Parse(string[] args)
    {
        var options = new ServerOptions(Folder: "", ServerOptions.FindContentFolder());
        bool isForGames = false;
        var words = new Queue<string>(args);
        // Options may come in any order, and a later one replaces an earlier one of its kind:
        // after --port 4000 --port 5000 the first port is 5000.
        while (words.TryDequeue(out string? word))
        {
            isForGames |= word == "--for-games";
            options = word switch
            {
                "--for-games" => options,
                "--share" => options with { Address = IPAddress.Any },
                "--folder" => options with { Folder = Path.GetFullPath(ValueOf(word)) },
                "--content" => options with { ContentFolder = Path.GetFullPath(ValueOf(word)) },
                "--port" => options with { FirstPort = PortOf(ValueOf(word)) },
                _ => throw new StartException($"There is no option {word}. --help lists them."),
            };
        }

        // Whoever works on the content tries what they have changed, not what their friends have.
        bool isForCheckout = isForGames && !options.IsShared && Directory.Exists(Path.Combine(options.ContentFolder, BuildersNotes));
        // This needs the final folder, sharing and --for-games together, so it can only be settled
        // after the loop.
        options = options with { HasUpdates = !isForCheckout };
        return options.Folder == "" ? throw new StartException("Name the server's --folder. --help says more.") : (options, isForGames);

        string ValueOf(string option) =>
            words.TryDequeue(out string? value) && value != "" ? value : throw new StartException($"{option} needs a value.");
    }

    /// <summary>
    /// The sum is an int and cannot wrap round as a ushort would. It keeps the last port of the row
    /// valid too: 65532 still leaves room for the three after it, 65533 does not.
    /// </summary>
    private static int PortOf(string text) => ushort.TryParse(text, out ushort port) && port + (int)LineKind.Hall <= ushort.MaxValue
        ? port
        : throw new StartException($"--port takes a number from 0 to 65532, not '{text}'.");
}
