namespace Vexmoor.Engine;

/// <summary>A soft dark disc in the x-z plane of its transform. All of them are one draw call.</summary>
public sealed class BlobShadow : Drawable
{
    public float Radius = 0.5f;
    public Color Color = new(0.1f, 0.06f, 0.16f, 0.45f);

    /// <summary>How far above its place the disc lies, so that the ground does not cut it.</summary>
    public float Lift = 0.015f;

    public override Bounds? Bounds => new Bounds(Vector3.Zero, new Vector3(Radius * 2)).Transformed(Transform.LocalToWorld);

    protected override void Submit(RenderQueue queue)
    {
        var world = Transform.LocalToWorld;
        var right = Vector3.TransformNormal(Vector3.UnitX * Radius, world);
        var ahead = Vector3.TransformNormal(Vector3.UnitZ * Radius, world);
        var corners = queue.AddQuads<Vertex>(1, BuiltInMaterials.BlobShadow);
        Quad.Write(corners, Vector3.Transform(Vector3.UnitY * Lift, world), right, ahead, Quad.WholeTexture, Color);
    }
}
