/*
 * Moves the object from point _lastIndex to point _index, with _progress as the share covered, and
 * lets BeginNextStretch choose the next pair when that reaches 1. A stretch takes 1 / MoveSpeed
 * seconds whatever its length, so long segments are crossed faster. OnEnable starts the run over.
 * With MoveSpeed at zero or below, the object rests on the first segment.
 */
namespace Vexmoor.Client;

/// <summary>Moves its object along the points of a line, round and round or to and fro.</summary>
public sealed class FXLinePathMove : Component, IUpdate
{
    public LineRenderer? LineRender;

    /// <summary>Where it stands between the first two points while it does not move.</summary>
    public float OrginRatio;

    /// <summary>Line segments per second.</summary>
    public float MoveSpeed;

    public bool IsPingPang;

    private int _index;
    private int _lastIndex;
    private int _direction;
    private float _progress;

    public void Update()
    {
        if (LineRender is not { IsAlive: true, PositionCount: > 0 })
        {
            return;
        }

        if (MoveSpeed <= 0)
        {
            Place(0, 1, OrginRatio);
            return;
        }

        _progress += Time.Delta * MoveSpeed;
        Place(_lastIndex, _index, Mathf.Clamp01(_progress));
        if (_progress >= 1)
        {
            BeginNextStretch(LineRender.PositionCount);
        }
    }

    protected override void OnEnable()
    {
        // Both indices start at 0, so the first stretch leads from point 0 to itself: at MoveSpeed
        // 2 the object waits there for half a second.
        _index = 0;
        _lastIndex = 0;
        _direction = 1;
        _progress = 0;
        if (LineRender is { IsAlive: true, PositionCount: > 0 })
        {
            Place(0, 1, OrginRatio);
        }
    }

    private void BeginNextStretch(int count)
    {
        _progress = 0;
        _lastIndex = _index;
        // With three points the targets after 0 are 1, 2, 1, 0 to and fro, with a turn at either
        // end, and 1, 2, 0 in a round.
        _index = IsPingPang ? Math.Clamp(_index + _direction, 0, count - 1) : (_index + 1) % count;
        if (IsPingPang && (_index >= count - 1 || _index < 1))
        {
            _direction = -_direction;
        }

        if (!IsPingPang && _index == 0)
        {
            Transform.Position = Point(0);
        }
    }

    /// <summary>
    /// The upper limit lets a line with a single point, or one that has lost points, still give a
    /// place. The line must not be empty.
    /// </summary>
    private Vector3 Point(int index) => LineRender!.Positions[Math.Min(index, LineRender.PositionCount - 1)];

    private void Place(int from, int to, float share)
    {
        Vector3 way = Point(to) - Point(from);
        Transform.Position = Point(from) + way * share;
        if (way != Vector3.Zero)
        {
            Transform.Rotation = Quaternion.LookRotation(way);
        }
    }
}
