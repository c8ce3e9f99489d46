namespace Vexmoor.Client;

/// <summary>Puts whole objects at one place in the order of drawing.</summary>
public static class RenderDepthExtension
{
    private static readonly List<Drawable> Found = [];

    /// <summary>All that is drawn in the object and below it, also what is inactive. Canvases keep their place.</summary>
    public static void SetRenderDepth(this SceneObject target, string layerName, int order)
    {
        int layer = SortingLayers.FromName(layerName);
        foreach (Drawable drawable in target.GetComponentsInChildren(Found, includeInactive: true))
        {
            if (drawable is not Canvas)
            {
                (drawable.SortingLayer, drawable.SortingOrder) = (layer, order);
            }
        }
        Found.Clear();
    }

    /// <summary>Moves all that is drawn in the object and below it by the same number of orders.</summary>
    public static void ShiftRenderDepth(this SceneObject target, int orders, bool canvasesToo)
    {
        if (orders == 0)
        {
            return;
        }

        foreach (Drawable drawable in target.GetComponentsInChildren(Found, includeInactive: true))
        {
            if (canvasesToo || drawable is not Canvas)
            {
                drawable.SortingOrder += orders;
            }
        }
        Found.Clear();
    }

    /// <summary>Gives the object a canvas with a place of its own.</summary>
    public static void SetUiRenderDepth(this SceneObject target, string layerName, int order)
    {
        Canvas canvas = target.GetOrAddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingLayerName = layerName;
        canvas.SortingOrder = order;
    }
}
