namespace Vexmoor.Engine;

/// <summary>
/// Moves a content rectangle inside its parent, the viewport: by dragging, with inertia and elastic edges, by wheel and by bar.
/// </summary>
public class ScrollView : UIComponent, ILateUpdate, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    private const float SpringSeconds = 0.1f;
    private const float WheelSeconds = 0.12f;
    private const float SpeedLeftAfterASecond = 0.135f;
    private const float Stiffness = 0.55f;
    private const float Rest = 0.01f;

    public RectTransform? Content;
    public Scrollbar? Bar;
    public bool Horizontal;
    public bool Vertical = true;

    /// <summary>Whether the content can be pulled past its ends, and springs back.</summary>
    public bool Elastic = true;

    public bool Inertia = true;

    /// <summary>Units for one notch of the wheel: one row.</summary>
    public float WheelStep = 66;

    /// <summary>Over how many units the viewport's mask fades the content at edges behind which there is more.</summary>
    public float EdgeFade = 16;

    /// <summary>How far tags and glows may stand out of the viewport, at edges behind which there is no more content.</summary>
    public float Overhang;

    private Vector2 _gripPoint;
    private Vector2 _gripOffset;
    private Vector2 _dragged;
    private Vector2 _wheelWay;
    private float _wheelTime;
    private (Vector2 Position, Vector2 Slack) _reported;

    /// <summary>Raised after the updates of a frame in which the content has moved or changed its size, whoever did it.</summary>
    public Signal<Vector2> OnValueChanged { get; } = new();

    public bool IsDragging { get; private set; }

    /// <summary>Units a second. Setting it also ends the glide of the wheel.</summary>
    [Runtime]
    public Vector2 Velocity
    {
        get;
        set
        {
            field = value;
            _wheelTime = 0;
        }
    }

    public RectTransform Viewport => Content?.Parent as RectTransform ?? RectTransform;

    /// <summary>(0, 0) shows the content's lower left corner, (1, 1) its upper right. Goes beyond while pulled past an end.</summary>
    [Runtime]
    public Vector2 NormalizedPosition
    {
        get => new(Normalized(0), Normalized(1));
        set => JumpTo(value * Slack);
    }

    /// <summary>By how much the content is larger than the viewport.</summary>
    private Vector2 Slack => Vector2.Max(Vector2.Zero, (Content?.Rect.Size ?? default) - Viewport.Rect.Size);

    /// <summary>
    /// How far the viewport has moved over the content from the lower left. Content that is too small rests by its pivot.
    /// </summary>
    private Vector2 Offset
    {
        get
        {
            if (Content is null)
            {
                return default;
            }

            var missing = Vector2.Max(Vector2.Zero, Viewport.Rect.Size - Content.Rect.Size);
            return Viewport.Rect.Min - (Content.LocalPosition.XY + Content.Rect.Min - missing * Content.Pivot);
        }

        set
        {
            Vector2 move = (Offset - value) * new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
            if (Content is not null && move.LengthSquared() > 1e-8f)
            {
                Content.AnchoredPosition += move;
            }
        }
    }

    /// <summary>Scrolls just far enough for a rectangle inside the content to be seen.</summary>
    public void ScrollIntoView(RectTransform child)
    {
        Rect bounds = child.BoundsIn(Viewport), view = Viewport.Rect;
        JumpTo(Offset + Vector2.Min(bounds.Min - view.Min, Vector2.Max(Vector2.Zero, bounds.Max - view.Max)));
    }

    public bool AcceptsDrag(PointerEvent pointer)
    {
        var moved = Vector2.Abs(pointer.Position - pointer.PressPosition);
        return (moved.X > moved.Y ? Horizontal : Vertical)
            || ((Horizontal || Vertical) && Transform.Parent?.GetComponentInParent<ScrollView>() is null);
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        IsDragging = Viewport.TryScreenToLocal(pointer.Position, out _gripPoint);
        _gripOffset = Offset - Slack * (Content?.Pivot ?? default);
        Velocity = _dragged = default;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || Content is null || !Viewport.TryScreenToLocal(pointer.Position, out Vector2 point))
        {
            return;
        }

        // The drag offset is measured from the pivot, which does not move when rows are added during the drag.
        Vector2 before = Offset;
        Vector2 wanted = _gripOffset + Slack * Content.Pivot - (point - _gripPoint);
        Vector2 inside = Vector2.Clamp(wanted, Vector2.Zero, Slack), past = wanted - inside;
        Offset = Elastic ? inside + past * Stiffness / (Vector2.Abs(past) * Stiffness / Viewport.Rect.Size + Vector2.One) : inside;
        _dragged += before - Offset;
    }

    public virtual void OnEndDrag(PointerEvent pointer) => IsDragging = false;

    public void OnScroll(PointerEvent pointer)
    {
        Vector2 left = _wheelTime > 0 ? _wheelWay : default;
        Vector2 goal = Offset + left + WheelStep * (Vertical ? pointer.Scroll : new Vector2(pointer.Scroll.X - pointer.Scroll.Y, 0));
        if (Motion.IsReduced)
        {
            JumpTo(goal);
            return;
        }

        Velocity = default;
        _wheelWay = Vector2.Clamp(goal, Vector2.Zero, Slack) - Offset;
        _wheelTime = WheelSeconds;
    }

    public virtual void LateUpdate()
    {
        if (Content is not { IsAlive: true })
        {
            return;
        }

        Glide(Time.UnscaledDelta);
        ShowPosition();
        if (Setting.Change(ref _reported, (Content.AnchoredPosition, Slack)))
        {
            OnValueChanged.Raise(NormalizedPosition);
        }
    }

    protected override void OnCreate() =>
        Bar?.OnValueChanged.Add(value => JumpTo(Offset.WithElement(Vertical ? 1 : 0, value * Slack[Vertical ? 1 : 0])));

    protected override void OnDisable() => (IsDragging, Velocity) = (false, default);

    private float Normalized(int axis)
    {
        float offset = Offset[axis], slack = Slack[axis];
        return slack > Rest ? offset / slack : (Content?.Pivot[axis] ?? 0) + offset / MathF.Max(1, Viewport.Rect.Size[axis]);
    }

    private void JumpTo(Vector2 offset)
    {
        Offset = Vector2.Clamp(offset, Vector2.Zero, Slack);
        Velocity = default;
    }

    private void Glide(float seconds)
    {
        if (seconds <= 0)
        {
            return;
        }

        if (IsDragging)
        {
            Velocity = Inertia ? Vector2.Lerp(Velocity, _dragged / seconds, Mathf.Clamp01(seconds * 20)) : default;
            _dragged = default;
            return;
        }

        if (_wheelTime > 0)
        {
            Vector2 step = _wheelWay * Mathf.SlowingStep(ref _wheelTime, seconds);
            Offset += step;
            _wheelWay -= step;
            return;
        }

        Vector2 offset = Offset, inside = Vector2.Clamp(offset, Vector2.Zero, Slack), velocity = Velocity;
        for (int axis = 0; axis < 2; axis++)
        {
            float speed = -velocity[axis], past = MathF.Abs(offset[axis] - inside[axis]);
            if (past > Rest)
            {
                offset[axis] = past < 0.25f
                    ? inside[axis]
                    : Mathf.SmoothDamp(offset[axis], inside[axis], ref speed, SpringSeconds, seconds);
                speed = past < 0.25f ? 0 : speed;
            }
            else
            {
                speed = Inertia && MathF.Abs(speed) > 4 ? speed * MathF.Pow(SpeedLeftAfterASecond, seconds) : 0;
                offset[axis] += speed * seconds;
            }

            velocity[axis] = -speed;
        }

        Offset = Elastic ? offset : Vector2.Clamp(offset, Vector2.Zero, Slack);
        Velocity = velocity;
    }

    private void ShowPosition()
    {
        Vector2 offset = Offset, slack = Slack;
        if (Layout.Find<Mask>(Viewport) is { } mask)
        {
            var most = new Vector2(Horizontal ? EdgeFade : 0, Vertical ? EdgeFade : 0);
            Vector2 before = Vector2.Clamp(offset, Vector2.Zero, most), after = Vector2.Clamp(slack - offset, Vector2.Zero, most);
            mask.Fade = new Edges(before.X, after.X, after.Y, before.Y);
            if (Overhang > 0)
            {
                before = Vector2.Min(Vector2.Zero, before - new Vector2(Overhang));
                after = Vector2.Min(Vector2.Zero, after - new Vector2(Overhang));
                mask.Inset = new Edges(before.X, after.X, after.Y, before.Y);
            }
        }

        if (Bar is { IsAlive: true })
        {
            int axis = Vertical ? 1 : 0;
            Bar.SceneObject.SetActive(slack[axis] > 1);
            Bar.Size = Viewport.Rect.Size[axis] / (Viewport.Rect.Size[axis] + slack[axis]);
            Bar.SetSilently(Normalized(axis));
        }
    }
}
