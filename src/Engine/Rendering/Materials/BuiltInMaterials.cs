namespace Vexmoor.Engine;

/// <summary>The materials that renderers draw with while they have none. They are shared: copy one before changing it.</summary>
public static class BuiltInMaterials
{
    /// <summary>Unlit, blended, seen from both sides.</summary>
    public static Material Sprite => field is { IsAlive: true } ? field : field = new Material("Sprites/Default");

    public static Material Lit => field is { IsAlive: true } ? field : field = new Material("Mesh/Lit");

    internal static Material BlobShadow => field is { IsAlive: true } ? field : field = new Material("Sprites/BlobShadow");
}
