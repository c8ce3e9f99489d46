namespace Vexmoor.Core;

/// <summary>A stack that can also be read by position, counted from the bottom. Callers test the count before they take.</summary>
public sealed class FastStack<T>(int startCapacity)
{
    public const int DefaultCapacity = 8;

    private readonly FastList<T> _items = new(startCapacity);

    public FastStack() : this(DefaultCapacity)
    {
    }

    public int Count => _items.Count;

    public int Capacity => _items.InnerArray.Length;

    public T this[int index]
    {
        get => _items[index];
        set => _items[index] = value;
    }

    public void Push(T item) => _items.Add(item);

    public T Pop() => _items.PopLast();

    public T Peek() => _items[Count - 1];

    public void EnsureCapacity() => EnsureCapacity(Count + 1);

    public void EnsureCapacity(int min) => _items.EnsureCapacity(min);

    public void Clear() => _items.DeepClear();

    public void FastClear() => _items.Clear();

    public override string ToString() => _items.Describe(nameof(FastStack<>));
}
