/*
 * Writes one textured quad per Submit, built from the sprite's box and the same flipped matrix
 * that gives the bounds.
 */
namespace Vexmoor.Engine;

/// <summary>Draws a sprite in the x-y plane of its transform, with the sprite's pivot on its place.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite;
    public Color Color = Color.White;
    public bool FlipX;
    public bool FlipY;

    public override Bounds? Bounds => Sprite is { IsAlive: true } ? Sprite.Bounds.Transformed(World) : null;

    /// <summary>
    /// The mirroring comes before the transform, so it turns about the local origin: with FlipX, a
    /// box centre at x = 0.5 goes to -0.5.
    /// </summary>
    private Matrix4x4 World => Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1) * Transform.LocalToWorld;

    protected override void Submit(RenderQueue queue)
    {
        if (Sprite is not { IsAlive: true } sprite)
        {
            return;
        }

        (Matrix4x4 world, Bounds box) = (World, sprite.Bounds);
        // TransformNormal leaves out the translation, so these stay half edges measured from the
        // centre.
        var right = Vector3.TransformNormal(Vector3.UnitX * box.Extents.X, world);
        var up = Vector3.TransformNormal(Vector3.UnitY * box.Extents.Y, world);
        Span<Vertex> corners = queue.AddQuads<Vertex>(1, MaterialAt(0), sprite.Texture, Block);
        Quad.Write(corners, Vector3.Transform(box.Center, world), right, up, sprite.Uv, Color);
    }
}
