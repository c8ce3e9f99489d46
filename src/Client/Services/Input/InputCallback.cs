namespace Vexmoor.Client;

/// <summary>What a registered object wants to hear of a press. Each may be empty.</summary>
public sealed class InputCallback
{
    public Action? PressCallBack;

    /// <summary>At the release, unless the press was dragged, or this registration heard it as a long press or a double click.</summary>
    public Action? ClickCallBack;

    public Action? LongPressCallBack;

    /// <summary>Every frame from the start of the drag on, also when the pointer rests.</summary>
    public Action? DragCallBack;

    public Action? DoubleClickCallBack;
    public Action? PointEnterCallBack;
    public Action? PointExitCallBack;

    /// <summary>Hears what every press has been when it ends, and when a drag cuts a long press short.</summary>
    public Action<InputListener.State>? CancelCallBack;
}
