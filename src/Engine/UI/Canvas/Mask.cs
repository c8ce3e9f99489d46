namespace Vexmoor.Engine;

/// <summary>Shows its children only inside its rectangle, and lets the pointer reach them only there.</summary>
public sealed class Mask : UIComponent
{
    /// <summary>Moves the edges inwards; negative values leave room for shadows.</summary>
    public Edges Inset;

    /// <summary>Over how many units the children fade out at each edge.</summary>
    public Edges Fade;

    /// <summary>Rounds the corners; half the side makes a circle.</summary>
    public float Radius;

    public Rect Area => Inset.Shrink(RectTransform.Rect);
}
