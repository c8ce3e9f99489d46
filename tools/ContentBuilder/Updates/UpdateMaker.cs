/*
 * Make checks first and writes last: the number, the kept release, the sources and the server's
 * folder must pass before the content is compared with the release's parts. It collects the whole
 * update in memory as named byte arrays, each name ending in the update's number, and hands them
 * to Write, which fills a side folder and renames it. The report follows only when that has
 * succeeded.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>Makes the folder of an update: all files, and of the assets those that the players of the last release don't have.</summary>
internal sealed partial class UpdateMaker(string contentFolder, string releaseFolder, TextWriter report)
{
    /// <param name="number">As in "2.0".</param>
    /// <param name="serverFolder">The update is published when it lies there.</param>
    /// <exception cref="UpdateException">It cannot be made. The message says what to do.</exception>
    public void Make(string number, string serverFolder)
    {
        if (!Number().IsMatch(number))
        {
            throw new UpdateException($"Number updates 2.0, 3.0 and so on, not '{number}': the release itself is 1.0.");
        }

        KeptRelease release = KeptRelease.Read(releaseFolder) ?? throw new UpdateException(
            "An update is made of what has changed since a release, and artifacts/ holds none. "
            + "Make one and hand it out: ./build release\nGames of earlier releases cannot load the updates that follow.");
        var content = new ContentParts(contentFolder);
        if (!ContentSource.AreSame(release.Parts, content.Files))
        {
            throw new UpdateException("The code has changed since the release, so its players' games may not be able to read this content. "
                + "Make a new release and hand it out: ./build release"
                + (release.Commit == "" ? "" : $"\nOr check out the release's commit {release.Commit} in this folder, put the new content "
                    + $"on top, and make the update there: ./build update {number}"));
        }

        if (!Directory.Exists(serverFolder))
        {
            throw new UpdateException($"There is no server's folder {serverFolder}. Start the server once, or name its folder: "
                + $"./build update {number} <folder>");
        }

        // A part's line changes with the part, so what remains is new or changed. A part that was
        // only removed is in neither list and does not count as a change.
        string[] files = [.. content.Files.Except(release.Parts)];
        KeyValuePair<string, BundleItem>[] assets = [.. content.Assets.Where(asset => !release.Parts.Contains(asset.Key))];
        if (files.Length + assets.Length == 0)
        {
            throw new UpdateException("Nothing has changed since the release that an update could bring.");
        }

        string updates = Path.Combine(serverFolder, "Public", ResUtility.CdnResDir, release.Version, ResUtility.osStr);
        string folder = Path.Combine(updates, number);
        List<(string Name, byte[] Bytes)> parts = [];
        void Add(string name, byte[] bytes) => parts.Add(($"{name}.{number}", bytes));

        // A game fetches only what it lacks, and that may be any file: the host's own game has whatever is being worked on there.
        IEnumerable<string> list = content.Files;
        // The piece table is stored with the others but gets no line in the list.
        foreach (string name in list.Select(ContentParts.NameOf).Append(ReleaseKeeper.PieceTable))
        {
            Add(name, FileListStep.Stored(contentFolder, name));
        }

        // The size counts what a player of the last release has to fetch: the changed files, the
        // bundle of changes and the listing, though the folder holds the unchanged files too.
        long size = files.Sum(ContentParts.SizeOf);
        if (assets.Length > 0)
        {
            byte[] changes = BundleFormat.Write([.. assets.Select(asset => asset.Value)]);
            size += changes.Length;
            Add(ABPlatform.ChangesPath, changes);
            list = list.Append(FileListStep.Line(ABPlatform.ChangesPath, changes));
        }

        // The listing is built after the bundle of changes, whose line it must contain; it has no
        // line for itself.
        byte[] listing = Encoding.UTF8.GetBytes(string.Concat(list.Select(line => line + "\n")));
        size += listing.Length;
        Add(ResUtility.FilesName, listing);
        Write(parts, updates, number);

        report.WriteLine($"Update {number} of game {release.Version} brings {size / 1e6:0.0} MB:");
        new UpdateReport(contentFolder, release).Write(files, assets.Select(asset => asset.Value), report);
        string[] left = [.. content.OnlyInReleases.Except(release.Parts).Select(ContentParts.NameOf)];
        if (left.Length > 0)
        {
            report.WriteLine($"Only a new release brings what has changed in {string.Join(", ", left)}.");
        }

        report.WriteLine($"""
            It is published: {folder}
            The server takes up the update with the highest number, as soon as no match runs, and says so.
            If it was started before a release of changed rules, start it anew.
            To take the update back, delete that folder.
            """);
    }

    /// <summary>Nothing half-written stays, as a running server may need the room.</summary>
    private static void Write(List<(string Name, byte[] Bytes)> parts, string updates, string number)
    {
        // Both folders lie in the same parent, so the finished one gets its number by a rename,
        // and is not seen under that number while files are still being written.
        string fresh = Path.Combine(updates, ".new");
        string folder = Path.Combine(updates, number);
        try
        {
            // An attempt that was broken off may have left this folder. It goes before the room is
            // measured, so that its files do not take up what the new ones need.
            Utility.DeleteFolder(fresh);
            Directory.CreateDirectory(updates);
            // The cast makes Sum add as long: as int it would throw once the parts exceed
            // 2,147,483,647 bytes together.
            DiskRoom.Require(updates, parts.Sum(part => (long)part.Bytes.Length));
            parts.ForEach(part => SafeFile.Write(Path.Combine(fresh, part.Name), part.Bytes));
            // Directory.Move refuses a target that exists, so an update with the same number has
            // to go first.
            Utility.DeleteFolder(folder);
            Directory.Move(fresh, folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Utility.DeleteFolder(fresh);
            throw new UpdateException($"The update cannot be published. {error.Message}");
        }
    }

    /// <summary>
    /// Whole numbers from 2 to 999999999 without leading zeros: 2.0 and 10.0 pass, 1.0, 02.0 and
    /// 2.1 do not.
    /// </summary>
    [GeneratedRegex(@"^([2-9]|[1-9]\d{1,8})\.0$")]
    private static partial Regex Number();
}
