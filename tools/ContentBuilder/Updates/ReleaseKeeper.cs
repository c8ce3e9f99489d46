namespace Vexmoor.ContentBuilder;

/// <summary>Keeps what updates and servers must know of a release.</summary>
internal static class ReleaseKeeper
{
    /// <summary>The one table of the server's own that must fit what players have: it follows from the battle records.</summary>
    public static readonly string PieceTable = TableFile.OfServer(nameof(ChessInfo))!.Path;

    /// <param name="commit">As <see cref="KeptRelease.Commit"/>.</param>
    public static void Keep(string contentFolder, string folder, string commit, TextWriter report)
    {
        var content = new ContentParts(contentFolder);
        IEnumerable<string> parts = content.All;
        if (KeptRelease.Read(folder) is { } last && last.Version == Application.Version && ContentSource.AreSame(last.Parts, parts))
        {
            // Players may still have that one, and the next update is for them too.
            parts = parts.Intersect(last.Parts);
            if (content.All.Except(content.OnlyInReleases).Except(last.Parts).Any())
            {
                report.WriteLine("Players of an earlier release have other content. Bring them this one: ./build update 2.0, or the next number.\n"
                    + "Until then, an update that is already published gives its own content to the players of this release too.");
            }
        }

        string fresh = folder + ".new";
        Utility.DeleteFolder(fresh);
        if (!Utility.SafeCopyFolder(Path.Combine(contentFolder, "Config"), Path.Combine(fresh, "Config")))
        {
            throw new IOException($"{contentFolder} cannot be copied to {fresh}.");
        }

        foreach (string file in new[] { ResUtility.FilesName, PieceTable })
        {
            SafeFile.Write(Path.Combine(fresh, file), File.ReadAllBytes(Path.Combine(contentFolder, file)));
        }

        new KeptRelease(fresh, Application.Version, commit, MatchSource.Digest, parts.ToHashSet()).Write();
        Utility.DeleteFolder(folder);
        Directory.Move(fresh, folder);
    }
}
