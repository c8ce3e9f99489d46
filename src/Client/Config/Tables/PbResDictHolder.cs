using Google.Protobuf;

namespace Vexmoor.Client;

/// <summary>A table file whose rows are found by one key. Of several rows with one key, the last holds.</summary>
public sealed class PbResDictHolder<T, TKey, TElement>(
    string resPath, Func<T, IReadOnlyList<TElement>> rows, Func<TElement, TKey> keyOf, Action? callback = null)
    : PbResListHolder<T, TElement>(resPath, rows, callback) where T : class, IMessage, new() where TKey : notnull where TElement : class
{
    public IReadOnlyDictionary<TKey, TElement> Dict =>
        Index(this, keyOf, static (holder, keyOf) => holder.Datas.GroupBy(keyOf).ToDictionary(same => same.Key, same => same.Last()));

    public TElement? GetData(TKey key) => Dict.GetValueOrDefault(key);
}
