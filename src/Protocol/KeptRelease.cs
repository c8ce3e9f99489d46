using System.Text;

namespace Vexmoor.Protocol;

/// <summary>
/// What "./build release" keeps of a release: the folder "Config" of its content, and a list of all its parts. Updates are made of what
/// differs from it, and a server takes it for what its players have.
/// </summary>
/// <param name="Version">The game's version.</param>
/// <param name="Commit">The one that has its code; empty for code that was never committed.</param>
/// <param name="Source">The digest of the source that computes its matches.</param>
/// <param name="Parts">One line for each part that every player with this version has, with its digest.</param>
public sealed record KeptRelease(string Folder, string Version, string Commit, string Source, IReadOnlySet<string> Parts)
{
    /// <summary>Where it lies, seen from the built content.</summary>
    public const string BesideContent = "../release/content";

    public const string FileName = "release.txt";

    /// <summary>Whether this program computes matches as the release does.</summary>
    public bool HasThisSource => Source == MatchSource.Digest;

    /// <summary>None when that folder holds no release.</summary>
    public static KeptRelease? Read(string folder)
    {
        string path = Path.Combine(folder, FileName);
        return File.Exists(path) && File.ReadAllLines(path) is [var name, var source, .. var parts]
            && name.Split(' ') is [var version, .. var commit]
            ? new KeptRelease(folder, version, string.Concat(commit), source, parts.ToHashSet())
            : null;
    }

    /// <summary>The last file of a release to be written.</summary>
    public void Write() =>
        SafeFile.Write(Path.Combine(Folder, FileName), Encoding.UTF8.GetBytes(string.Join('\n', [$"{Version} {Commit}", Source, .. Parts])));
}
