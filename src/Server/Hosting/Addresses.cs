using System.Net;

namespace Vexmoor.Server;

/// <summary>The addresses that the server hands out: always the numeric one that the asker has reached it on.</summary>
public sealed class Addresses
{
    /// <summary>One for each <see cref="LineKind"/>.</summary>
    internal IReadOnlyList<int> Ports { get; set; } = [.. Enum.GetValues<LineKind>().Select(kind => ServerOptions.UsualPort + (int)kind)];

    public IPEndPoint Of(LineKind kind, IPAddress reachedOn) =>
        new(reachedOn.IsIPv4MappedToIPv6 ? reachedOn.MapToIPv4() : reachedOn, Ports[(int)kind]);

    public string Of(LineKind kind, Line asker) => Of(kind, asker.LocalAddress).ToString();

    public string ContentUrl(Line asker) => $"http://{Of(LineKind.Content, asker)}";
}
