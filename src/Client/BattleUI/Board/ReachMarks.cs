namespace Vexmoor.Client;

/// <summary>Marks the cells that a piece would reach with its attack.</summary>
public sealed class ReachMarks
{
    public const string Key = "Effect/Prefabs/UI:ui_battleTip_atkDistance";
    public const int UsualCount = 48;

    private const int BoardSide = 8;

    private readonly List<SceneObject> _marks = [];
    private readonly List<(int X, int Y)> _cells = new(BoardSide * BoardSide);

    /// <summary>Fills the list with the other cells within that fixed-point distance of a cell.</summary>
    public static void FindCells(int fromX, int fromY, long distance, List<(int X, int Y)> cells)
    {
        cells.Clear();
        for (int x = 0; x < BoardSide; x++)
        {
            for (int y = 0; y < BoardSide; y++)
            {
                if ((x != fromX || y != fromY) && distance >= BattleConst.GetGridDist(fromX - x, fromY - y))
                {
                    cells.Add((x, y));
                }
            }
        }
    }

    /// <summary>Without a cell the marks are hidden, and kept for the next.</summary>
    public void Show(BattleChessGrid? from, long distance)
    {
        _cells.Clear();
        if (from != null)
        {
            FindCells(from.GridX, from.GridY, distance, _cells);
        }

        while (_marks.Count < _cells.Count && GameObjectPoolMgr.Alloc(Key, BattleWorld.Instance.Transform) is { } mark)
        {
            _marks.Add(mark);
        }

        for (int i = 0; i < _marks.Count; i++)
        {
            _marks[i].SetActive(i < _cells.Count);
            if (i < _cells.Count)
            {
                var offset = new Vector3(_cells[i].X - from!.GridX, 0, _cells[i].Y - from.GridY);
                _marks[i].Transform.Position = from.Transform.Position + offset;
            }
        }
    }

    public void Clear()
    {
        _marks.ForEach(GameObjectPoolMgr.Recycle);
        _marks.Clear();
    }
}
