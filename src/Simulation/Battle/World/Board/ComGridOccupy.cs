/*
 * Ties an entity to its cell from both sides: a handle here and OccupyEntity on the cell, kept in
 * step by Hold. Occupy and WarpTo change cells at once. MoveTo takes the target at the start and
 * turns on frame updates, UpdateFrame carries the entity along, and StopMove gives back the cell
 * it left. Whether frame updates are on is also the record of whether a move is under way.
 */
using static Vexmoor.Simulation.EntityAbnormityType;

namespace Vexmoor.Simulation;

/// <summary>Lets an entity stand on cells and walk or jump between them. During a move it holds both cells and cannot be hit.</summary>
public sealed class ComGridOccupy : ComBase
{
    /// <summary>
    /// MoveTo adds these and StopMove removes the same set, so the two calls must stay paired.
    /// </summary>
    private static ReadOnlySpan<EntityAbnormityType> MoveFlags => [ForbidSelection, IgnoreDamage, PauseAttack];

    /// <summary>Raised with true when a move starts and with false when it ends.</summary>
    public Callbacks<Action<ComGridOccupy, bool>> MoveCallback;

    private PoolObjectHandle<ComGrid> _held;
    private PoolObjectHandle<ComGrid> _left;
    /// <summary>
    /// Upward speed at the start of a jump; 0 for a walk.
    /// </summary>
    private long _jumpSpeed;

    /// <summary>The cell held; during a move, the target. Taking a cell does not ask whether it is free.</summary>
    public ComGrid? OccupyGrid
    {
        get => _held.Value;
        set => Hold(ref _held, value);
    }

    /// <summary>During a move, the cell that was left.</summary>
    public ComGrid? LastOccupyGrid
    {
        get => _left.Value;
        set => Hold(ref _left, value);
    }

    public Vector2d MoveStartPos { get; private set; }

    public Vector2d MoveEndPos => OccupyGrid?.Entity.Trans.Pos ?? MoveStartPos;

    public int MoveStartTimeMs { get; private set; }

    public int MoveDurationMs { get; private set; }

    public bool IsMoving => IsUpdating;

    public bool IsJumping => _jumpSpeed > 0;

    /// <summary>Takes the cell without going there.</summary>
    public void Occupy(ComGrid grid)
    {
        if (grid == OccupyGrid)
        {
            return;
        }

        // Ending the move first gives back the cell it came from; the assignment below then swaps
        // the held cell.
        StopMove();
        OccupyGrid = grid;
    }

    public void WarpTo(int x, int y)
    {
        if (BattleArea.GridMgr.GetGrid(x, y) is not { } grid || grid == OccupyGrid)
        {
            return;
        }

        Occupy(grid);
        Entity.Trans.SetPosition(BattleGridMgr.CenterOf(x, y), TransformType.Warp, Entity);
    }

    /// <summary>False when a move is under way or the cell is taken.</summary>
    public bool MoveTo(ComGrid grid)
    {
        // The pattern also refuses a null grid.
        if (IsUpdating || grid is not { OccupyEntity: null })
        {
            return false;
        }

        BattleConfig config = BattleConfig.Instance;
        MoveStartPos = Entity.Trans.Pos;
        MoveStartTimeMs = BattleArea.CurrentTimeMs;
        Vector2d way = grid.Entity.Trans.Pos - MoveStartPos;
        long distance = way.Magnitude();
        // Distance over speed, in milliseconds: 3 cells at 2 cells a second take 1500, unless the
        // minimum is longer.
        MoveDurationMs = Math.Max(config.MinMoveTimeMs, (int)FixedMath.Div(distance * 1000, config.MoveSpeedX));
        // Half the duration times gravity is the speed that brings the entity down just as the
        // move ends. For 1000 ms and gravity 10 that is 5.
        _jumpSpeed = distance >= config.JumpDistThresh ? MoveDurationMs * config.Gravity / 2000 : 0;

        LastOccupyGrid = null;
        // Written to the fields directly, because the OccupyGrid setter would free the old cell,
        // which must stay taken until the move ends. The target's occupant is therefore set by
        // hand.
        _left = _held;
        _held = grid;
        grid.OccupyEntity = Entity;

        Entity.Trans.SetDirection(way, null);
        Entity.Abnormity.Add(MoveFlags);
        StartFrameUpdate(FrameUpdatePriority.Move);
        MoveCallback.Invoke(this, true);
        return true;
    }

    /// <summary>Ends a move where the entity is.</summary>
    public void StopMove()
    {
        // Makes repeated calls harmless: the flags are removed and the callback raised once for
        // each move.
        if (!IsUpdating)
        {
            return;
        }

        StopFrameUpdate();
        LastOccupyGrid = null;
        Entity.Abnormity.Remove(MoveFlags);
        Entity.Trans.HeightPos = 0;
        MoveCallback.Invoke(this, false);
    }

    public override void UpdateFrame()
    {
        long elapsedMs = BattleArea.CurrentTimeMs - MoveStartTimeMs;
        // If the target cell is gone, the move ends where the entity is. If the time is up, the
        // entity is first set exactly on the target, so that MoveCallback finds it there.
        if (OccupyGrid == null || elapsedMs >= MoveDurationMs)
        {
            if (OccupyGrid != null)
            {
                Entity.Trans.SetPosition(MoveEndPos, TransformType.Move, null);
            }

            StopMove();
            return;
        }

        if (IsJumping)
        {
            long gravity = BattleConfig.Instance.Gravity;
            // Height follows from the speed lost so far. With start speed 5 and gravity 10, the
            // speed after 500 ms is 0 and the height (25 - 0) / 10 / 2 = 1.25; after 1000 ms it is
            // -5 and the height 0.
            long speed = _jumpSpeed - elapsedMs * gravity / 1000;
            Entity.Trans.HeightPos = FixedMath.Div(_jumpSpeed * _jumpSpeed - speed * speed, gravity) / 2;
        }

        // Stays below 1 and never divides by 0, since an elapsed time that reaches the duration
        // has returned above.
        long progress = FixedMath.FixDiv(elapsedMs, MoveDurationMs);
        Entity.Trans.SetPosition(Vector2d.Lerp(MoveStartPos, MoveEndPos, progress), TransformType.Move, null);
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        MoveCallback.Clear();
        MoveStartPos = Entity.Trans.Pos;
        _jumpSpeed = MoveStartTimeMs = MoveDurationMs = 0;
        // Resets the handles without Hold, so no cell's occupant is changed.
        _held = _left = default;
    }

    protected override void OnEnable()
    {
        // Takes the cell under the entity; outside the board it holds none.
        IntVec2 cell = Entity.Trans.GridPos;
        if (BattleArea.GridMgr.GetGrid(cell.x, cell.y) is { } grid)
        {
            OccupyGrid = grid;
        }
    }

    protected override void OnDisable()
    {
        StopMove();
        LastOccupyGrid = null;
        OccupyGrid = null;
    }

    private void Hold(ref PoolObjectHandle<ComGrid> handle, ComGrid grid)
    {
        ComGrid old = handle.Value;
        if (old == grid)
        {
            return;
        }

        // Another entity may have taken the cell meanwhile, since taking does not ask. If B took
        // A's cell, A's leaving must not wipe out B.
        if (old != null && old.OccupyEntity == Entity)
        {
            old.OccupyEntity = null;
        }

        handle = grid;
        grid?.OccupyEntity = Entity;
    }
}
