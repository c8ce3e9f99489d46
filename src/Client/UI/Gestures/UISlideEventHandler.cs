namespace Vexmoor.Client;

/// <summary>The way of a swipe. Each value is its horizontal part plus three times its vertical part.</summary>
public enum Direction
{
    LeftBottom = -4,
    Bottom = -3,
    RightBottom = -2,
    Left = -1,
    None = 0,
    Right = 1,
    LeftTop = 2,
    Top = 3,
    RightTop = 4,
}

/// <summary>Reports a swipe when the drag ends. A stroke that goes back and forth is none.</summary>
public sealed class UISlideEventHandler : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>The share of a stroke that may go the other way.</summary>
    private const float Tolerance = 0.1f;

    /// <summary>In pixels.</summary>
    public float SlideThresh = 20;

    private Vector2 _min;
    private Vector2 _max;

    public Signal<Direction> EventHandler { get; } = new();

    public void OnBeginDrag(PointerEvent pointer) => _min = _max = Vector2.Zero;

    public void OnDrag(PointerEvent pointer)
    {
        Vector2 moved = pointer.Position - pointer.PressPosition;
        (_min, _max) = (Vector2.Min(_min, moved), Vector2.Max(_max, moved));
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        OnDrag(pointer);
        var direction = (Direction)(Way(_min.X, _max.X) + 3 * Way(_min.Y, _max.Y));
        if (direction != Direction.None)
        {
            EventHandler.Raise(direction);
        }
    }

    private int Way(float min, float max) =>
        min < -SlideThresh && max / min > -Tolerance ? -1 : max > SlideThresh && min / max > -Tolerance ? 1 : 0;
}
