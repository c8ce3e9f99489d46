using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

/// <summary>The base addresses of the content servers.</summary>
public static class CdnConfig
{
    /// <summary>The host's list.</summary>
    public static IReadOnlyList<string> DefaultCdns => AppUtil.GetCdnUrls();

    /// <summary>Where resources and pictures lie, as the resource check says. Null restores the host's list.</summary>
    [AllowNull]
    public static IReadOnlyList<string> ResCdns { get => field ?? DefaultCdns; set; }

    /// <summary>Where the records of past matches lie, as the version check says. Null restores the host's list.</summary>
    [AllowNull]
    public static IReadOnlyList<string> ZoneCdns { get => field ?? DefaultCdns; set; }

    public static string MasterCdn(IReadOnlyList<string>? cdns) => cdns is [var first, ..] ? first : "";

    public static string SlaveCdn(IReadOnlyList<string>? cdns) => cdns is [.., var last] ? last : "";

    /// <summary>Counts round the list; empty without a list or for a negative index.</summary>
    public static string GetCdnRepeat(IReadOnlyList<string>? cdns, int idx) =>
        cdns is { Count: > 0 } && idx >= 0 ? cdns[idx % cdns.Count] : "";
}
