namespace Vexmoor.Engine;

/// <summary>
/// Masks of any shape. Every pixel has a level, 0 at first. To mask, draw the shape with (Push, n), the content with (Inside, n + 1)
/// and the shape again with (Pop, n + 1). Push and Pop draw no colour and count every pixel that the shader does not discard.
/// </summary>
public readonly record struct Stencil(StencilUse Use, int Level);

public enum StencilUse
{
    None,
    Inside,
    Push,
    Pop,
}
