namespace Vexmoor.Server;

/// <summary>
/// The updates that the operator has published for this server's version of the game, and the one in use. They stay from one
/// <see cref="GameServer"/> to the next, which takes another into use.
/// </summary>
public sealed class PublishedUpdates
{
    public static readonly string GameVersion = typeof(PublishedUpdates).Assembly.GetName().Version!.ToString(3);

    internal static readonly string PathInPublic = Path.Combine("VerRes", GameVersion, "android");

    private readonly ServerOptions _options;
    private readonly string _folder;
    private readonly UpdateCopies _copies;
    private readonly HashSet<string> _told = [];

    public PublishedUpdates(ServerOptions options)
    {
        _options = options;
        _folder = Path.Combine(options.Folder, PublicFiles.FolderName, PathInPublic);
        _copies = new UpdateCopies(options.Folder);
        ReleaseFolder = FindRelease();
        FindNewest();

        // Whoever starts the server knows of this one.
        _told.Add($"{Release?.Source}");
    }

    /// <summary>
    /// What players got with the game. A server for friends who have a release takes that, whatever has become of the checkout since.
    /// </summary>
    public string ReleaseFolder { get; private set; }

    /// <summary>The one that games get. Any thread may read it.</summary>
    public UpdateCopy? InUse => _options.HasUpdates ? _copies.Used : null;

    /// <summary>What <see cref="FindNewest"/> has found.</summary>
    public UpdateCopy? Newest { get; private set; }

    /// <summary>There may be a newer one that cannot be read or copied, say to a full disk. That can pass.</summary>
    public bool IsHeldUp { get; private set; }

    /// <summary>The last one, if this server is for players of a release.</summary>
    private KeptRelease? Release => _options.IsForRelease
        ? KeptRelease.Read(Path.Combine(_options.ContentFolder, KeptRelease.BesideContent))
        : null;

    private IEnumerable<UpdateFolder> NewestFirst
    {
        get
        {
            try
            {
                return (_options.HasUpdates ? Directory.GetDirectories(_folder) : [])
                    .Select(folder => new UpdateFolder(folder))
                    .Where(update => update.Number > 1)
                    .OrderByDescending(update => update.Number);
            }
            catch (DirectoryNotFoundException)
            {
                return [];
            }
        }
    }

    /// <summary>A text for each update, which changes with its files. Each step looks at the hundreds of files of one update.</summary>
    public IEnumerable<string> DescribeState()
    {
        try
        {
            return NewestFirst.Select(update => update.DescribeState()).OfType<string>();
        }
        catch (Exception error) when (IsFault(error))
        {
            return [error.Message];
        }
    }

    /// <summary>
    /// False when the last release has other code than this program, which would refuse its players. A running server then leaves
    /// everything as it is, and says once that this release takes a new start.
    /// </summary>
    public bool CanFollowRelease()
    {
        if (Release is not { HasThisSource: false } release)
        {
            return true;
        }

        TellOnce(release.Source, "The last ./build release has other code than this server, which goes on with what it has. "
            + "Start the server anew for the players of that release.");
        return false;
    }

    /// <summary>
    /// Copies the newest one without a fault, if that is not done yet. A newer one is named to the operator, with its fault; if it was
    /// whole before, the copy of that time counts. This takes a while, so a running server does it beside its loop.
    /// </summary>
    public void FindNewest()
    {
        IsHeldUp = false;
        try
        {
            ReleaseFolder = FindRelease();
            Newest = NewestFirst.Select(CopyOf).FirstOrDefault(copy => copy != null);
        }
        catch (Exception error) when (IsFault(error))
        {
            Newest = FindCopy(_ => true);
            TellDelay("Newer updates are", "", error);
        }

        _copies.DeleteUnused(Newest);
    }

    /// <summary>From now on games get the newest one.</summary>
    public void UseNewest()
    {
        if (_options.HasUpdates && Newest != InUse)
        {
            _copies.Use(Newest);
        }
    }

    /// <summary>The tables of an update that a game has told of; null when it is gone, or was damaged or corrected since.</summary>
    public Tables? TablesOf(string toldVersion)
    {
        try
        {
            return NewestFirst.FirstOrDefault(update => update.HasList && update.ToldVersion == toldVersion) is { } told ? ReadTables(told) : null;
        }
        catch (Exception error) when (IsFault(error))
        {
            return null;
        }
    }

    /// <summary>A packaged file as the players of that update have it; null when it is missing.</summary>
    public byte[]? Read(UpdateFolder? update, string path)
    {
        string released = Path.Combine(ReleaseFolder, path);
        return update?.Read(path) ?? (File.Exists(released) ? File.ReadAllBytes(released) : null);
    }

    /// <exception cref="StartException">A table is missing or damaged.</exception>
    public Tables ReadTables(UpdateFolder? update) => new(_options.ContentFolder, path => Read(update, path));

    private static bool IsFault(Exception error) => error is IOException or UnauthorizedAccessException or StartException;

    private string FindRelease() => Release is { HasThisSource: true } release ? release.Folder : _options.ContentFolder;

    /// <summary>Null when the next one counts.</summary>
    private UpdateCopy? CopyOf(UpdateFolder update) => update.DescribeState() is not { } state ? null
        : FindCopy(copy => copy.State == state) ?? TryCopy(update, state) ?? FindCopy(copy => copy.Update.Version == update.Version);

    // There may be another release by now, whose players would miss something.
    private UpdateCopy? FindCopy(Predicate<UpdateCopy> fits) =>
        Array.Find([Newest, InUse], copy => copy != null && fits(copy) && FindFault(copy.Update) == null);

    private UpdateCopy? TryCopy(UpdateFolder update, string state)
    {
        try
        {
            UpdateCopy copy = _copies.Make(update, state);
            if (FindFault(copy.Update) is not { } fault)
            {
                return copy;
            }

            TellOnce(state + fault, $"Update {update.Version} is not taken up: {fault}. "
                + $"Delete it if no release needs it, or make it again: ./build update {update.Version}");
        }
        catch (Exception error) when (IsFault(error))
        {
            TellDelay($"Update {update.Version} is", state, error);
        }

        _copies.DeleteUnused(Newest);
        return null;
    }

    private void TellDelay(string what, string state, Exception error)
    {
        IsHeldUp = true;

        // The message may name a folder that each try makes anew.
        TellOnce(state + error.HResult,
            $"{what} not taken up yet: {error.Message.TrimEnd('.')}. Mend that: the server tries again every minute.");
    }

    private void TellOnce(string reason, string text)
    {
        if (_told.Add(reason))
        {
            _options.Say(text);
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
        catch (StartException)
        {
            return "one of its tables is damaged";
        }
        catch (Exception error) when (IsFault(error))
        {
            return error.Message.TrimEnd('.');
        }
    }
}
