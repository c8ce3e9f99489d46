namespace Vexmoor.Client;

/// <summary>Something that casts a flat shadow, once it is added to the <see cref="LightShadow2DManager"/>.</summary>
public abstract class Shadow2D : Component
{
    [Runtime]
    public virtual bool Dirty
    {
        get => Transform.HasChanged;
        set => Transform.HasChanged = value;
    }

    /// <summary>A light that is not directional leaves the shadow as it is.</summary>
    public abstract void UpdateShadow(Light2D light);
}
