/*
 * Draws a curve through LineRender from one transform to another and computes it anew in each
 * LateUpdate. Open sets the ends and shows the line, Close hides it and forgets them. When an end
 * is no longer alive, the last curve stays as it was until Close or a new Open.
 */
namespace Vexmoor.Client;

/// <summary>A bowed arrow between two objects, which follows them.</summary>
[ResourceConfig("Effect/Prefabs/UI:ui_battle_arrow", true)]
public sealed class FXArrowLine : Component, ILateUpdate
{
    public LineRenderer LineRender = null!;
    public int VertexCount = 16;

    /// <summary>At 10 the bow rises as far as its ends are apart.</summary>
    public float Height = 10;

    public float OffsetHeight = 1;

    private Transform? _startPoint;
    private Transform? _endPoint;

    public void Open(Transform start, Transform end)
    {
        _startPoint = start;
        _endPoint = end;
        LineRender.SceneObject.SetActive(true);
    }

    public void Close()
    {
        LineRender.SceneObject.SetActive(false);
        _startPoint = null;
        _endPoint = null;
        LineRender.PositionCount = 0;
    }

    public void LateUpdate()
    {
        if (_startPoint is not { IsAlive: true } || _endPoint is not { IsAlive: true })
        {
            return;
        }

        Vector3 start = _startPoint.Position + Vector3.UnitY * OffsetHeight, end = _endPoint.Position + Vector3.UnitY * OffsetHeight;
        // The curve rises only half as high as its control point. With Height 10 and level ends 3
        // apart, the control point is 6 up and the curve peaks at 3.
        Vector3 control = (start + end) / 2 + Vector3.UnitY * Vector3.Distance(start, end) * Height / 5;
        LineRender.PositionCount = VertexCount;
        for (int i = 0; i < VertexCount; i++)
        {
            // With 16 vertices t goes from 0 to 1 in steps of 1/15. The lower bound of 1 avoids
            // 0/0 for a single vertex.
            float t = i / Math.Max(1f, VertexCount - 1);
            LineRender.Positions[i] = Vector3.Lerp(Vector3.Lerp(start, control, t), Vector3.Lerp(control, end, t), t);
        }
    }
}
