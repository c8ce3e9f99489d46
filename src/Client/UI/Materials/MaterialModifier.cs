namespace Vexmoor.Client;

/// <summary>Gives the material of its object's renderer another render queue when asked to.</summary>
public sealed class MaterialModifier : Component
{
    private const int ShadersOwn = -1;

    /// <summary>Otherwise it works on the renderer's own copy.</summary>
    public bool Shared = true;

    public int RenderQueue;

    public Material? GetMaterial() =>
        GetComponent<Renderer>() is { } renderer ? Shared ? renderer.SharedMaterial : renderer.Material : null;

    public void Apply() => SetQueue(RenderQueue);

    public void Recover() => SetQueue(ShadersOwn);

    protected override void OnDestroy()
    {
        if (!Shared)
        {
            Recover();
        }
    }

    private void SetQueue(int queue)
    {
        if (RenderQueue != ShadersOwn)
        {
            GetMaterial()?.RenderQueue = queue;
        }
    }
}
