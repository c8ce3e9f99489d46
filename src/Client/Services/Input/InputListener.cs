/*
 * Holds the callbacks of one registration and lets at most one of long press, double click and
 * click claim a press. InputListenerManager calls OnPointerDown first, then the gesture methods as
 * they occur, and OnPointerUp last. A gesture without a handler leaves the press free for a later
 * one, while a drag takes over whatever came before. Hovering is tracked apart from this state.
 */
namespace Vexmoor.Client;

/// <summary>One registration, and what the present press has been to it so far.</summary>
public sealed class InputListener(InputCallback callback, InputListenerManager.PriorityType priority = default)
{
    public enum State
    {
        None = 0,
        Click = 1,
        LongPress = 2,
        Drag = 3,
        Double = 4,
    }

    public InputListenerManager.PriorityType Priority => priority;

    public bool HearsDrags => callback.DragCallBack != null;

    public State CurState { get; private set; }

    /// <summary>Whether the pressed pointer is over the element.</summary>
    public bool IsSelect { get; private set; }

    public void OnPointerDown()
    {
        CurState = State.None;
        callback.PressCallBack?.Invoke();
    }

    public void OnLongPress() => Claim(State.LongPress, callback.LongPressCallBack);

    public void OnDoubleClick() => Claim(State.Double, callback.DoubleClickCallBack);

    public void OnDrag()
    {
        // Only the first drag call of a press can see LongPress here, so the long press is
        // cancelled once.
        bool wasLongPress = CurState == State.LongPress;
        CurState = State.Drag;
        if (wasLongPress)
        {
            callback.CancelCallBack?.Invoke(State.LongPress);
        }

        callback.DragCallBack?.Invoke();
    }

    /// <summary>A press that the player did not end is no click.</summary>
    public void OnPointerUp()
    {
        if (!Input.Primary.WasCancelled)
        {
            Claim(State.Click, callback.ClickCallBack);
        }

        // Comes after the click handler, and on cancelled presses too; the state is None when
        // nothing claimed the press.
        callback.CancelCallBack?.Invoke(CurState);
    }

    public void OnPointEnter() => Hover(true, callback.PointEnterCallBack);

    public void OnPointExit() => Hover(false, callback.PointExitCallBack);

    private void Claim(State state, Action? handler)
    {
        if (handler == null || CurState != State.None)
        {
            return;
        }

        // Set before the handler runs, so a handler that throws has still used up the press.
        CurState = state;
        handler();
    }

    private void Hover(bool isOver, Action? handler)
    {
        if (IsSelect == isOver)
        {
            return;
        }

        IsSelect = isOver;
        Guarded.Call(handler);
    }
}
