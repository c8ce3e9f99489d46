namespace Vexmoor.Client;

/// <summary>Plays a sheet of equal frames on a shared material: all who use it show the same frame.</summary>
public sealed class SharedTextureAnimation : SharedMaterialAnimation
{
    public int TileX = 1;
    public int TileY = 1;

    /// <summary>The seconds of one pass.</summary>
    public float AnimTime = 1;

    protected override Playing Begin(Material material) => new Sheet(material, TileX, TileY, AnimTime);

    private sealed class Sheet(Material material, int columns, int rows, float seconds) : Playing
    {
        public override void Show(double time) =>
            TextureWindow.Write(material.Values, material,
                TextureWindow.OfFrame(TextureWindow.FrameAt(time, seconds, columns * rows), columns, rows));
    }
}
