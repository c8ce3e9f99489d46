namespace Vexmoor.Simulation;

/// <summary>The slots of one kind in a parameter block, for the clips that move values without looking at them.</summary>
public interface IFsSlots
{
    /// <summary>The source is of the same kind, and may be these slots.</summary>
    void Copy(IFsSlots source, int from, int to);

    void Swap(int first, int second);

    /// <summary>Empties the slot if it exists; nothing grows.</summary>
    void Reset(int index);
}

/// <summary>
/// Slots that grow on demand. A slot beyond the length reads as missing, and records can tell missing from zero, so the length
/// follows one rule from the start of every use, whatever memory is left from earlier ones.
/// </summary>
internal sealed class FsSlots<T> : IFsSlots
{
    private const int LeastCapacity = 64;

    private T[] _items = new T[LeastCapacity];
    private int _length;

    public T Get(int index, T fallback = default) => Has(index) ? _items[index] : fallback;

    public bool Has(int index) => (uint)index < (uint)_length;

    public void Set(int index, T value)
    {
        if (index is < 0 or >= FsParam.MaxSlots)
        {
            return;
        }

        if (index >= _length)
        {
            _length = Math.Max(2 * _length, index + 1);
            if (_length > _items.Length)
            {
                Array.Resize(ref _items, _length);
            }
        }

        _items[index] = value;
    }

    public void Clear()
    {
        Array.Clear(_items, 0, _length);
        _length = 0;
    }

    public void Copy(IFsSlots source, int from, int to) => Set(to, ((FsSlots<T>)source).Get(from));

    public void Swap(int first, int second)
    {
        T kept = Get(first);
        Set(first, Get(second));
        Set(second, kept);
    }

    public void Reset(int index)
    {
        if (Has(index))
        {
            _items[index] = default;
        }
    }
}
