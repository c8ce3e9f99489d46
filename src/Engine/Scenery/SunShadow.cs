/*
 * Renders the shadow casters into a pooled depth map from the sun's side and hands the map, its
 * matrix and the sampling offsets to the camera's queue. Scenery calls Draw before the camera
 * draws and Release afterwards, since the map must outlast the drawing that samples it. The one
 * static field holds a single map, so each Draw needs its Release before the next.
 */
namespace Vexmoor.Engine;

/// <summary>Draws the shadow map for a camera: the depth of all models as the sun sees them.</summary>
internal static class SunShadow
{
    private const float SunDistance = 40;

    /// <summary>The radius of the soft edge and the depth that a surface may be off its own shadow, in shares of the map.</summary>
    private const float Softness = 0.0016f, Bias = 0.0007f;

    private static readonly int MapId = ShaderIds.Of("_ShadowMap");
    private static readonly int MatrixId = ShaderIds.Of("_ToShadow");
    private static readonly int TapsId = ShaderIds.Of("_ShadowTaps");
    private static readonly int SpotsId = ShaderIds.Of("_ShadowSpots");
    private static readonly RenderQueue Casters = new();
    private static RenderTexture? _map;

    public static void Draw(RenderQueue queue, in Atmosphere air, Transform place, StageQuality quality)
    {
        int size = Math.Min(quality.ShadowMapSize, Graphics.MaxTextureSize);
        if (size == 0 || air.ShadowArea.W <= 0)
        {
            return;
        }

        // The eye stands 40 units sunward of the area's centre and the depth spans 80, so the
        // centre lies halfway.
        var view = new RenderView(
            place.TransformPoint(air.ShadowArea.AsVector3() + air.SunDirection * SunDistance),
            place.Rotation * Quaternion.LookRotation(-air.SunDirection),
            RenderView.Orthographic(air.ShadowArea.W, 1, 0, 2 * SunDistance));
        Casters.Begin(view);
        ModelRenderer.SubmitCasters(Casters, queue.Camera!);
        _map = RenderTexturePool.Take(size, size, RenderTextureKind.ShadowMap);
        _map.Clear(null);
        Casters.Draw(_map);

        Span<Vector4> spots = stackalloc Vector4[quality.ShadowTaps];
        // Spreads the taps over a disc in a spiral; the square root keeps their density even. With
        // 4 taps the radii are about 0.35, 0.61, 0.79 and 0.94 of Softness.
        for (int i = 0; i < spots.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * 2.4f);
            spots[i] = new Vector4(new Vector2(cos, sin) * Softness * MathF.Sqrt((i + 0.5f) / spots.Length), -Bias, 0);
        }

        queue.Values.SetTexture(MapId, _map);
        // Leads from the space of the place through the world into the sun's view.
        queue.Values.SetMatrix(MatrixId, place.LocalToWorld * view.ViewProjection);
        queue.Values.SetFloat(TapsId, spots.Length);
        queue.Values.SetVectors(SpotsId, spots);
    }

    public static void Release()
    {
        RenderTexturePool.Give(_map);
        _map = null;
    }
}
