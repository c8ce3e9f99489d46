namespace Vexmoor.Engine;

/// <summary>Turns the moves, presses and releases of one pointer into events.</summary>
internal sealed class PointerTracker(int id)
{
    private readonly List<SceneObject> _entered = [];
    private SceneObject? _pressHit;
    private SceneObject? _clickable;

    public PointerEvent Event { get; } = new() { Id = id };

    public bool IsDown { get; private set; }

    public void Move(Vector2 position)
    {
        Event.Delta = position - Event.Position;
        Event.Position = position;
        Hover(UIRaycast.First(position)?.SceneObject);
        if (!IsDown || Event.Delta == Vector2.Zero)
        {
            return;
        }

        if (!Event.IsDragging && Vector2.Distance(position, Event.PressPosition) >= EventSystem.DragThreshold)
        {
            BeginDrag();
        }

        Handlers.Send<IDragHandler>(Event.Dragged, Event, static (handler, e) => handler.OnDrag(e));
    }

    public void Press()
    {
        IsDown = true;
        _pressHit = Event.Hit;
        _clickable = Handlers.Above<IPointerClickHandler>(_pressHit);
        Event.PressPosition = Event.Position;
        Event.PressCamera = _pressHit is { IsAlive: true } ? Canvas.RootOf(_pressHit.Transform)?.EventCamera : null;
        Event.Pressed = Handlers.Above<IPointerDownHandler>(_pressHit) ?? _clickable;
        Keyboard.OnPress(_pressHit.IfAlive());
        Handlers.Send<IPointerDownHandler>(Event.Pressed, Event, static (handler, e) => handler.OnPointerDown(e));
    }

    /// <summary>A cancelled press ends without a click or a drop.</summary>
    public void Release(bool isCancelled = false)
    {
        if (!IsDown)
        {
            return;
        }

        IsDown = false;
        Handlers.Send<IPointerUpHandler>(Event.Pressed, Event, static (handler, e) => handler.OnPointerUp(e));
        if (!isCancelled && _clickable is not null && _clickable == Handlers.Above<IPointerClickHandler>(Event.Hit))
        {
            Handlers.Send<IPointerClickHandler>(_clickable, Event, static (handler, e) => handler.OnPointerClick(e));
        }
        else if (!isCancelled && Event.Dragged is not null)
        {
            Handlers.Send<IDropHandler>(Handlers.Above<IDropHandler>(Event.Hit), Event, static (handler, e) => handler.OnDrop(e));
        }

        Handlers.Send<IEndDragHandler>(Event.Dragged, Event, static (handler, e) => handler.OnEndDrag(e));
        Event.IsDragging = false;
        Event.Pressed = Event.Dragged = _pressHit = _clickable = null;
    }

    public void Scroll(Vector2 notches, Vector2 position)
    {
        Event.Scroll = notches;
        SceneObject? target = Handlers.Above<IScrollHandler>(UIRaycast.First(position)?.SceneObject);
        Handlers.Send<IScrollHandler>(target, Event, static (handler, e) => handler.OnScroll(e));
        Event.Scroll = default;
    }

    /// <summary>The finger was lifted, or events were switched off.</summary>
    public void Leave()
    {
        Release(isCancelled: true);
        Hover(null);
    }

    private void Hover(SceneObject? hit)
    {
        if (hit == Event.Hit)
        {
            return;
        }

        Event.Hit = hit;
        for (int i = 0; i < _entered.Count; i++)
        {
            SceneObject left = _entered[i];
            if (hit is not { IsAlive: true } || !left.IsAlive || !hit.Transform.IsChildOf(left.Transform))
            {
                _entered.RemoveAt(i--);
                Handlers.Send<IPointerExitHandler>(left, Event, static (handler, e) => handler.OnPointerExit(e));
            }
        }

        for (int i = 0; hit is { IsAlive: true }; hit = hit.IsAlive ? hit.Transform.Parent?.SceneObject : null)
        {
            if (!_entered.Contains(hit))
            {
                _entered.Insert(i++, hit);
                Handlers.Send<IPointerEnterHandler>(hit, Event, static (handler, e) => handler.OnPointerEnter(e));
            }
        }
    }

    private void BeginDrag()
    {
        Event.IsDragging = true;
        SceneObject? dragged = Handlers.Above<IDragHandler>(_pressHit);
        while (dragged is not null && !Layout.Find<IDragHandler>(dragged.Transform)!.AcceptsDrag(Event))
        {
            dragged = Handlers.Above<IDragHandler>(dragged.Transform.Parent?.SceneObject);
        }

        Event.Dragged = dragged;
        if (dragged is null)
        {
            return;
        }

        _clickable = _clickable == dragged ? dragged : null;
        if (Event.Pressed != dragged)
        {
            Handlers.Send<IPointerUpHandler>(Event.Pressed, Event, static (handler, e) => handler.OnPointerUp(e));
            Event.Pressed = null;
        }

        Handlers.Send<IBeginDragHandler>(dragged, Event, static (handler, e) => handler.OnBeginDrag(e));
    }
}
