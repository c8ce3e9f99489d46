namespace Vexmoor.Client;

/// <summary>
/// Draws one submesh of the skeleton above it by a renderer of its own, so that other things can stand between the parts.
/// </summary>
public sealed class SkeletonUtilitySubmeshRenderer : Component
{
    public int submeshIndex;

    /// <summary>For all other submeshes; without one they leave no trace.</summary>
    public Material? hiddenPassMaterial;

    private static Material Invisible => field ??= new Material { State = BuiltInMaterials.Sprite.State with { ColorWrite = false } };

    private MeshRenderer MeshRenderer => field ??= SceneObject.GetOrAddComponent<MeshRenderer>();

    /// <summary>Its renderer is off while the mesh has no such submesh.</summary>
    public void SetMesh(Renderer parentRenderer, Mesh mesh)
    {
        Material?[] all = parentRenderer.SharedMaterials;
        MeshRenderer.Enabled = submeshIndex < all.Length;
        MeshRenderer.Mesh = mesh;
        if (MeshRenderer.SharedMaterials.Length != all.Length)
        {
            MeshRenderer.SharedMaterials = new Material?[all.Length];
        }

        for (int i = 0; i < all.Length; i++)
        {
            MeshRenderer.SharedMaterials[i] = i == submeshIndex ? all[i] : hiddenPassMaterial ?? Invisible;
        }
    }

    // The skeleton's own renderer is usually off, and would never ask for the textures.
    protected override void OnCreate() => MeshRenderer.BecameVisible += () => GetComponentInParent<SkeletonRenderer>()?.LoadAtlas();
}
