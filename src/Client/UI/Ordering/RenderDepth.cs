namespace Vexmoor.Client;

/// <summary>A fixed sorting layer and order.</summary>
public sealed class RenderDepth : DepthSetter
{
    public string SortingLayer = "Default";
    public int SortingOrder;

    /// <summary>Without any, all of the object and below.</summary>
    public Drawable?[] Renderers = [];

    public override void Refresh()
    {
        if (IsUI || Renderers.Length == 0)
        {
            Place(SortingLayer, SortingOrder);
            return;
        }

        foreach (Drawable? renderer in Renderers)
        {
            if (renderer != null)
            {
                (renderer.SortingLayerName, renderer.SortingOrder) = (SortingLayer, SortingOrder);
            }
        }
    }
}
