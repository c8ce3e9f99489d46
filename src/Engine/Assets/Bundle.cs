using Microsoft.Win32.SafeHandles;

namespace Vexmoor.Engine;

/// <summary>An open file of assets. Each is read when first asked for and then shared. Names are compared without case.</summary>
public sealed class Bundle
{
    private readonly FileStream _file;

    // Taken once: asking the stream for it moves the stream's position, which two workers must not do at the same time.
    private readonly SafeFileHandle _handle;
    private readonly List<BundleEntry> _entries;
    private readonly ILookup<string, BundleEntry> _byName;

    private Bundle(FileStream file)
    {
        _file = file;
        _handle = file.SafeFileHandle;
        _entries = BundleFormat.ReadEntries(file);
        _byName = _entries.ToLookup(entry => entry.Name, StringComparer.OrdinalIgnoreCase);
    }

    public bool IsOpen { get; private set; } = true;

    /// <summary>None, and a line in the log, for a file that is missing or damaged.</summary>
    /// <param name="verify">Reads the whole file, to find damage inside its assets too.</param>
    public static Bundle? Open(string path, bool verify = false)
    {
        FileStream? file = null;
        try
        {
            file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            var bundle = new Bundle(file);
            if (verify)
            {
                BundleFormat.Verify(file);
            }

            return bundle;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or FormatException
            or UnauthorizedAccessException)
        {
            file?.Dispose();
            Log.Error($"The bundle '{path}' cannot be opened. {exception.Message}");
            return null;
        }
    }

    /// <inheritdoc cref="Open"/>
    public static AsyncResult<Bundle> OpenAsync(string path, bool verify = false) => new(() =>
    {
        Bundle? bundle = Open(path, verify);
        return () => bundle;
    });

    /// <summary>In stored order; of all assets, or of those of one class.</summary>
    public IEnumerable<string> Names(Type? type = null) => _entries.Where(entry => Matches(entry, type)).Select(entry => entry.Name);

    public bool Contains(string name, Type? type = null) => Find(name, type) != null;

    public T? Load<T>(string name)
        where T : Asset => (T?)Load(name, typeof(T));

    public Asset? Load(string name, Type? type = null) => Find(name, type) is { } entry ? Load(entry, bytes: null) : null;

    public AsyncResult<Asset> LoadAsync(string name, Type? type = null)
    {
        BundleEntry? entry = Find(name, type);
        return new AsyncResult<Asset>(() =>
        {
            byte[]? bytes = entry is { Loaded: not { IsAlive: true } } ? ReadBytes(entry) : null;
            return () => entry == null ? null : Load(entry, bytes);
        });
    }

    public List<Asset> LoadAll(Type? type = null) =>
        [.. _entries.Where(entry => Matches(entry, type)).Select(entry => Load(entry, bytes: null)).OfType<Asset>()];

    /// <summary>
    /// Without <paramref name="destroyLoaded"/> the assets already read live on, but leave the graphics device until they
    /// are next drawn; those that nobody holds are then garbage.
    /// </summary>
    public void Close(bool destroyLoaded)
    {
        IsOpen = false;
        _file.Dispose();
        foreach (BundleEntry entry in _entries)
        {
            if (destroyLoaded)
            {
                entry.Loaded?.DestroyNow();
            }
            else
            {
                entry.Loaded?.ReleaseDevice();
            }
        }
    }

    /// <summary>
    /// Reads each asset anew when it is next asked for, as it may name others that have changed. Pictures name none, and stay unless
    /// they are among the changes.
    /// </summary>
    internal void Forget(Bundle? changes)
    {
        foreach (BundleEntry entry in _entries)
        {
            if (entry.Loaded is not (null or Texture2D) || (entry.Loaded != null && changes?.Contains(entry.Name, typeof(Texture2D)) == true))
            {
                entry.Loaded.ReleaseDevice();
                entry.Loaded = null;
            }
        }
    }

    private static bool Matches(BundleEntry entry, Type? type) => type == null || type.IsAssignableFrom(entry.Kind?.Type);

    private BundleEntry? Find(string name, Type? type)
    {
        if (!IsOpen || _byName[name] is not IList<BundleEntry> named)
        {
            return null;
        }

        for (int i = 0; i < named.Count; i++)
        {
            if (Matches(named[i], type))
            {
                return named[i];
            }
        }
        return null;
    }

    private byte[]? ReadBytes(BundleEntry entry)
    {
        try
        {
            byte[] bytes = new byte[entry.Length];
            return RandomAccess.Read(_handle, bytes, entry.Offset) == bytes.Length ? bytes : null;
        }
        catch (ObjectDisposedException)
        {
            // The main thread closed the bundle while a worker was reading from it.
            return null;
        }
    }

    private Asset? Load(BundleEntry entry, byte[]? bytes)
    {
        if (!IsOpen || entry.Loaded is { IsAlive: true })
        {
            return entry.Loaded.IfAlive();
        }

        try
        {
            AssetKind kind = entry.Kind ?? throw new InvalidDataException("Its kind is unknown.");
            using var reader = new BinaryReader(new MemoryStream(bytes ?? ReadBytes(entry) ?? throw new EndOfStreamException()));
            entry.Loaded = kind.Read(reader);
            entry.Loaded.Name = entry.Name;
            return entry.Loaded;
        }
        catch (Exception exception)
        {
            Log.Error($"The asset '{entry.Name}' in '{_file.Name}' cannot be read. {exception.Message}");
            return null;
        }
    }
}
