/*
 * Builds one quad in the world for each glow of the wanted kind, at its place for the current
 * time. A caller submits mist and shining glows in separate calls, as each kind has its own
 * material and blending. The shape and the solid part travel in the vertices, so glows of
 * different shapes can share a material.
 */
namespace Vexmoor.Engine;

/// <summary>Turns glows into quads that face the camera: one draw call for the mist, one for all that shines.</summary>
internal static class GlowPainter
{
    private const string ShaderName = "Scenery/Glow";

    private static Material Shining => field.IfAlive() ?? (field = new Material(ShaderName));

    private static Material Mist => field.IfAlive() ?? (field = CreateMist());

    /// <summary>Submits either the mist among the glows, or all that shine.</summary>
    public static void Submit(RenderQueue queue, ReadOnlySpan<Glow> glows, in Matrix4x4 toWorld, bool mist)
    {
        RenderView view = queue.View;
        Material material = mist ? Mist : Shining;
        foreach (ref readonly Glow resting in glows)
        {
            if ((resting.Shape == GlowShape.Mist) != mist)
            {
                continue;
            }

            Glow glow = resting.At((float)Time.Now);
            // Only the place is transformed; the radius is taken as world units, whatever scale
            // the matrix has.
            var middle = Vector3.Transform(glow.Position, toWorld);
            float radius = glow.Radius, depth = view.DepthOf(middle);
            // The middle lies level with the eye or behind it.
            if (depth <= 0)
            {
                continue;
            }

            if (glow.Shape == GlowShape.Core)
            {
                // Pulls a core towards the eye and shrinks it by the same factor, so it passes in
                // front of its lamp without looking smaller. Radius 0.5 at depth 10 gives 1 - 0.5
                // / 10 = 0.95. Closer than that offset the factor is 0 and the quad shrinks to a
                // point.
                float nearer = MathF.Max(0, 1 - (0.3f + 0.4f * radius) / depth);
                (middle, radius) = (Vector3.Lerp(view.Eye, middle, nearer), radius * nearer);
            }

            Span<GlowVertex> corners = queue.AddQuads<GlowVertex>(1, material);
            for (int i = 0; i < corners.Length; i++)
            {
                // The corners go round the quad: (-1, -1), (-1, 1), (1, 1), (1, -1). The spot is
                // passed on without the stretch, so a stretched glow becomes an ellipse.
                var spot = new Vector2(i < 2 ? -1 : 1, i is 1 or 2 ? 1 : -1);
                Vector3 position = middle + (view.Right * spot.X + view.Up * (spot.Y * glow.Stretch)) * radius;
                corners[i] = new GlowVertex(position, new Vector4(spot, (float)glow.Shape, glow.Solid), glow.Color);
            }
        }
    }

    private static Material CreateMist()
    {
        Material mist = new Material(ShaderName).WithKeyword("MIST");
        mist.State = mist.State with { Blend = BlendMode.Premultiplied };
        return mist;
    }

    private readonly record struct GlowVertex(Vector3 Position, Vector4 Spot, Color32 Color) : IVertex
    {
        /// <summary>
        /// Must list the fields above in their order and size.
        /// </summary>
        public static VertexLayout Layout { get; } = new(new(VertexType.Float, 3), new(VertexType.Float, 4), new(VertexType.UnitByte, 4));
    }
}
