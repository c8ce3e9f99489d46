/*
 * Holds one bit for each cell of a square grid, a ulong for each row, so that marking and testing
 * an area are bit operations on the rows it touches. Areas pass through CellsOf, which turns them
 * into a range of rows and a mask of columns; PixelsOf goes the other way and joins marked cells
 * into pixel rectangles.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>Parts of a picture, rounded up to the cells of a coarse grid. Areas are in viewport coordinates.</summary>
/// <param name="side">The cells across and down the picture, 64 at most.</param>
internal sealed class MarkedCells(int side)
{
    private const int MostColumns = 64;

    // A bit for each column.
    private readonly ulong[] _rows = new ulong[side];
    private readonly List<Rect> _rectangles = new(side);

    /// <summary>How much of the picture is marked.</summary>
    public float Share
    {
        get
        {
            int count = 0;
            foreach (ulong row in _rows)
            {
                count += BitOperations.PopCount(row);
            }

            return (float)count / (side * side);
        }
    }

    public void Clear() => _rows.AsSpan().Clear();

    public void Mark(Rect area)
    {
        (Range rows, ulong columns) = CellsOf(area);
        foreach (ref ulong row in _rows.AsSpan(rows))
        {
            row |= columns;
        }
    }

    /// <summary>
    /// Both grids need the same side, as rows and bits are matched by index.
    /// </summary>
    public void Mark(MarkedCells others)
    {
        for (int row = 0; row < side; row++)
        {
            _rows[row] |= others._rows[row];
        }
    }

    public bool Overlap(Rect area)
    {
        (Range rows, ulong columns) = CellsOf(area);
        foreach (ulong row in _rows.AsSpan(rows))
        {
            if ((row & columns) != 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The marked pixels, as few rectangles that don't overlap. They are good until the next call.</summary>
    public ReadOnlySpan<Rect> PixelsOf(RenderTexture picture)
    {
        _rectangles.Clear();
        Span<ulong> left = stackalloc ulong[side];
        _rows.CopyTo(left);
        for (int row = 0; row < side; row++)
        {
            while (left[row] != 0)
            {
                int column = BitOperations.TrailingZeroCount(left[row]);
                // Counts the run of set bits from this column: 0b0110 has column 1 and width 2. A
                // full row of 64 inverts to 0, which counts as 64.
                int width = BitOperations.TrailingZeroCount(~(left[row] >> column));
                ulong columns = Columns(column, width);
                int end = row;
                for (; end < side && (left[end] & columns) == columns; end++)
                {
                    // Taken cells are cleared, so no later rectangle covers them and the while
                    // loop ends.
                    left[end] &= ~columns;
                }

                _rectangles.Add(Rect.FromMinMax(PixelAt(column, row), PixelAt(column + width, end)));
            }
        }

        return CollectionsMarshal.AsSpan(_rectangles);

        // Neighbours round a shared edge alike, which leaves neither gap nor overlap: column 1 of
        // 16 in 100 pixels is 6.25, so 7.
        Vector2 PixelAt(int column, int row) =>
            new(MathF.Ceiling((float)column * picture.Width / side), MathF.Ceiling((float)row * picture.Height / side));
    }

    /// <summary>
    /// The count must be 1 to 64, because a shift by 64 counts as 0 and would set all bits.
    /// </summary>
    private static ulong Columns(int first, int count) => (ulong.MaxValue >> (MostColumns - count)) << first;

    private (Range Rows, ulong Columns) CellsOf(Rect area)
    {
        var min = Vector2.Clamp(area.Min * side, Vector2.Zero, new Vector2(side));
        var max = Vector2.Clamp(area.Max * side, Vector2.Zero, new Vector2(side));
        (int left, int bottom, int right, int top) = ((int)min.X, (int)min.Y, (int)MathF.Ceiling(max.X), (int)MathF.Ceiling(max.Y));
        // An area outside the picture gets no rows and no columns. With 16 cells, 0.1 to 0.2
        // becomes 1.6 to 3.2, so columns 1 to 3.
        return left < right && bottom < top ? (bottom..top, Columns(left, right - left)) : (default, 0);
    }
}
