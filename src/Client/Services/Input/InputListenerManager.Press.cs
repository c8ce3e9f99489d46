namespace Vexmoor.Client;

public sealed partial class InputListenerManager : IUpdate
{
    public const float LongPressTime = 0.4f;
    public const float DoubleTime = 0.4f;

    /// <summary>Seconds after which a press that moves on a card is a drag.</summary>
    private const float HastyClickTime = 0.2f;

    private const int DoubleReachInThresholds = 4;

    private int _threshold;
    private Vector2 _lastPosition;
    private float _pathLength;
    private float _heldSeconds;
    private double _pressTime;
    private int _clickCount;
    private (double Time, Vector2 Position, int TopId) _firstClick = (double.MinValue, default, 0);

    /// <summary>These three are raised whether or not the press has an object.</summary>
    public event Action? TouchLongPressCallback;

    public event Action? TouchDoubleCallback;

    /// <summary>With the frame's movement in pixels.</summary>
    public event Action<Vector2>? TouchDragCallback;

    /// <summary>Closing it ends a press. The object may still get its click; the touch-up callbacks are not called.</summary>
    public bool IsOpenAllInput { get; set; } = true;

    public bool IsOpenDrag { get; set; } = true;

    public bool IsOpenLongPress { get; set; } = true;

    public bool IsOpenDouble { get; set; } = true;

    public bool IsPress { get; private set; }

    /// <summary>True once the press's whole path is longer than the drag threshold, unless it may still end as a click.</summary>
    public bool IsDrag { get; private set; }

    public bool IsLongPress { get; private set; }

    public SceneObject? CurSelectObject { get => field.IfAlive(); private set; }

    /// <summary>None when the object was chosen by its own registration.</summary>
    public Type? CurSelectObjectType { get; private set; }

    private InputListener? ObjectListener => CurSelectObject is { } target ? _objectListeners.GetValueOrDefault(target) : null;

    private InputListener? TypeListener =>
        CurSelectObject != null && CurSelectObjectType is { } type ? _typeListeners.GetValueOrDefault(type) : null;

    /// <summary>Hands that are in a hurry move on before they let go. A press that ends on the element where it began is a click.</summary>
    private bool MayBecomeClick
    {
        get
        {
            if (CurSelectObject is not { } pressed || Select().Target != pressed)
            {
                return false;
            }

            // A card can also be picked up and put back, which buys nothing. What stands on the board follows the pointer at once.
            if (ObjectListener is { HearsDrags: true } || TypeListener is { HearsDrags: true })
            {
                return pressed.Transform is RectTransform && Time.Real - _pressTime < HastyClickTime;
            }

            // Whoever drags a list holds it by something that lies in it.
            return pressed.GetComponentInParent<ScrollView>() is null;
        }
    }

    private bool IsNearFirstClick => Time.Real - _firstClick.Time <= DoubleTime
        && Vector2.Distance(CurrentPressPos, _firstClick.Position) <= DoubleReachInThresholds * _threshold;

    public void Update()
    {
        if (IsOpenAllInput)
        {
            Follow(Input.Primary);
        }
        else if (IsPress)
        {
            Release(isClearing: true);
        }

        if (_isFreshRegisterInfo)
        {
            ForgetDestroyed();
        }
    }

    private void Follow(Pointer pointer)
    {
        if (pointer.WentDown && IsPress)
        {
            Release();
        }

        if (pointer.WentDown)
        {
            Press();
        }

        if (!pointer.IsHeld && (pointer.WentUp || IsPress))
        {
            // It may have left the element in this very frame.
            if (IsPress && !IsDrag)
            {
                CheckDrag();
            }

            Release();
        }

        if (!IsPress)
        {
            return;
        }

        CheckLongPress();
        CheckPointEnter();
        CheckDrag();
    }

    private void Press()
    {
        IsPress = true;
        _lastPosition = CurrentPressPos;
        _pathLength = 0f;
        _heldSeconds = 0f;
        _pressTime = Time.Real;
        (CurSelectObject, CurSelectObjectType) = Select();
        int topId = _candidates is [var top, ..] ? top.Id : 0;
        Guarded.Call(_touchDownEvents);
        if (IsNearFirstClick && topId == _firstClick.TopId)
        {
            _clickCount++;
        }
        else
        {
            (_clickCount, _firstClick) = (1, (Time.Real, CurrentPressPos, topId));
        }

        Send(static listener => listener.OnPointerDown());
    }

    private void CheckLongPress()
    {
        if (!IsOpenLongPress || IsLongPress || IsDrag || (_heldSeconds += Time.Delta) <= LongPressTime)
        {
            return;
        }

        IsLongPress = true;
        Send(static listener => listener.OnLongPress());
        Guarded.Call(TouchLongPressCallback);
    }

    private void CheckPointEnter()
    {
        if (_selectListeners.Count > 0)
        {
            Hover(EventSystem.Enabled ? UIRaycast.First(CurrentPressPos)?.SceneObject : null);
        }
    }

    private void CheckDrag()
    {
        Vector2 movement = CurrentPressPos - _lastPosition;
        _lastPosition = CurrentPressPos;
        IsDrag = IsDrag || ((_pathLength += movement.Length()) > _threshold && !MayBecomeClick);
        if (!IsDrag || !IsOpenDrag)
        {
            return;
        }

        Send(static listener => listener.OnDrag());
        Guarded.Call(TouchDragCallback, movement);
    }

    private void Release(bool isClearing = false)
    {
        if (!isClearing && !Input.Primary.WasCancelled && IsOpenDouble && _clickCount >= 2 && IsNearFirstClick)
        {
            _clickCount = 0;
            Send(static listener => listener.OnDoubleClick());
            Guarded.Call(TouchDoubleCallback);
        }

        IsLongPress = false;
        IsDrag = false;
        IsPress = false;
        Send(static listener => listener.OnPointerUp());
        if (!isClearing)
        {
            Guarded.Call(_touchUpEvents);
        }

        (CurSelectObject, CurSelectObjectType) = (null, null);
        Hover(null);
    }

    // By index, as the callbacks may change the registrations.
    private void Hover(SceneObject? over)
    {
        for (int i = 0; i < _selectListeners.Count; i++)
        {
            (SceneObject target, InputListener listener) = _selectListeners.GetAt(i);
            if (target == over)
            {
                listener.OnPointEnter();
            }
            else if (target.IsAlive)
            {
                listener.OnPointExit();
            }
        }
    }

    /// <summary>To the selected object's own listener, then to that of its class.</summary>
    private void Send(Action<InputListener> message)
    {
        if (ObjectListener is { } own)
        {
            Guarded.Call(message, own);
        }

        if (TypeListener is { } shared)
        {
            Guarded.Call(message, shared);
        }
    }
}
