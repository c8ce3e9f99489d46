/*
 * Keeps the board's cells and files each enabled collider in all cells under its box, clamped to
 * the border. A collider's Cells records where its nodes lie: RefreshGrid compares it with the new
 * range, and UnfillGrid relies on it to find them again. Nodes move between the cells and one
 * spare chain instead of being made anew. CellWalk steps through a range for filing as well as for
 * searches, and PushOntoBoard measures how far a box sticks out. CreateGrid must run before
 * anything is filed.
 */
namespace Vexmoor.Core;

public sealed partial class CollisionManager
{
    private GridInfo[] _cells = [];
    private GridNode? _spareNodes;
    private int _width;
    private int _height;

    private Vector2d BoardSize => new(_width * GridSize, _height * GridSize);

    /// <summary>The first node of a cell; null for an empty cell and off the board.</summary>
    public GridNode? GetGridNode(int x, int y) => (uint)x < (uint)_width && (uint)y < (uint)_height ? CellAt(x, y).Nodes : null;

    /// <summary>
    /// A position less than one cell below zero still finds cell 0, because the cut goes toward
    /// zero.
    /// </summary>
    public GridNode? GetGridNode(Vector2d pos) => GetGridNode(FixedMath.FixToInt(pos.x), FixedMath.FixToInt(pos.y));

    public void RefreshGrid(SimCollider collider)
    {
        if (collider is { IsEnable: true, Shape: null })
        {
            Log.Error($"Collider {collider.Id} of {collider.UserData} has no shape and is disabled; check the shape kind of its record.");
            collider.IsEnable = false;
        }

        CellRange range = collider.IsEnable ? CellRange.Under(collider.Aabb).ClampTo(_width, _height) : default;
        // An unchanged range leaves the nodes alone, which also keeps the collider's place in the
        // order of each chain.
        if (range == collider.Cells)
        {
            return;
        }

        // Must come before Cells is overwritten, since the old range tells which cells hold the
        // nodes.
        UnfillGrid(collider);
        collider.Cells = range;
        foreach (GridInfo cell in CellsIn(range))
        {
            GridNode node = _spareNodes ?? MakeNodes();
            _spareNodes = node.Next;
            node.Collider = collider;
            cell.Add(node);
        }
    }

    public void UnfillGrid(SimCollider collider)
    {
        foreach (GridInfo cell in CellsIn(collider.Cells))
        {
            cell.Remove(collider).AddToListS(ref _spareNodes);
        }

        collider.Cells = default;
    }

    /// <summary>A box that touches the far edge exactly gets a push of 0, so its owner's transform is written all the same.</summary>
    public void ApplyEdgeCollision(SimCollider collider)
    {
        if (!collider.IsEnable || (collider.TargetCMask & _edgeMask) == 0 || collider.IsStatic)
        {
            return;
        }

        AABB2d box = collider.Aabb;
        if (box.Min.x < 0 || box.Min.y < 0 || box.Max.x >= BoardSize.x || box.Max.y >= BoardSize.y)
        {
            collider.Push(PushOntoBoard(box));
        }
    }

    private Vector2d PushOntoBoard(AABB2d box)
    {
        Vector2d room = BoardSize - box.Max;
        // On a board 10 wide, a box ending at 10.5 has room -0.5 and is pushed by that; with room
        // to spare the push is 0. A box out on both sides follows the low side.
        return new(box.Min.x < 0 ? -box.Min.x : Math.Min(room.x, 0), box.Min.y < 0 ? -box.Min.y : Math.Min(room.y, 0));
    }

    private void CreateGrid(int width, int height)
    {
        (_width, _height) = (width, height);
        _spareNodes = null;
        _cells = new GridInfo[width * height];
        for (int i = 0; i < _cells.Length; i++)
        {
            _cells[i] = new GridInfo();
        }
    }

    /// <summary>A chain with a node for each cell, which is what one wide sensor takes.</summary>
    private GridNode MakeNodes()
    {
        var first = new GridNode();
        for (int i = 1; i < _cells.Length; i++)
        {
            first = new GridNode { Next = first };
        }

        return first;
    }

    /// <summary>
    /// Row by row: at width 10, cell (3, 2) is index 23. Nothing checks x, and x = 10 would read
    /// the next row, so callers cut their ranges first.
    /// </summary>
    private GridInfo CellAt(int x, int y) => _cells[y * _width + x];

    private CellWalk CellsIn(CellRange range) => new(this, range);

    /// <summary>Rows from the bottom, in each the columns from the left.</summary>
    private struct CellWalk(CollisionManager world, CellRange range)
    {
        private int _x = range.MinX - 1;
        /// <summary>
        /// A range without columns starts at its last row and ends at once; otherwise _x could run
        /// past MaxX without meeting it.
        /// </summary>
        private int _y = range.MinX < range.MaxX ? range.MinY : range.MaxY;

        public readonly GridInfo Current => world.CellAt(_x, _y);

        public readonly CellWalk GetEnumerator() => this;

        public bool MoveNext()
        {
            if (++_x == range.MaxX)
            {
                _x = range.MinX;
                _y++;
            }

            return _y < range.MaxY;
        }
    }
}
