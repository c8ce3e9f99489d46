namespace Vexmoor.Client;

/// <summary>
/// Rebuilds flat shadows when their caster or the main light has moved. The scene's owner adds them and calls <see cref="Update"/>.
/// </summary>
[AutoCreateSingleton]
public sealed class LightShadow2DManager : Singleton<LightShadow2DManager>
{
    private readonly List<Light2D> _lights = [];
    private readonly HashSet<Shadow2D> _shadows = [];

    /// <summary>The first one that was added; only it casts.</summary>
    public Light2D? MainLight => _lights.Count > 0 ? _lights[0] : null;

    public void AddLight(Light2D light)
    {
        _lights.Add(light);
        light.Dirty = true;
    }

    public void RemoveLight(Light2D light) => _lights.Remove(light);

    public void AddShadow(Shadow2D shadow)
    {
        _shadows.Add(shadow);
        shadow.Dirty = true;
    }

    public void RemoveShadow(Shadow2D shadow) => _shadows.Remove(shadow);

    public void Update()
    {
        if (MainLight is not { } light)
        {
            return;
        }

        bool lightMoved = light.Dirty;
        light.Dirty = false;
        foreach (Shadow2D shadow in _shadows)
        {
            if (!shadow.IsAlive || !(lightMoved || shadow.Dirty))
            {
                continue;
            }

            shadow.Dirty = false;
            shadow.UpdateShadow(light);
        }
    }

    public void UpdateAllShadows()
    {
        if (MainLight is { } light)
        {
            UpdateShadowsForLight(light);
        }
    }

    public void UpdateShadowsForLight(Light2D light)
    {
        foreach (Shadow2D shadow in _shadows)
        {
            if (shadow.IsAlive)
            {
                shadow.UpdateShadow(light);
            }
        }
    }
}
