/*
 * Walks a segment through a square grid and hands out one cell per GetNext call. Init works out
 * the end column and the range of rows; GetNext then moves to the exit row of a column before it
 * steps to the next column. With size 10, (5, 5) to (25, 15) gives cells (0, 0), (1, 0), (1, 1)
 * and (2, 1).
 */
namespace Vexmoor.Core;

/// <summary>Lists the square cells that a segment crosses, column by column. Divisions cut toward zero, so -0.5 lies in cell 0.</summary>
public sealed class Rasterizer
{
    private Vector2d _start;
    private Vector2d _delta;
    private long _gridSize;
    private IntVec2 _cell;
    private int _endColumn;
    private int _minRow;
    private int _maxRow;
    private int _exitRow;
    private bool _finished = true;

    /// <summary>A pooled walk; the caller ends it with <see cref="Recycle"/>.</summary>
    public static Rasterizer Alloc(Vector2d start, Vector2d end, long gridSize)
    {
        Rasterizer rasterizer = ObjectPool<Rasterizer>.DefaultAlloc();
        rasterizer.Init(start, end, gridSize);
        return rasterizer;
    }

    public void Init(Vector2d start, Vector2d end, long gridSize)
    {
        _start = start;
        _delta = end - start;
        _gridSize = gridSize;
        _finished = false;
        _cell = new IntVec2(Index(start.x), Index(start.y));
        _endColumn = Index(end.x);
        int endRow = Index(end.y);
        _minRow = Math.Min(_cell.y, endRow);
        _maxRow = Math.Max(_cell.y, endRow);
        // A segment within one column leaves at the end's own row; GetExitRow divides by _delta.x,
        // which may be 0 here.
        _exitRow = _cell.x == _endColumn ? endRow : GetExitRow();
    }

    public bool GetNext(out int x, out int y)
    {
        if (_finished)
        {
            (x, y) = (0, 0);
            return false;
        }

        (x, y) = _cell;
        if (y != _exitRow)
        {
            _cell.y += _delta.y < 0 ? -1 : 1;
        }
        else if (x == _endColumn)
        {
            _finished = true;
        }
        else
        {
            _cell.x += _delta.x < 0 ? -1 : 1;
            _exitRow = GetExitRow();
        }

        return true;
    }

    public void Recycle() => this.RecycleToObjectPool();

    private int Index(long coordinate) => (int)FixedMath.Div(coordinate, _gridSize);

    private int GetExitRow()
    {
        long exitSide = _gridSize * (_delta.x >= 0 ? _cell.x + 1 : _cell.x);
        // The line is followed to the column's side even if the segment ends before it, so the
        // clamp keeps the row between those of the two ends.
        return Math.Clamp(Index(_start.y + FixedMath.Div((exitSide - _start.x) * _delta.y, _delta.x)), _minRow, _maxRow);
    }
}
