namespace Vexmoor.Engine;

// An event goes to the nearest object at or above the one that was hit which has a handler for it, there to all its handlers.
// Enter and exit go to every object on the way up.

public interface IPointerEnterHandler
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExitHandler
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IBeginDragHandler
{
    void OnBeginDrag(PointerEvent pointer);
}

public interface IDragHandler
{
    /// <summary>Asked once, when the pointer has moved far enough. A drag that is refused is offered further up.</summary>
    bool AcceptsDrag(PointerEvent pointer) => true;

    void OnDrag(PointerEvent pointer);
}

public interface IEndDragHandler
{
    void OnEndDrag(PointerEvent pointer);
}

public interface IDropHandler
{
    void OnDrop(PointerEvent pointer);
}

public interface IScrollHandler
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>A control on the object has got the keyboard.</summary>
public interface ISelectHandler
{
    void OnSelect(PointerEvent pointer);
}

/// <summary>A control on the object has lost the keyboard.</summary>
public interface IDeselectHandler
{
    void OnDeselect(PointerEvent pointer);
}
