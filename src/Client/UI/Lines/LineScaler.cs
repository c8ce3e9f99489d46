namespace Vexmoor.Client;

/// <summary>A line is as wide as its object is scaled across it.</summary>
public sealed class LineScaler : StripScaler
{
    public LineRenderer? Lr;

    protected override StripRenderer? Strip
    {
        get => Lr;
        set => Lr = value as LineRenderer;
    }

    protected override float? MeasureScale(Transform node)
    {
        if (Lr?.Positions is not [var first, .., var last])
        {
            return null;
        }

        Vector3 along = (last - first).Normalized;
        return Vector3.TransformNormal(new Vector3(-along.Y, along.X, 0), node.LocalToWorld).Length();
    }
}
