namespace Vexmoor.Engine;

/// <summary>Makes the links of the text on its object clickable. Beside them the pointer passes through.</summary>
public sealed class TextLinks : UIComponent, IPointerClickHandler
{
    /// <summary>Gets what stands behind "href=".</summary>
    public Signal<string> OnClick { get; } = new();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (RectTransform.TryScreenToLocal(pointer.Position, out Vector2 point) && GetComponent<Text>()?.LinkAt(point) is { } link)
        {
            OnClick.Raise(link);
        }
    }

    protected override void OnCreate() => GetComponent<Text>()?.RaycastTarget = true;
}
