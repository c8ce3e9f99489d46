namespace Vexmoor.Client;

/// <summary>An area over a model of the scene: a drag to the side turns it by one degree a unit, and a tap pokes it.</summary>
[NeedsRect]
public abstract class ModelTouchArea : Component, IBeginDragHandler, IDragHandler, IPointerClickHandler
{
    public bool CanMove = true;

    private Vector2 _startPoint;

    public void OnBeginDrag(PointerEvent pointer) => RectTransform.TryScreenToLocal(pointer.Position, out _startPoint);

    public void OnDrag(PointerEvent pointer)
    {
        if (CanMove && RectTransform.ContainsScreenPoint(pointer.Position)
            && RectTransform.TryScreenToLocal(pointer.Position, out Vector2 point))
        {
            Turn(new Vector3(0, _startPoint.X - point.X, 0));
            _startPoint = point;
        }
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!pointer.IsDragging)
        {
            Poke();
        }
    }

    protected abstract void Turn(Vector3 angles);

    protected abstract void Poke();
}
