namespace Vexmoor.Client;

/// <summary>Passes drags on, but only one at a time in the whole game.</summary>
public class SingleDragHandler : Component, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerDownHandler
{
    private static SingleDragHandler? _focus;

    private PointerEvent? _lastEvent;

    public event Action<PointerEvent>? eventBeginDragData;

    public event Action<PointerEvent>? eventDragData;

    /// <summary>May come without a beginning: for a drag that was not passed on, and whenever the window loses the focus.</summary>
    public event Action<PointerEvent>? eventEndDragData;

    public event Action<PointerEvent>? eventDownData;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        // A holder that was hidden in the middle of its drag never gets that drag's end.
        if (_focus is { IsActiveAndEnabled: true })
        {
            return;
        }

        Pass(eventBeginDragData, pointer);
        OnDragBegan(pointer);
        _focus = this;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (_focus != this)
        {
            return;
        }

        Pass(eventDragData, pointer);
        OnDraged(pointer);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        Pass(eventEndDragData, pointer);
        if (_focus != this)
        {
            return;
        }

        _focus = null;
        OnDragEnded(pointer);
    }

    public virtual void OnPointerDown(PointerEvent pointer) => Pass(eventDownData, pointer);

    protected virtual void OnDragBegan(PointerEvent pointer)
    {
    }

    protected virtual void OnDraged(PointerEvent pointer)
    {
    }

    protected virtual void OnDragEnded(PointerEvent pointer)
    {
    }

    protected override void OnEnable()
    {
        _focus = _focus == this ? null : _focus;
        Application.FocusChanged += OnFocusChanged;
    }

    protected override void OnDisable() => Application.FocusChanged -= OnFocusChanged;

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus && _lastEvent != null)
        {
            OnEndDrag(_lastEvent);
        }
    }

    private void Pass(Action<PointerEvent>? subscribers, PointerEvent pointer) => Guarded.Call(subscribers, _lastEvent = pointer);
}
