/*
 * Bends a copy of the skin's mesh to the bones in LateUpdate and leaves the drawing to the
 * inherited Submit, which reads Mesh. When the skin has changed, TakeSkin runs first, since it
 * sizes the arrays and makes the mesh that the bending then fills.
 */
namespace Vexmoor.Engine;

/// <summary>Draws a <see cref="Engine.Skin"/> as its bones stand. The processor bends it, so it is for few and small meshes.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer, ILateUpdate
{
    /// <summary>One for each bind pose of the skin.</summary>
    public Transform[] Bones = [];

    private LitVertex[] _bent = [];
    private Matrix4x4[] _poses = [];
    private Skin? _shown;

    /// <summary><see cref="MeshRenderer.Mesh"/> is its bent copy.</summary>
    [Runtime]
    public Skin? Skin { get; set; }

    public void LateUpdate()
    {
        if (Skin != _shown)
        {
            TakeSkin();
        }

        // A transform scaled to zero on an axis has no inverse; the mesh then keeps its last
        // vertices.
        if (Skin is not { } skin || !Matrix4x4.Invert(Transform.LocalToWorld, out Matrix4x4 toLocal))
        {
            return;
        }

        for (int i = 0; i < _poses.Length; i++)
        {
            // Applied from left to right: rest mesh to bone, bone to world, world to this
            // transform. The last step cancels the LocalToWorld that Submit applies again.
            _poses[i] = skin.BindPoses[i] * Bones[i].LocalToWorld * toLocal;
        }

        ReadOnlySpan<LitVertex> rest = skin.Mesh.GetVertices<LitVertex>();
        for (int i = 0; i < _bent.Length; i++)
        {
            Matrix4x4 pose = skin.Weights[i].Blend(_poses);
            _bent[i] = rest[i] with
            {
                Position = Vector3.Transform(rest[i].Position, pose),
                Normal = Vector3.TransformNormal(rest[i].Normal, pose).Normalized,
            };
        }

        Mesh!.SetVertices<LitVertex>(_bent);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Mesh?.DestroyNow();
    }

    private void TakeSkin()
    {
        _shown = Skin;
        _bent = new LitVertex[Skin?.Mesh.VertexCount ?? 0];
        _poses = new Matrix4x4[Skin?.BindPoses.Length ?? 0];
        Mesh?.DestroyNow();
        Mesh = Skin is null ? null : new Mesh();
        // Without a skin the bound is null, so the comparison is false and the loop does not run.
        for (int i = 0; i < Skin?.Mesh.SubmeshCount; i++)
        {
            Mesh!.SetIndices(Skin.Mesh.GetIndices(i), i);
        }
    }
}
