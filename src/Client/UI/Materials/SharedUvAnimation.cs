namespace Vexmoor.Client;

/// <summary>Scrolls the texture of a shared material, and puts it back when its last user is disabled.</summary>
public sealed class SharedUvAnimation : SharedMaterialAnimation
{
    /// <summary>Textures a second.</summary>
    public Vector2 Vel;

    protected override Playing Begin(Material material) => new Scroll(material, material.MainTextureOffset, Vel);

    private sealed class Scroll(Material material, Vector2 origin, Vector2 speed) : Playing
    {
        // Whole repeats are left out: after hours a float would be too coarse for a smooth scroll.
        public override void Show(double time) =>
            TextureWindow.SetOffset(material, origin + new Vector2((float)(speed.X * time % 1), (float)(speed.Y * time % 1)));

        public override void End() => TextureWindow.SetOffset(material, origin);
    }
}
