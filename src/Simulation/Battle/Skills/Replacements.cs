/*
 * Sorts on insertion, so the entry in force is at index 0 and TopOr needs no search. An empty
 * entry on top yields null there, not the fallback.
 */
namespace Vexmoor.Simulation;

/// <summary>Stand-ins for a skill or weapon, highest priority first and the newest first among equals. An entry may be empty.</summary>
internal sealed class Replacements<T> where T : class
{
    private readonly List<(T Item, int Priority)> _entries = [];

    public int Count => _entries.Count;

    public (T Item, int Priority) this[int index] => _entries[index];

    public T TopOr(T fallback) => _entries.Count > 0 ? _entries[0].Item : fallback;

    public void Add(T item, int priority)
    {
        int index = 0;
        // Stops at the first equal priority: a new 5 goes into 7, 5, 3 at index 1, before the old
        // 5.
        while (index < _entries.Count && _entries[index].Priority > priority)
        {
            index++;
        }

        _entries.Insert(index, (item, priority));
    }

    public void Remove(T item, int priority) => _entries.Remove((item, priority));

    public void Exchange(T oldItem, T newItem)
    {
        for (int i = 0; i < _entries.Count; i++)
        {
            if (_entries[i].Item == oldItem)
            {
                _entries[i] = (newItem, _entries[i].Priority);
            }
        }
    }

    public void Clear() => _entries.Clear();
}
