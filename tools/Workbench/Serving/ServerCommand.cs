/*
 * Runs the game server on its own from the command line. Run turns the arguments into
 * ServerOptions, creates the ServerProcess, prints which players it serves and then stays in the
 * server's own Run until that returns. A start that fails is reported as a usage error with the
 * same message.
 */
using System.Net;

namespace Vexmoor.Workbench;

public sealed class ServerCommand : ICommand
{
    public string Name => "server";

    public string Summary => "Runs the server alone, with a console for its clock, notices and mails. ./play then uses it.";

    public IReadOnlyList<Option> Options =>
    [
        new("share", "Listen on all addresses, for friends on a network that you trust."),
        new("port", $"The first of its four ports; 0 takes any free ones. Default: {ServerOptions.UsualPort}, or a free one when it is private.", "n"),
        new("checkout", "Serve players of this checkout's content. Default: those of the last ./build release, if there is one."),
        new("folder", "Where its accounts lie. Default: Server in the first player's folder, where ./play looks.", "path"),
    ];

    public int Run(Arguments arguments)
    {
        string folder = Path.GetFullPath(arguments.Text("folder") ?? Path.Combine(Folders.Persistent, ServerFolder.Name));
        // Without the port option FirstPort is null, which is distinct from a given 0. The upper
        // limit is 65535 less the value of LineKind.Hall, which leaves room for the ports counted
        // up from the first.
        var options = new ServerOptions(folder, Assets.ContentFolder)
        {
            IsForRelease = !arguments.Has("checkout"),
            Address = arguments.Has("share") ? IPAddress.Any : IPAddress.Loopback,
            FirstPort = arguments.Has("port") ? arguments.Number("port", 0, max: ushort.MaxValue - (int)LineKind.Hall) : null,
        };
        try
        {
            using var server = new ServerProcess(options, isForGames: false);
            // Looked up after the server has been created, so a failed start prints no such line.
            // Without a kept release, or with --checkout, nothing is said.
            if (options.IsForRelease && KeptRelease.Read(Path.Combine(options.ContentFolder, KeptRelease.BesideContent)) is { } release)
            {
                Console.WriteLine(release.HasThisSource
                    ? "It is for players of the last ./build release. For those of this checkout, start it with --checkout."
                    : "The code that computes matches has changed since the last ./build release, so its players are refused.");
            }

            server.Run();
            return 0;
        }
        catch (StartException failure)
        {
            throw new UsageException(failure.Message);
        }
    }
}
