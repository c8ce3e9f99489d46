namespace Vexmoor.Engine;

/// <summary>Draws a mesh, each submesh with the material at its place. Further materials draw the last submesh again.</summary>
public class MeshRenderer : Renderer
{
    /// <summary>Unlit meshes up to this size are moved into the world by the processor, so that different ones share a draw call.</summary>
    private const int MostJoinedVertices = 300;

    public Mesh? Mesh { get; set; }

    public override Bounds? Bounds => Mesh is { IsAlive: true } ? Mesh.Bounds.Transformed(Transform.LocalToWorld) : null;

    protected override Material DefaultMaterial => Mesh?.Layout == LitVertex.Layout ? BuiltInMaterials.Lit : BuiltInMaterials.Sprite;

    protected override void Submit(RenderQueue queue)
    {
        if (Mesh is not { IsAlive: true } mesh)
        {
            return;
        }

        Matrix4x4 world = Transform.LocalToWorld;
        for (int i = 0; i < Math.Max(1, SharedMaterials.Length); i++)
        {
            int submesh = Math.Min(i, mesh.SubmeshCount - 1);
            if (mesh.Layout != Vertex.Layout || mesh.VertexCount > MostJoinedVertices)
            {
                queue.DrawMesh(mesh, MaterialAt(i), world, Block, submesh);
            }
            else
            {
                queue.DrawJoined(mesh, MaterialAt(i), world, Color.White, Block, submesh);
            }
        }
    }
}
