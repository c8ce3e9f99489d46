using System.Text;

namespace Vexmoor.Server;

/// <summary>The updates that the operator has published for this server's version of the game, and the copy of the one in use.</summary>
public sealed class PublishedUpdates(ServerOptions options)
{
    public static readonly string GameVersion = typeof(PublishedUpdates).Assembly.GetName().Version!.ToString(3);

    private static readonly string PathInPublic = Path.Combine("VerRes", GameVersion, "android");

    private readonly string _folder = FolderIn(options);
    private readonly HashSet<string> _told = [];

    /// <summary>Holds the copy, so that the operator may change the original at any time.</summary>
    public string CopyFolder { get; } = Directory.CreateDirectory(Path.Combine(options.Folder, "Update")).FullName;

    /// <summary>
    /// What players got with the game. A server for friends who have a release takes that, whatever has become of the checkout since.
    /// </summary>
    public string ReleaseFolder { get; } = (options.IsForRelease || (options.IsShared && Directory.Exists(FolderIn(options))))
        && KeptRelease.Read(Path.Combine(options.ContentFolder, KeptRelease.BesideContent)) is { HasThisSource: true } release
        ? release.Folder
        : options.ContentFolder;

    private string StateFile => Path.Combine(CopyFolder, "state.txt");

    private string CopiedState => File.Exists(StateFile) ? File.ReadAllText(StateFile) : "";

    /// <summary>The one in use.</summary>
    private UpdateFolder? Copy => CopiedState.Split(' ')[0] is { Length: > 0 } version
        ? new UpdateFolder(Path.Combine(CopyFolder, PathInPublic, version))
        : null;

    private IEnumerable<UpdateFolder> NewestFirst => !options.HasUpdates || !Directory.Exists(_folder) ? [] : Directory.GetDirectories(_folder)
        .Select(folder => new UpdateFolder(folder))
        .Where(update => update is { Number: > 1, HasList: true })
        .OrderByDescending(update => update.Number);

    /// <summary>Another text whenever one of them changes.</summary>
    public string DescribeState() => string.Join('\n', NewestFirst.Select(update => update.DescribeState()));

    /// <summary>
    /// The newest one without a fault; null for none. A newer one is named to the operator, with its fault. If it was whole before, the
    /// copy of that time counts.
    /// </summary>
    public UpdateFolder? FindNewest()
    {
        foreach (UpdateFolder update in NewestFirst)
        {
            if (FindFault(update) is not { } fault)
            {
                return update;
            }

            if (_told.Add(update.DescribeState()))
            {
                options.Say($"Update {update.Version} is not offered: {fault}. Delete it, or make it again: ./build update {update.Version}");
            }

            if (Copy is { } copy && copy.Version == update.Version && FindFault(copy) == null)
            {
                return copy;
            }
        }

        return null;
    }

    /// <summary>Whether the copy in use is of that update as it is now; for null, whether there is none.</summary>
    public bool IsInUse(UpdateFolder? update) => update?.Path == Copy?.Path || CopiedState == update?.DescribeState();

    /// <summary>Puts the newest update into use, or none. A copy counts once it is whole.</summary>
    /// <exception cref="StartException">It cannot be copied. What was in use stays so.</exception>
    public UpdateFolder? UseNewest()
    {
        if (Copy is { } old && FindFault(old) != null)
        {
            // There is another release by now, and its players would miss something.
            File.Delete(StateFile);
        }

        if (IsInUse(NewestFirst.FirstOrDefault()) || (FindNewest() is var newest && IsInUse(newest)))
        {
            return Copy;
        }

        // The old copy goes only when the new one is there: the disk may be full.
        string state = newest?.DescribeState() ?? "";
        string fresh = $"{CopyFolder}.new";
        if (newest != null && FindFault(CopyInto(fresh, newest)) != null)
        {
            // It was changed meanwhile, which the next look finds.
            return Copy;
        }

        File.Delete(StateFile);
        Array.ForEach(Directory.GetDirectories(CopyFolder), old => Directory.Delete(old, recursive: true));
        if (newest == null)
        {
            return null;
        }

        string place = Path.Combine(CopyFolder, PathInPublic, newest.Version);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        Directory.Move(Path.Combine(fresh, newest.Version), place);
        Directory.Delete(fresh);
        SafeFile.Write(StateFile, Encoding.UTF8.GetBytes(state));
        return Copy;
    }

    /// <summary>One that a game has told of; null when it is gone, or has been corrected since.</summary>
    public UpdateFolder? Find(string toldVersion) => NewestFirst.FirstOrDefault(update => update.ToldVersion == toldVersion);

    /// <summary>A packaged file as the players of that update have it; null when it is missing.</summary>
    public byte[]? Read(UpdateFolder? update, string path)
    {
        string released = Path.Combine(ReleaseFolder, path);
        return update?.Read(path) ?? (File.Exists(released) ? File.ReadAllBytes(released) : null);
    }

    /// <exception cref="StartException">A table is missing or damaged.</exception>
    public Tables ReadTables(UpdateFolder? update) => new(options.ContentFolder, path => Read(update, path));

    private static string FolderIn(ServerOptions options) => Path.Combine(options.Folder, PublicFiles.FolderName, PathInPublic);

    private static UpdateFolder CopyInto(string folder, UpdateFolder update)
    {
        try
        {
            if (Directory.Exists(folder))
            {
                Directory.Delete(folder, recursive: true);
            }

            return update.CopyTo(Path.Combine(folder, update.Version));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"Update {update.Version} cannot be copied to {folder}: {error.Message} Mend that, or delete the update.");
        }
    }

    private string? FindFault(UpdateFolder update)
    {
        try
        {
            if (update.FindFault(ReleaseFolder) is { } fault)
            {
                return fault;
            }

            ReadTables(update);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or StartException)
        {
            return error.Message.TrimEnd('.');
        }
    }
}
