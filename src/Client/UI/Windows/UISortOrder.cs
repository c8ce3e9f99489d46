namespace Vexmoor.Client;

/// <summary>Gives the models and effects at and below its object one place in the drawing order of the canvases.</summary>
public sealed class UISortOrder : Component
{
    public int order = 10;

    /// <summary>The order last applied.</summary>
    public int nowOrder { get; private set; }

    public void SetOrder(int order)
    {
        this.order = order;
        UpdateOrder();
    }

    public void UpdateOrder()
    {
        nowOrder = order;
        foreach (Drawable drawable in SceneObject.GetComponentsInChildren<Drawable>())
        {
            if (drawable is not Canvas)
            {
                drawable.SortingOrder = order;
            }
        }
    }

    protected override void OnStart() => UpdateOrder();
}
