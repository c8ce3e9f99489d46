using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>A rigid mesh, such as a weapon, and the bone that it hangs on.</summary>
public sealed record BoneMeshMap(Transform BoneTrans, MeshRenderer MeshFilter);

/// <summary>Merges rigid meshes into a character's skinned mesh, so that all is one draw call.</summary>
public sealed class SkinCombineMesh : Component
{
    private SkinnedMeshRenderer? _skinRender;
    private List<BoneMeshMap> _boneMeshMap = [];
    private Mesh? _merged;

    /// <summary>The rigid meshes' own renderers are destroyed. A skin whose weights do not fit its vertices stays as it is.</summary>
    public void Combine(SkinnedMeshRenderer renderer, List<BoneMeshMap> maps)
    {
        if (maps.Count == 0)
        {
            return;
        }

        _skinRender = renderer;
        _boneMeshMap = maps;
        if (renderer.Skin is not { } body || body.Weights.Length != body.Mesh.VertexCount)
        {
            return;
        }

        List<LitVertex> vertices = [];
        List<int> indices = [];
        List<BoneWeight> weights = [.. body.Weights];
        List<Matrix4x4> bindPoses = [.. body.BindPoses];
        Append(body.Mesh, body.Mesh.SubmeshCount);
        foreach ((Transform bone, MeshRenderer rigid) in maps)
        {
            // Its own entry, also where the bone is listed already: the bind pose is that of this mesh alone.
            Append(rigid.Mesh!, 1);
            weights.AddRange(Enumerable.Repeat(BoneWeight.Rigid(bindPoses.Count), rigid.Mesh!.VertexCount));
            Matrix4x4.Invert(bone.LocalToWorld, out Matrix4x4 toBone);
            bindPoses.Add(rigid.Transform.LocalToWorld * toBone);
        }

        _merged?.Destroy();
        _merged = new Mesh { Name = (renderer.Transform.Parent ?? renderer.Transform).Name };
        _merged.SetVertices<LitVertex>(CollectionsMarshal.AsSpan(vertices));
        _merged.SetIndices(CollectionsMarshal.AsSpan(indices));
        renderer.Skin = new Skin(_merged, [.. weights], [.. bindPoses]);
        renderer.Bones = [.. renderer.Bones, .. maps.Select(map => map.BoneTrans)];
        maps.ForEach(map => map.MeshFilter.Destroy());

        void Append(Mesh mesh, int submeshes)
        {
            for (int i = 0; i < submeshes; i++)
            {
                indices.AddRange(mesh.GetIndices(i).ToArray().Select(index => index + vertices.Count));
            }

            vertices.AddRange(mesh.GetVertices<LitVertex>());
        }
    }

    /// <summary>An inactive bone has no size, and so hides what it carries.</summary>
    public void SetActiveBone(string boneName, bool isActive)
    {
        foreach (Transform bone in _skinRender?.Bones ?? [])
        {
            if (bone.Name == boneName)
            {
                Show(bone, isActive);
            }
        }
    }

    public void SetActiveBone(Transform bone, bool isActive) => SetActiveBone(bone.Name, isActive);

    /// <summary>False hides the merged meshes, true shows them again.</summary>
    public void HideWeapons(bool isActive) => _boneMeshMap.ForEach(map => Show(map.BoneTrans, isActive));

    protected override void OnDestroy() => _merged?.Destroy();

    private static void Show(Transform bone, bool isShown) => bone.LocalScale = isShown ? Vector3.One : Vector3.Zero;
}
