namespace Vexmoor.Client;

/// <summary>A trail is as wide as the largest scale of its object.</summary>
public sealed class TrailScaler : StripScaler
{
    public TrailRenderer? Tr;

    protected override StripRenderer? Strip
    {
        get => Tr;
        set => Tr = value as TrailRenderer;
    }

    protected override float? MeasureScale(Transform node)
    {
        var scale = Vector3.Abs(node.WorldScale);
        return MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
    }
}
