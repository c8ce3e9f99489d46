using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Core;

/// <summary>A hash table of a fixed size, which never allocates after its construction.</summary>
public sealed class FastDictionary<TKey, TValue> where TKey : notnull
{
    public const int MaxItems = 4096;

    private readonly Dictionary<TKey, TValue> _items = new(MaxItems);

    public TValue this[TKey key] =>
        _items.TryGetValue(key, out TValue? value) ? value : throw new IndexOutOfRangeException($"The key {key} is not in the table.");

    /// <summary>False when the key is present or the table is full.</summary>
    public bool Add(TKey key, TValue value) => _items.Count < MaxItems && _items.TryAdd(key, value);

    public bool Remove(TKey key) => _items.Remove(key);

    public bool ContainsKey(TKey key) => _items.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue output) => _items.TryGetValue(key, out output);
}
