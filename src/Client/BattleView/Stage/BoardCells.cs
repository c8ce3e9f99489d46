/*
 * Rebuild lays a flat collider over each cell of the watched camp's boards and writes board id and
 * coordinates into it, so that a hit can be traced back. The list only grows; surplus cells are
 * switched off, not destroyed.
 */
namespace Vexmoor.Client;

/// <summary>The touchable cells of the watched camp's boards. They are made once and used again.</summary>
internal sealed class BoardCells(Transform parent)
{
    /// <summary>
    /// AvatarTap tells cells from other selected objects by this prefix.
    /// </summary>
    public const string NamePrefix = "Grid_";

    private readonly Transform _root = new SceneObject("GridRoot", parent).Transform;
    private readonly List<BattleChessGrid> _cells = [];

    public void Rebuild(BattleArea watched)
    {
        int used = 0;
        foreach (BattleArea area in watched.Context.BattleAreaList.Where(area => area.CampId == watched.CampId))
        {
            for (int i = 0; i < area.AreaWidth * area.AreaHeight; i++)
            {
                BattleChessGrid cell = CellAt(used++);
                cell.OwnId = area.Id;
                // Row by row: on a board 8 wide, i = 19 gives X 3 and Y 2, centred at 3.5 and 2.5
                // from the board's root.
                cell.GridX = i % area.AreaWidth;
                cell.GridY = i / area.AreaWidth;
                cell.Transform.LocalPosition = area.Art.ArtRoot.LocalPosition + new Vector3(cell.GridX + 0.5f, 0, cell.GridY + 0.5f);
            }
        }

        for (int i = 0; i < _cells.Count; i++)
        {
            _cells[i].SceneObject.SetActive(i < used);
        }
    }

    /// <summary>
    /// The index may be at most the present count, since a new cell is appended and then read back
    /// at that index.
    /// </summary>
    private BattleChessGrid CellAt(int index)
    {
        if (index < _cells.Count)
        {
            return _cells[index];
        }

        var cell = new SceneObject(NamePrefix + index, _root);
        cell.AddComponent<BoxCollider>().Size = new Vector3(1, 0, 1);
        _cells.Add(cell.AddComponent<BattleChessGrid>());
        return _cells[index];
    }
}
