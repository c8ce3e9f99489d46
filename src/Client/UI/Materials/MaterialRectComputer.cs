namespace Vexmoor.Client;

/// <summary>
/// Keeps a rectangle of its object in a vector of materials: (left, bottom, right, top). "Sprites/Clipped" wants it in the world.
/// </summary>
public sealed class MaterialRectComputer : Component, ILateUpdate
{
    public string PropertyName = "_ClipArea";
    public Vector2 Min;
    public Vector2 Max;

    /// <summary>Renderers get it in the world in place of in their own space.</summary>
    public bool World;

    public Renderer?[] BindRenderers = [];

    /// <summary>These get it as it stands.</summary>
    public Material?[] BindMaterials = [];

    /// <summary>Otherwise it writes into each renderer's own copy.</summary>
    public bool Shared;

    public void LateUpdate() => Refresh();

    public void Refresh()
    {
        foreach (Material? material in BindMaterials)
        {
            Write(material, Min, Max);
        }

        foreach (Renderer? renderer in BindRenderers)
        {
            if (renderer is { IsAlive: true })
            {
                Write(renderer);
            }
        }
    }

    private void Write(Renderer renderer)
    {
        Material? material = Shared ? renderer.SharedMaterial : renderer.Material;
        if (!World && renderer.SceneObject == SceneObject)
        {
            Write(material, Min, Max);
            return;
        }

        Matrix4x4 matrix = World ? Transform.LocalToWorld : Transform.LocalToWorld * renderer.Transform.WorldToLocal;
        Vector2 a = Vector2.Transform(Min, matrix), b = Vector2.Transform(Max, matrix);
        Write(material, Vector2.Min(a, b), Vector2.Max(a, b));
    }

    private void Write(Material? material, Vector2 min, Vector2 max)
    {
        if (material is { IsAlive: true } && material.HasProperty(PropertyName))
        {
            material.Values.SetVector(PropertyName, new Vector4(min, max.X, max.Y));
        }
    }
}
