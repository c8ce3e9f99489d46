namespace Vexmoor.Engine;

/// <summary>
/// The light and air of a place. Colours are linear and carry their strength, but for the ink and the vignette, which are sRGB.
/// </summary>
public record struct Atmosphere
{
    private static readonly int AirId = ShaderIds.Of("_Air");
    private static readonly int ToPlaceId = ShaderIds.Of("_ToPlace");

    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection;
    public Vector3 Sun;
    public Vector3 Sky;
    public Vector3 Ground;

    /// <summary>The share of ambient light that reaches a fully occluded spot.</summary>
    public Vector3 Shade;
    public Vector3 RimDirection;
    public Vector3 Rim;
    public Vector3 Ink;

    /// <summary>The width of outlines, in pixels of a picture 750 high.</summary>
    public float InkWidth;
    public Vector3 Fog;

    /// <summary>Where the fog begins and where it is thickest, how thick it gets, and how fast it thins with height.</summary>
    public Vector4 FogShape;

    /// <summary>The middle and half the width of what the shadow map covers.</summary>
    public Vector4 ShadowArea;

    /// <summary>What the corners of the picture are darkened towards.</summary>
    public Color Vignette;

    /// <summary>How far from the middle of the picture the vignette begins and is full.</summary>
    public Vector2 VignetteRange;

    public static Vector3 ToLinear(Vector3 srgb) => ViewLights.ToLinear(Color.FromVector(srgb.AsVector4()));

    public static Vector3 ToSrgb(Vector3 linear) => Vector3.Exp(Vector3.Log(linear) / 2.2f);

    internal static bool IsSetFor(RenderQueue queue) => queue.Values.Has(AirId);

    /// <summary>Lights the queue's models. Directions and heights count in the space that <paramref name="toPlace"/> leads into.</summary>
    internal readonly void SetFor(RenderQueue queue, in Matrix4x4 toPlace)
    {
        const float FarAway = 1e5f;
        RenderView view = queue.View;
        var eye = Vector3.Transform(view.IsOrthographic ? view.Eye - view.Forward * FarAway : view.Eye, toPlace);
        queue.Values.SetMatrix(ToPlaceId, toPlace);
        queue.Values.SetVectors(AirId,
        [
            new(eye, 0), new(SunDirection, 0), new(Sun, 0), new(Sky, 0), new(Ground, 0), new(Shade, 0), new(RimDirection, 0), new(Rim, 0),
            new(Ink, InkWidth), new(Fog, 0), FogShape, Vignette.ToVector(), new(VignetteRange, 0, 0),
        ]);
    }
}
