namespace Vexmoor.Engine;

/// <summary>The built-in assets: those of all bundles in the content's "Resources" folder, found by name.</summary>
public static class Assets
{
    public const string ResourcesFolder = "Resources";

    /// <summary>Holds what only tools and tests show.</summary>
    public const string SamplesBundle = "samples.bundle";

    /// <summary>Holds what an update has changed or added, see <see cref="UseChanges"/>.</summary>
    public const string ChangesBundle = "changes.bundle";

    private static readonly HashSet<string> Missed = [];
    private static Bundle[]? _bundles;
    private static Bundle? _changes;
    private static (string? Path, DateTime Written) _changesFile;

    /// <summary>Raised when a name may give another asset than before.</summary>
    internal static event Action? Changed;

    /// <summary>The built content: a folder "content" beside the program or beside one of the folders above it.</summary>
    public static string ContentFolder
    {
        get => field ??= FindContentFolder();
        set
        {
            field = value;
            foreach (Bundle bundle in _bundles ?? [])
            {
                bundle.Close(destroyLoaded: false);
            }

            _bundles = null;
            Missed.Clear();
        }
    }

    /// <summary>Whether the bundle of samples is opened with the others. Set it before the first asset is loaded.</summary>
    public static bool UsesSamples { get; set; } = true;

    private static Bundle[] Bundles => _bundles ??= OpenBundles();

    /// <summary>
    /// Reads that bundle before the content's own from now on; null for none. What is shown stays as it is, so do this while little is.
    /// </summary>
    /// <returns>False for a damaged file, which is not used.</returns>
    public static bool UseChanges(string? path)
    {
        (string?, DateTime) file = (path, path == null ? default : File.GetLastWriteTimeUtc(path));
        if (file == _changesFile)
        {
            return true;
        }

        _changes?.Close(destroyLoaded: false);
        _changes = path == null ? null : Bundle.Open(path, verify: true);
        _changesFile = _changes == null ? default : file;
        Array.ForEach(_bundles ?? [], static bundle => bundle.Forget(_changes));
        Missed.Clear();
        Changed?.Invoke();
        return path == null || _changes != null;
    }

    /// <summary>None for a missing asset, whose name is logged the first time.</summary>
    public static T? Load<T>(string name)
        where T : Asset => (T?)Load(name, typeof(T));

    /// <inheritdoc cref="Load{T}"/>
    public static Asset? Load(string name, Type? type = null) => HolderOrLog(name, type)?.Load(name, type);

    public static AsyncResult<Asset> LoadAsync(string name, Type? type = null) =>
        HolderOrLog(name, type)?.LoadAsync(name, type) ?? new AsyncResult<Asset>(() => () => null);

    public static bool Contains(string name, Type? type = null) => Holder(name, type) != null;

    public static IEnumerable<string> Names(Type? type = null) => _changes == null
        ? Bundles.SelectMany(bundle => bundle.Names(type))
        : Bundles.Prepend(_changes).SelectMany(bundle => bundle.Names(type)).Distinct(StringComparer.OrdinalIgnoreCase);

    private static Bundle? Holder(string name, Type? type)
    {
        if (_changes?.Contains(name, type) == true)
        {
            return _changes;
        }

        foreach (Bundle bundle in Bundles)
        {
            if (bundle.Contains(name, type))
            {
                return bundle;
            }
        }
        return null;
    }

    private static Bundle? HolderOrLog(string name, Type? type)
    {
        Bundle? holder = Holder(name, type);
        if (holder == null && Missed.Add(name))
        {
            Log.Error($"There is no {type?.Name ?? "asset"} '{name}'.");
        }

        return holder;
    }

    private static Bundle[] OpenBundles()
    {
        string folder = Path.Combine(ContentFolder, ResourcesFolder);
        string[] files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.bundle") : [];
        return [.. files.Where(file => UsesSamples || Path.GetFileName(file) != SamplesBundle).Order(StringComparer.Ordinal)
            .Select(file => Bundle.Open(file)).OfType<Bundle>()];
    }

    private static string FindContentFolder()
    {
        for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            string content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(Path.Combine(content, ResourcesFolder)))
            {
                return content;
            }
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
