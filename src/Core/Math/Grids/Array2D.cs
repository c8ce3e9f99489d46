/*
 * Stores cell (x, y) at index x + y * Width, and the indexer, the copies and the conversions to
 * and from T[,] all rely on that layout. Initialize replaces the array and both sizes together;
 * Resize builds on it to carry cells over, and LocalClone builds on Resize before it overwrites
 * every cell. A reference to InnerArray taken earlier goes stale once the size changes.
 */
namespace Vexmoor.Core;

/// <summary>A grid of values in one flat array, row after row. Callers test a cell with <see cref="IsValid"/> first.</summary>
public sealed class Array2D<T>
{
    public Array2D()
    {
    }

    public Array2D(int width, int height) => Initialize(width, height);

    public int Width { get; private set; }

    public int Height { get; private set; }

    public T[] InnerArray { get; private set; } = [];

    public T this[int x, int y]
    {
        // Only the flat index is checked by the runtime: with Width 4, (4, 0) reads index 4, which
        // is cell (0, 1).
        get => InnerArray[x + y * Width];
        set => InnerArray[x + y * Width] = value;
    }

    public static Array2D<T> Clone(T[,] source)
    {
        var grid = new Array2D<T>();
        grid.LocalClone(source);
        return grid;
    }

    public void Initialize(int width, int height)
    {
        InnerArray = new T[width * height];
        Width = width;
        Height = height;
    }

    /// <summary>
    /// The cast turns a negative coordinate into a huge number, so one comparison tests both
    /// bounds.
    /// </summary>
    public bool IsValid(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height;

    public void LocalClone(T[,] source)
    {
        Resize(source.GetLength(0), source.GetLength(1));
        for (int i = 0; i < InnerArray.Length; i++)
        {
            InnerArray[i] = source[i % Width, i / Width];
        }
    }

    /// <summary>Keeps the cells that both sizes have.</summary>
    public void Resize(int newWidth, int newHeight)
    {
        if (newWidth == Width && newHeight == Height)
        {
            return;
        }

        // The old array and sizes must be held here, because Initialize overwrites all three.
        T[] old = InnerArray;
        int oldWidth = Width;
        int oldHeight = Height;
        Initialize(newWidth, newHeight);
        for (int y = 0; y < Math.Min(oldHeight, Height); y++)
        {
            // Rows start elsewhere once the width changes: from 3x2 to 2x3, row 1 moves from index
            // 3 to index 2, and row 2 keeps default values.
            Array.Copy(old, y * oldWidth, InnerArray, y * Width, Math.Min(oldWidth, Width));
        }
    }

    public void Clear() => Array.Clear(InnerArray);

    public T[,] ToArray()
    {
        var cells = new T[Width, Height];
        for (int i = 0; i < InnerArray.Length; i++)
        {
            cells[i % Width, i / Width] = InnerArray[i];
        }

        return cells;
    }
}
