namespace Vexmoor.Engine;

/// <summary>
/// A sun that shines along the z axis of its transform, or a lamp. It lights the pictures of the cameras that draw its layer.
/// </summary>
public sealed class Light : Drawable
{
    public LightType Type = LightType.Point;
    public Color Color = Color.White;
    public float Intensity = 1;

    /// <summary>How far a lamp reaches.</summary>
    public float Range = 4;

    protected override void Submit(RenderQueue queue)
    {
        if (Type == LightType.Directional)
        {
            queue.Lights.SetSun(-Vector3.Transform(Vector3.UnitZ, Transform.Rotation), Color, Intensity);
        }
        else
        {
            queue.Lights.AddLamp(new Lamp(Transform.Position, Range, Color, Intensity));
        }
    }
}

public enum LightType
{
    Point,
    Directional,
}
