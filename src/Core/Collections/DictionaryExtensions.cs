using System.Runtime.InteropServices;

namespace Vexmoor.Core;

public static class DictionaryExtensions
{
    /// <summary>The key's value; a new one is stored first if there is none.</summary>
    public static TValue GetOrAdd<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, TKey key)
        where TKey : notnull where TValue : class, new() =>
        CollectionsMarshal.GetValueRefOrAddDefault(dictionary, key, out _) ??= new TValue();
}
