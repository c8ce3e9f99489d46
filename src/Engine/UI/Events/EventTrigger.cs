/*
 * Lets code listen to the UI events of an object without a handler class of its own. Each handler
 * method finds the signal of its type through the indexer and raises it with the pointer event.
 * The signals lie in one array, indexed by the enum's numbers.
 */
namespace Vexmoor.Engine;

/// <summary>
/// Deselect must stay last, since it sets the length of the array of signals: 11 + 1 = 12. The
/// index of a member after it would be out of range.
/// </summary>
public enum EventTriggerType
{
    PointerEnter,
    PointerExit,
    PointerDown,
    PointerUp,
    PointerClick,
    BeginDrag,
    Drag,
    EndDrag,
    Drop,
    Scroll,
    Select,
    Deselect,
}

/// <summary>
/// Offers every pointer event of its object as a list of listeners. It takes them all, so none passes on to objects above.
/// </summary>
public sealed class EventTrigger : Component, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler,
    IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler, IScrollHandler, ISelectHandler, IDeselectHandler
{
    private readonly Signal<PointerEvent>?[] _events = new Signal<PointerEvent>?[(int)EventTriggerType.Deselect + 1];

    /// <summary>
    /// The signal is made on first use, by a listener or by a raise, and then kept, so both sides
    /// meet the same one.
    /// </summary>
    public Signal<PointerEvent> this[EventTriggerType type] => _events[(int)type] ??= new Signal<PointerEvent>();

    public void OnPointerEnter(PointerEvent pointer) => this[EventTriggerType.PointerEnter].Raise(pointer);

    public void OnPointerExit(PointerEvent pointer) => this[EventTriggerType.PointerExit].Raise(pointer);

    public void OnPointerDown(PointerEvent pointer) => this[EventTriggerType.PointerDown].Raise(pointer);

    public void OnPointerUp(PointerEvent pointer) => this[EventTriggerType.PointerUp].Raise(pointer);

    public void OnPointerClick(PointerEvent pointer) => this[EventTriggerType.PointerClick].Raise(pointer);

    public void OnBeginDrag(PointerEvent pointer) => this[EventTriggerType.BeginDrag].Raise(pointer);

    public void OnDrag(PointerEvent pointer) => this[EventTriggerType.Drag].Raise(pointer);

    public void OnEndDrag(PointerEvent pointer) => this[EventTriggerType.EndDrag].Raise(pointer);

    public void OnDrop(PointerEvent pointer) => this[EventTriggerType.Drop].Raise(pointer);

    public void OnScroll(PointerEvent pointer) => this[EventTriggerType.Scroll].Raise(pointer);

    public void OnSelect(PointerEvent pointer) => this[EventTriggerType.Select].Raise(pointer);

    public void OnDeselect(PointerEvent pointer) => this[EventTriggerType.Deselect].Raise(pointer);
}
