namespace Vexmoor.Engine;

/// <summary>How the pixels of a draw meet those that are there. A depth bias above 0 pushes faces away from the viewer.</summary>
public readonly record struct RenderState(BlendMode Blend, bool DepthTest, bool DepthWrite, CullMode Cull, bool ColorWrite, float DepthBias)
{
    public static RenderState Solid => new(BlendMode.Opaque, true, true, CullMode.Back, true, 0);
}

public enum BlendMode
{
    Opaque,

    /// <summary>The shader's colour is multiplied by its alpha already; colour without alpha adds light.</summary>
    Premultiplied,
    Alpha,
    Additive,

    /// <summary>source * (1 - target) + target.</summary>
    Screen,
    Multiply,
}

/// <summary>Which faces are left out.</summary>
public enum CullMode
{
    Back,
    Front,
    None,
}
