using System.Text;

namespace Vexmoor.Protocol;

/// <summary>
/// What a match is computed with: the source of the simulation, and the records that it reads. Every client computes the whole match, so
/// those of one match must all have the same.
/// </summary>
public static class MatchBuild
{
    private const char MarkSign = '-';

    /// <summary>The simulation's records, below the content folder.</summary>
    public static IReadOnlyList<string> Records { get; } = ["Config/global/BattleConfig.bin", "Config/global/BattleMetas.bin"];

    /// <summary>The version that a game tells the server: that of its resources, and the mark of its build, as in "1.0-4f2a9c31".</summary>
    /// <param name="readRecord">Gives a record's file as it was packaged; null for a missing one.</param>
    public static string VersionOf(string resourceVersion, Func<string, byte[]?> readRecord) =>
        $"{resourceVersion}{MarkSign}{Fingerprint.Of([Encoding.ASCII.GetBytes(MatchSource.Digest), .. Records.Select(readRecord)])}";

    /// <summary>An update's version with the mark of its list of files, as in "2.0.1b2c3d4e": it may be corrected under its number.</summary>
    public static string UpdateOf(string version, byte[] list) => $"{version}.{Fingerprint.Of([list])}";

    /// <summary>The version without the mark of the build.</summary>
    public static string ResourcesOf(string version) => version.Split(MarkSign)[0];

    /// <summary>Whether two such versions belong to equal builds.</summary>
    public static bool AreSame(string version, string other) => MarkOf(version) == MarkOf(other);

    /// <summary>The mark alone; empty for a game that tells none.</summary>
    public static string MarkOf(string version) => version.Split(MarkSign) is [_, var mark] ? mark : "";
}
