namespace Vexmoor.Simulation;

/// <summary>Items counted by kind, in order of first appearance, on which compositions are tried and undone.</summary>
internal sealed class EquipmentBag
{
    public const int MaxCallDepth = 40;

    private readonly List<EquipmentCountData> _counts = [];
    private readonly List<EquipmentCountData> _changes = [];

    public int KindCount => _counts.Count;

    /// <summary>The point to which <see cref="RevertTo"/> can go back.</summary>
    public int Mark => _changes.Count;

    public EquipmentCountData this[int index] => _counts[index];

    public void Clear()
    {
        _counts.Clear();
        _changes.Clear();
    }

    public void Add(List<EquipmentData> items)
    {
        for (int i = 0; i < items?.Count; i++)
        {
            Add(items[i], 1);
        }
    }

    public void Add(EquipmentData item, int count)
    {
        _changes.Add(new(item, count));
        Change(item, count);
    }

    public bool Remove(EquipmentData item, int count)
    {
        if (CountOf(item) < count)
        {
            return false;
        }

        Add(item, -count);
        return true;
    }

    public void RevertTo(int mark)
    {
        for (int i = _changes.Count - 1; i >= mark; i--)
        {
            Change(_changes[i].Data, -_changes[i].Count);
            _changes.RemoveAt(i);
        }
    }

    /// <summary>Composes one item whose direct sources are all there.</summary>
    public bool ComposeDirectly(EquipmentData dest)
    {
        int mark = Mark;
        foreach ((EquipmentData source, int count) in dest.SrcEquipemnts)
        {
            if (!Remove(source, count))
            {
                RevertTo(mark);
                return false;
            }
        }

        Add(dest, 1);
        return true;
    }

    /// <summary>Takes that many items apart into their direct sources; with too few, nothing happens.</summary>
    public void DecomposeEquipDirectly(EquipmentData dest, int count)
    {
        if (!Remove(dest, count))
        {
            return;
        }

        foreach (EquipmentCountData source in dest.SrcEquipemnts)
        {
            Add(source.Data, count * source.Count);
        }
    }

    /// <summary>Composes missing sources on the way.</summary>
    public bool Compose(EquipmentData dest, int count = 1, int depth = 0)
    {
        if (depth > MaxCallDepth)
        {
            Log.Error("Error Call Depth: ComposeEquipment");
            return false;
        }

        if (dest.SrcEquipemnts.Count == 0)
        {
            return false;
        }

        int mark = Mark;
        foreach (EquipmentCountData source in dest.SrcEquipemnts)
        {
            int missing = count * source.Count - CountOf(source.Data);
            if (missing > 0 && !Compose(source.Data, missing, depth + 1))
            {
                RevertTo(mark);
                return false;
            }
        }

        // A later source may have used up an earlier one. Every client lets that pass; such recipes are reported when they are loaded.
        foreach (EquipmentCountData source in dest.SrcEquipemnts)
        {
            Remove(source.Data, count * source.Count);
        }

        Add(dest, count);
        return true;
    }

    /// <summary>Replaces the list's content by the bag's, the most valuable first.</summary>
    public void CopyTo(List<EquipmentData> items)
    {
        items.Clear();
        foreach ((EquipmentData item, int count) in _counts)
        {
            for (int i = 0; i < count; i++)
            {
                items.Add(item);
            }
        }

        EquipmentData.SortBestFirst(items);
    }

    private int CountOf(EquipmentData item) => IndexOf(item) is >= 0 and var index ? _counts[index].Count : 0;

    private void Change(EquipmentData item, int count)
    {
        int index = IndexOf(item);
        if (index < 0)
        {
            _counts.Add(new(item, count));
        }
        else
        {
            _counts[index] = new(item, _counts[index].Count + count);
        }
    }

    private int IndexOf(EquipmentData item)
    {
        int index = _counts.Count - 1;
        while (index >= 0 && _counts[index].Data != item)
        {
            index--;
        }

        return index;
    }
}
