namespace Vexmoor.Engine;

public enum RectEdge
{
    Left,
    Right,
    Top,
    Bottom,
}

/// <summary>
/// A transform with a rectangle that hangs on anchors in its parent's rectangle, y up.
/// Size and position are right at all times, also before any layout pass.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100f);

    internal RectTransform()
    {
    }

    /// <summary>In the own space, whose origin is the pivot.</summary>
    public Rect Rect { get; private set; } = new(-50f, -50f, 100f, 100f);

    /// <summary>The rectangle's middle in the scene, wherever the pivot is.</summary>
    public Vector3 Middle => TransformPoint(Rect.Center.WithZ(0));

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>From the point between the anchors that matches the pivot, to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Change(ref _anchoredPosition, value);
    }

    public Vector3 AnchoredPosition3D
    {
        get => new(_anchoredPosition, LocalPosition.Z);
        set
        {
            AnchoredPosition = value.XY;
            base.LocalPosition = LocalPosition with { Z = value.Z };
        }
    }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    /// <summary>The real size; setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get => Rect.Size;
        set => SizeDelta = value - ParentRect.Size * (_anchorMax - _anchorMin);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public override Vector3 LocalPosition
    {
        get => base.LocalPosition;
        set
        {
            _anchoredPosition = value.XY - AnchorPoint(ParentRect);
            base.LocalPosition = value;
        }
    }

    private Rect ParentRect => Parent is RectTransform parent ? parent.Rect : default;

    /// <summary>Sets everything that places the rectangle with one update.</summary>
    public void Place(Vector2 anchorMin, Vector2 anchorMax, Vector2 anchoredPosition, Vector2 sizeDelta)
    {
        _anchorMin = anchorMin;
        _anchorMax = anchorMax;
        _anchoredPosition = anchoredPosition;
        _sizeDelta = sizeDelta;
        FollowParent();
    }

    public void Stretch() => Place(Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);

    /// <summary>Anchors one axis to an edge of the parent, at that distance from it and with that size.</summary>
    public void SetInsetAndSize(RectEdge edge, float inset, float size)
    {
        int axis = edge is RectEdge.Left or RectEdge.Right ? 0 : 1;
        bool isFar = edge is RectEdge.Right or RectEdge.Top;
        _anchorMin[axis] = _anchorMax[axis] = isFar ? 1f : 0f;
        _sizeDelta[axis] = size;
        _anchoredPosition[axis] = isFar ? -inset - size * (1f - _pivot[axis]) : inset + size * _pivot[axis];
        FollowParent();
    }

    internal override Transform CreateCopy() => CopyPlacementTo(new RectTransform
    {
        _anchorMin = _anchorMin,
        _anchorMax = _anchorMax,
        _pivot = _pivot,
        _anchoredPosition = _anchoredPosition,
        _sizeDelta = _sizeDelta,
        Rect = Rect,
    });

    internal override void FollowParent()
    {
        Rect parent = ParentRect;
        base.LocalPosition = new Vector3(AnchorPoint(parent) + _anchoredPosition, LocalPosition.Z);

        Vector2 size = parent.Size * (_anchorMax - _anchorMin) + _sizeDelta;
        var rect = new Rect(-size * _pivot, size);
        if (rect == Rect)
        {
            return;
        }

        Rect = rect;
        for (int i = 0; i < ChildCount; i++)
        {
            GetChild(i).FollowParent();
        }

        SceneObject.Notify(Hook.RectChanged);
    }

    private Vector2 AnchorPoint(Rect parent) => parent.Min + parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);

    private void SetOffsets(Vector2 min, Vector2 max) => Place(_anchorMin, _anchorMax, min + (max - min) * _pivot, max - min);

    private void Change(ref Vector2 stored, Vector2 value)
    {
        if (stored == value)
        {
            return;
        }

        stored = value;
        FollowParent();
    }
}
