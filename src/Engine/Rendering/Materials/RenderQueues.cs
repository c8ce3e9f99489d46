namespace Vexmoor.Engine;

/// <summary>The usual places in the order of drawing.</summary>
public static class RenderQueues
{
    public const int Solid = 2000;

    /// <summary>Up to here draws of one queue are grouped by material and mesh; after it they go from far to near.</summary>
    public const int LastSolid = 2500;
    public const int Transparent = 3000;
}
