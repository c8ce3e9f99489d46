namespace Vexmoor.Client;

/// <summary>Lets the directional <see cref="Engine.Light"/> of its object cast flat shadows, once it is added to the manager.</summary>
public sealed class Light2D : Component
{
    public Color ShadowColor = new(0, 0, 0, 0.5f);

    public bool IsDirectional => GetComponent<Light>() is { Type: LightType.Directional };

    [Runtime]
    public bool Dirty
    {
        get => Transform.HasChanged;
        set => Transform.HasChanged = value;
    }
}
