namespace Vexmoor.Simulation;

/// <summary>Glues the own entity to a leader: it follows position and height, and takes the leader's angle once.</summary>
[RequireCom(typeof(ComTransform))]
public abstract class ComFollower : ComBase
{
    private readonly Action<Vector2d, Vector2d, TransformType, object> _onMove;
    private readonly Action<long> _onHeight;
    private readonly Action<Entity> _onDestroy;
    private PoolObjectHandle<Entity> _leader;
    private Grip _grip;

    protected ComFollower()
    {
        _onMove = OnMove;
        _onHeight = OnHeight;
        _onDestroy = _ => OnLeaderDestroy();
    }

    protected Entity? Leader => _leader.Value;

    protected void Follow(Entity leader, Grip grip)
    {
        _leader = leader;
        _grip = grip;
        Entity.Trans.SetPosition(leader.Trans.Pos + Offset(), TransformType.Warp, null);
        OnHeight(leader.Trans.HeightPos);
        leader.Trans.PosChangeDelg += _onMove;
        leader.Trans.HeightPosChangeDelg += _onHeight;
        leader.DestroyCallback += _onDestroy;
        if (grip.Rotate)
        {
            Entity.Trans.Angle = leader.Trans.Angle + grip.AngleOffset;
        }
    }

    protected void LetGo()
    {
        if (Leader is { } leader)
        {
            leader.DestroyCallback -= _onDestroy;
            if (leader.Trans is { } trans)
            {
                trans.PosChangeDelg -= _onMove;
                trans.HeightPosChangeDelg -= _onHeight;
            }
        }

        _leader = default;
    }

    protected abstract void OnLeaderDestroy();

    private Vector2d Offset() => _grip.Rotate ? _grip.PosOffset.Rotated(Leader.Trans.Angle) : _grip.PosOffset;

    // Two entities that follow each other would never come to rest; the board's nesting limit ends it.
    private void OnMove(Vector2d pos, Vector2d delta, TransformType type, object causer)
    {
        if (Leader == null || !BattleArea.TryEnterNested())
        {
            return;
        }

        Entity.Trans.SetPosition(pos + Offset(), _grip.MoveType ?? type, causer);
        BattleArea.ExitNested();
    }

    private void OnHeight(long height)
    {
        if (Leader == null || !BattleArea.TryEnterNested())
        {
            return;
        }

        Entity.Trans.HeightPos = height + FixedMath.FixMul(Leader.Trans.Height, _grip.Anchor);
        BattleArea.ExitNested();
    }

    /// <summary>How to hold on. Without a move type each move is of the same kind as the leader's.</summary>
    protected readonly record struct Grip(Vector2d PosOffset, bool Rotate, long AngleOffset, long Anchor, TransformType? MoveType);
}
