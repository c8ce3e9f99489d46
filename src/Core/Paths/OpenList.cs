namespace Vexmoor.Core;

/// <summary>The nodes that a search has yet to expand. The cheapest is taken first, and of equal ones the newest.</summary>
internal sealed class OpenList<T> where T : class
{
    // Sorted by falling cost.
    private readonly FastList<(T Node, long Cost)> _entries = [];

    public void EnsureCapacity(int count) => _entries.EnsureCapacity(count);

    public void Clear() => _entries.Clear();

    public void Push(T node, long cost)
    {
        int place = _entries.Count;
        while (place > 0 && _entries[place - 1].Cost < cost)
        {
            place--;
        }

        _entries.Insert(place, (node, cost));
    }

    /// <summary>Does nothing for a node that was taken already.</summary>
    public void Remove(T node)
    {
        for (int i = 0; i < _entries.Count; i++)
        {
            if (_entries[i].Node == node)
            {
                _entries.RemoveAt(i);
                return;
            }
        }
    }

    public T? Take() => _entries.Count > 0 ? _entries.PopLast().Node : null;
}
