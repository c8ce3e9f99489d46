namespace Vexmoor.Client;

/// <summary>An effect inside a window, which plays when the window is made and whenever it is told to.</summary>
public sealed class UIParticleSystemNode : Component
{
    /// <summary>The resource key of the effect.</summary>
    public string PSObj = "";

    private SceneObject? _effect;

    public void Init()
    {
        if (_effect != null || EngineResLoader.LoadAsset(PSObj) is not { } template)
        {
            return;
        }

        _effect = template.Instantiate(Transform);
        _effect.Transform.LocalScale = Vector3.One;
        _effect.SetLayerRecursively(SceneObject.Layer);
        GetComponent<RenderDepthOffset>()?.Refresh();
    }

    /// <summary>Always from the beginning.</summary>
    public void Play()
    {
        Init();
        _effect?.SetActive(true);
        foreach (ParticleSystem system in _effect?.GetComponentsInChildren<ParticleSystem>() ?? [])
        {
            system.Stop(withChildren: false);
            system.Clear(withChildren: false);
            system.Play(withChildren: false);
        }
    }

    public void Stop()
    {
        foreach (ParticleSystem system in _effect?.GetComponentsInChildren<ParticleSystem>() ?? [])
        {
            system.Stop(withChildren: false);
        }

        _effect?.SetActive(false);
    }

    protected override void OnCreate() => Play();
}
