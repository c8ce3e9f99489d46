namespace Vexmoor.Client;

/// <summary>Hands one block of shader values to all renderers of its object and below.</summary>
public sealed class RendererGroup : Component
{
    public Renderer[] Renderers = [];

    /// <summary>Collects them anew, passing over inactive descendants.</summary>
    public void RereshRenderers() => Renderers = [.. SceneObject.GetComponentsInChildren<Renderer>()];

    public void SetPropertyBlock(PropertyBlock? block)
    {
        foreach (Renderer renderer in Renderers)
        {
            renderer.SetPropertyBlock(block);
        }
    }

    protected override void OnCreate() => RereshRenderers();
}
