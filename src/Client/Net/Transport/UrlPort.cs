using System.Globalization;

namespace Vexmoor.Client;

/// <summary>A server's host and port, written "host:port".</summary>
public readonly record struct UrlPort(string Url, int Port)
{
    /// <summary>Splits at the last colon, so the host may be an IPv6 address. A text without a host gives <see cref="Empty"/>.</summary>
    public UrlPort(string? urlPort) : this("", 0)
    {
        if (urlPort?.LastIndexOf(':') is > 0 and int colon)
        {
            Url = urlPort[..colon];
            Port = int.TryParse(urlPort.AsSpan(colon + 1), CultureInfo.InvariantCulture, out int port) ? port : 0;
        }
    }

    public static UrlPort Empty { get; } = new("", 0);

    public bool IsValid => !string.IsNullOrEmpty(Url) && Port != 0;

    public static implicit operator UrlPort(string? urlPort) => new(urlPort);

    public override string ToString() => $"{Url}:{Port}";
}
