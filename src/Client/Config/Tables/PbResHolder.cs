using Google.Protobuf;

namespace Vexmoor.Client;

/// <summary>
/// One table file: read at first use, forgotten when the resource files change. A file that cannot be read gives an empty table.
/// What it hands out is shared and must not be changed.
/// </summary>
public class PbResHolder<T> : IDisposable where T : class, IMessage, new()
{
    private readonly string _resPath;
    private readonly Dictionary<Delegate, object> _indexes = new(ReferenceEqualityComparer.Instance);
    private T? _data;

    /// <param name="callback">Runs after each resource update, whether the table was loaded or not.</param>
    public PbResHolder(string resPath, Action? callback = null)
    {
        _resPath = resPath;
        ReloadCallback = callback;
        ResUtility.ResUpdateCallback += OnResBinUpdate;
    }

    public Action? ReloadCallback { get; set; }

    public T Data => _data ??= Read(_resPath);

    /// <summary>Reads a table without holding it.</summary>
    public static T Read(string resPath) => ResUtility.ReadChecked(resPath, bytes => TableFile.Parse<T>(bytes, resPath)) ?? new T();

    public void Reload()
    {
        _indexes.Clear();
        _data = Read(_resPath);
    }

    public void OnResBinUpdate()
    {
        _indexes.Clear();
        _data = null;
        ReloadCallback?.Invoke();
    }

    /// <summary>
    /// An index or order over the table: made at its first use, dropped with the table. It is known by its maker, so that must be a
    /// static lambda.
    /// </summary>
    public TIndex Index<TIndex>(Func<T, TIndex> make) where TIndex : class => Index(Data, make, static (table, make) => make(table));

    public void Dispose() => ResUtility.ResUpdateCallback -= OnResBinUpdate;

    protected TIndex Index<TSource, TName, TIndex>(TSource source, TName name, Func<TSource, TName, TIndex> make)
        where TName : Delegate where TIndex : class
    {
        if (!_indexes.TryGetValue(name, out object? index))
        {
            _indexes[name] = index = make(source, name);
        }

        return (TIndex)index;
    }
}
