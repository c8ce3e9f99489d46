using Google.Protobuf;

namespace Vexmoor.Client;

/// <summary>A table file whose only field holds its rows. Each look-up is known by its key's lambda, which must be static.</summary>
public class PbResListHolder<T, TElement> : PbResHolder<T> where T : class, IMessage, new() where TElement : class
{
    private readonly Func<T, IReadOnlyList<TElement>> _rows;

    public PbResListHolder(string resPath, Func<T, IReadOnlyList<TElement>> rows, Action? callback = null) : base(resPath, callback) =>
        _rows = rows;

    /// <summary>In file order.</summary>
    public IReadOnlyList<TElement> Datas => _rows(Data);

    /// <summary>The first row with that key.</summary>
    public TElement? First<TKey>(Func<TElement, TKey> keyOf, TKey key) where TKey : notnull =>
        All(keyOf, key) is [var row, ..] ? row : null;

    /// <summary>The rows with that key, in file order.</summary>
    public IReadOnlyList<TElement> All<TKey>(Func<TElement, TKey> keyOf, TKey key) where TKey : notnull =>
        Index(this, keyOf, static (holder, keyOf) => holder.Datas.GroupBy(keyOf).ToDictionary(rows => rows.Key, rows => rows.ToArray()))
            .GetValueOrDefault(key) ?? [];
}
