namespace Vexmoor.Client;

/// <summary>Player ids in an order, each once, and quick to ask for.</summary>
internal sealed class IdList
{
    private readonly List<string> _ordered = [];
    private readonly HashSet<string> _set = [];

    public IReadOnlyList<string> Ids => _ordered;

    public int Count => _ordered.Count;

    public bool Contains(string? id) => id != null && _set.Contains(id);

    /// <summary>False when the id is there already.</summary>
    public bool Add(string id)
    {
        bool isNew = _set.Add(id);
        if (isNew)
        {
            _ordered.Add(id);
        }

        return isNew;
    }

    public void PutFirst(string id)
    {
        Remove(id);
        _set.Add(id);
        _ordered.Insert(0, id);
    }

    /// <summary>False when the id is not there.</summary>
    public bool Remove(string id) => _set.Remove(id) && _ordered.Remove(id);

    public void Clear()
    {
        _set.Clear();
        _ordered.Clear();
    }
}
