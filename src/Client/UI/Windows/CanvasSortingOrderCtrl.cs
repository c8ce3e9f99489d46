namespace Vexmoor.Client;

/// <summary>Keeps a canvas at a fixed distance in the drawing order from one above it, wherever the popup stack moves that.</summary>
public sealed class CanvasSortingOrderCtrl : Component, IUpdate
{
    public Canvas? Canvas;
    public Canvas? ParentCanvas;
    public int OrderOffset;

    public void Update()
    {
        if (Canvas is { IsAlive: true } && ParentCanvas is { IsAlive: true })
        {
            Canvas.SortingOrder = ParentCanvas.SortingOrder + OrderOffset;
        }
    }

    protected override void OnCreate() => FindCanvases();

    // A copy is created before it gets its parent.
    protected override void OnParentChanged() => FindCanvases();

    private void FindCanvases()
    {
        Canvas ??= GetComponent<Canvas>();
        ParentCanvas ??= GetComponentInParent<Canvas>(includeSelf: false);
    }
}
