namespace Vexmoor.Client;

/// <summary>A handle that can be dragged out of the way. A tap opens what it stands for and hides the handle.</summary>
public sealed class DragMovePos : Component, IDragHandler, IPointerDownHandler, IPointerUpHandler
{
    public SceneObject Obj_Active = null!;

    private bool _isDrag;

    public void OnPointerDown(PointerEvent pointer) => _isDrag = false;

    public void OnDrag(PointerEvent pointer)
    {
        _isDrag = true;
        if (pointer.PressCamera is { } camera)
        {
            Transform.Position = camera.ScreenToWorldPoint(new Vector3(pointer.Position, 0)) with { Z = Transform.Position.Z };
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (!_isDrag)
        {
            Obj_Active.SetActive(true);
            SceneObject.SetActive(false);
        }
    }
}
