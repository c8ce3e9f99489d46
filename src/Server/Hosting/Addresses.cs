using System.Net;

namespace Vexmoor.Server;

/// <summary>The addresses that the server hands out: always the numeric one that the asker has reached it on.</summary>
public sealed class Addresses
{
    private readonly int[] _ports = [.. Enum.GetValues<LineKind>().Select(kind => ServerOptions.UsualPort + (int)kind)];

    public IPEndPoint Of(LineKind kind, IPAddress reachedOn) =>
        new(reachedOn.IsIPv4MappedToIPv6 ? reachedOn.MapToIPv4() : reachedOn, _ports[(int)kind]);

    public string Of(LineKind kind, Line asker) => Of(kind, asker.LocalAddress).ToString();

    public string ContentUrl(Line asker) => $"http://{Of(LineKind.Content, asker)}";

    internal void SetPort(LineKind kind, int port) => _ports[(int)kind] = port;
}
