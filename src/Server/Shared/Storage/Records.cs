/*
 * Caches each record by owner and class, so all callers in a transaction share and change one
 * instance. Nothing reports a change: Flush finds it by serializing every entry and comparing the
 * text with what was last stored. Flush therefore has to run before the store commits, and Clear
 * drops whatever was not flushed.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vexmoor.Server;

/// <summary>The stored classes that one transaction has read. Those that changed are written back.</summary>
internal sealed class Records(Store store)
{
    // Without Populate, the repeated fields of a message would be dropped.
    private static readonly JsonSerializerOptions Json = new()
    {
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        IgnoreReadOnlyFields = true,
    };

    private readonly Dictionary<(string Owner, Kind Kind), Entry> _entries = [];

    public T Get<T>(string owner) where T : class, new()
    {
        Kind kind = KindOf<T>.Value;
        if (!_entries.TryGetValue((owner, kind), out Entry? entry))
        {
            string? json = store.Read(owner, kind.Name);
            _entries[(owner, kind)] = entry = new Entry(json == null ? new T() : JsonSerializer.Deserialize<T>(json, Json)!, json);
        }

        return (T)entry.Value;
    }

    public void Replace<T>(string owner, T value) where T : class, new()
    {
        // The old row must go first: a value equal to a new T is not written by Flush, and the old
        // row would otherwise come back on the next read.
        Forget<T>(owner);
        _entries[(owner, KindOf<T>.Value)] = new Entry(value, savedJson: null);
    }

    /// <summary>
    /// Asks the store, so an entry that is only cached does not count until Flush has written it.
    /// </summary>
    public bool Has<T>(string owner) where T : class, new() => store.Read(owner, KindOf<T>.Value.Name) != null;

    public void Forget<T>(string owner) where T : class, new()
    {
        store.Delete(owner, KindOf<T>.Value.Name);
        _entries.Remove((owner, KindOf<T>.Value));
    }

    public List<string> OwnersOf<T>() where T : class, new()
    {
        // Brings this transaction's changes into the query; owners whose record still equals a new
        // one have no row and are not listed.
        Flush();
        return store.OwnersOf(KindOf<T>.Value.Name);
    }

    public void Flush()
    {
        foreach (((string owner, Kind kind), Entry entry) in _entries)
        {
            string json = JsonSerializer.Serialize(entry.Value, entry.Value.GetType(), Json);
            // An Account without a row that stays at level 1 matches NewJson and is skipped; one
            // stored at level 2 and set back to 1 differs from its row and is written.
            if (json != (entry.SavedJson ?? kind.NewJson))
            {
                store.Save(owner, kind.Name, json);
                entry.SavedJson = json;
            }
        }
    }

    public void Clear() => _entries.Clear();

    private sealed class Kind(string name, string newJson)
    {
        public string Name => name;

        public string NewJson => newJson;
    }

    private sealed class Entry(object value, string? savedJson)
    {
        public object Value => value;

        public string? SavedJson { get; set; } = savedJson;
    }

    private static class KindOf<T> where T : class, new()
    {
        /// <summary>
        /// Made once per T, so the reference equality of Kind is enough for the dictionary key.
        /// </summary>
        public static readonly Kind Value = new(
            typeof(T).GetCustomAttribute<StoredAttribute>()?.Kind
                ?? throw new InvalidOperationException($"{typeof(T).Name} needs [Stored]."),
            JsonSerializer.Serialize(new T(), Json));
    }
}
