namespace Vexmoor.Core;

/// <summary>The free and the goal cells of a board, and how far a jump goes on it. A blocked border keeps every jump inside.</summary>
internal sealed class JumpBoard
{
    public const int NoJump = -1;

    private readonly bool[] _passable;
    private readonly bool[] _goal;
    private readonly int _stride;

    public JumpBoard(int width, int height)
    {
        (Width, Height) = (width, height);
        _stride = width + 2;
        _passable = new bool[_stride * (height + 2)];
        _goal = new bool[_passable.Length];
        for (int y = 0; y < height; y++)
        {
            _passable.AsSpan(IndexOf(0, y), width).Fill(true);
        }
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>A diagonal jump may pass between two blocked cells if it lands on a goal.</summary>
    public bool SqueezesOntoGoals { get; init; }

    public bool IsPassable(int x, int y) => _passable[IndexOf(x, y)];

    public void SetPassable(int x, int y, bool passable) => _passable[IndexOf(x, y)] = passable;

    public bool IsGoal(int x, int y) => _goal[IndexOf(x, y)];

    public void SetGoal(int x, int y) => _goal[IndexOf(x, y)] = true;

    public void ClearGoals() => Array.Clear(_goal);

    /// <summary>The number of cells to the next one at which a path may end or turn, or <see cref="NoJump"/>.</summary>
    public int Jump(int x, int y, int dx, int dy) => (dx, dy) switch
    {
        (_, 0) => JumpStraight(IndexOf(x, y), dx, _stride),
        (0, _) => JumpStraight(IndexOf(x, y), dy * _stride, 1),
        _ => JumpDiagonal(IndexOf(x, y), dx, dy * _stride),
    };

    private int IndexOf(int x, int y) => (y + 1) * _stride + x + 1;

    // Stops on a goal, or beside a blocked cell; along the board's edge that is every cell.
    private int JumpStraight(int cell, int step, int across)
    {
        for (int length = 1; _passable[cell += step]; length++)
        {
            if (_goal[cell] || !_passable[cell + across] || !_passable[cell - across])
            {
                return length;
            }
        }

        return NoJump;
    }

    private int JumpDiagonal(int cell, int stepX, int stepY)
    {
        for (int length = 1; _passable[cell += stepX + stepY]; length++)
        {
            bool sideX = _passable[cell - stepX];
            bool sideY = _passable[cell - stepY];
            if (sideX != sideY || (_goal[cell] && (sideX || SqueezesOntoGoals)))
            {
                return length;
            }

            if (!sideX)
            {
                return NoJump;
            }

            if (JumpStraight(cell, stepY, 1) > 0 || JumpStraight(cell, stepX, _stride) > 0)
            {
                return length;
            }
        }

        return NoJump;
    }
}
