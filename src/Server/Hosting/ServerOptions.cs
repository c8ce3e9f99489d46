using System.Net;

namespace Vexmoor.Server;

/// <param name="Folder">Holds the server's file, log, lock, invitation and public files.</param>
/// <param name="ContentFolder">The built content.</param>
public sealed record ServerOptions(string Folder, string ContentFolder)
{
    public const int UsualPort = 3060;

    private const int OtherPorts = 8;

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>Whether friends on the network are let in.</summary>
    public bool IsShared => Address.Equals(IPAddress.Any);

    /// <summary>
    /// For content; battle, chat and hall take the three after it. 0 takes any free ones. Null takes the <see cref="UsualPort"/>;
    /// a private server, whose ports nobody must know, goes on to others when that is taken.
    /// </summary>
    public int? FirstPort { get; init; }

    /// <summary>One port for each <see cref="LineKind"/>, in place of <see cref="FirstPort"/>.</summary>
    public IReadOnlyList<int>? Ports { get; init; }

    /// <summary>To be tried in this order.</summary>
    internal IEnumerable<int> FirstPorts => FirstPort is { } chosen ? [chosen]
        : IsShared ? [UsualPort]
        : [.. Enumerable.Range(0, OtherPorts).Select(i => UsualPort + (i * Enum.GetValues<LineKind>().Length)), 0];

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Off, whoever moves <see cref="Time"/> calls <see cref="ServerHost.Update"/>.</summary>
    public bool UpdatesItself { get; init; } = true;

    /// <summary>Whether published updates are offered.</summary>
    public bool HasUpdates { get; init; } = true;

    /// <summary>Whether the players have the last release, if this content folder's checkout has kept one, and not that content.</summary>
    public bool IsForRelease { get; init; }

    /// <summary>Null reads them from the content folder.</summary>
    public Tables? Tables { get; init; }

    /// <summary>Whether a commit waits for the disk.</summary>
    public bool IsDurable { get; init; } = true;

    /// <summary>Whether the start rehearses a login, so that the first player does not wait for the compiler.</summary>
    public bool WarmsUp { get; init; }

    /// <summary>Takes the lines for the operator: the console and the log.</summary>
    public Action<string> Say { get; init; } = _ => { };

    /// <summary>The source of all draws that are no secret: prizes, bots, seats.</summary>
    public Random Random { get; init; } = new();

    /// <summary>A folder "content" with built tables, beside the program or beside one of the folders above it.</summary>
    public static string FindContentFolder()
    {
        for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            string content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(Path.Combine(content, TableFile.Folder)))
            {
                return content;
            }
        }

        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
