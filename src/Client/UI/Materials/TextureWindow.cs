namespace Vexmoor.Client;

/// <summary>The scale and offset by which a shader reads its textures: (scale x, scale y, offset x, offset y).</summary>
internal static class TextureWindow
{
    private static readonly int AlphaTransform = ShaderIds.Of("_AlphaTex_ST");

    /// <summary>Frames count row by row from the top left. A sheet has at least one.</summary>
    public static Vector4 OfFrame(int frame, int columns, int rows)
    {
        (columns, rows) = (Math.Max(1, columns), Math.Max(1, rows));
        int count = columns * rows;
        (int row, int column) = Math.DivRem((frame % count + count) % count, columns);
        return new Vector4(1, 1, column, rows - 1 - row) / new Vector4(columns, rows, columns, rows);
    }

    /// <summary>Which of that many frames shows at a time, when all of them take so many seconds and repeat.</summary>
    public static int FrameAt(double time, float seconds, int count) => seconds > 0 ? (int)(time / seconds % 1 * count) : 0;

    /// <summary>A material with a separate alpha texture gets the same window for it.</summary>
    public static void Write(PropertyBlock values, Material? material, Vector4 window)
    {
        values.SetVector(ShaderIds.MainTextureTransform, window);
        if (material?.HasProperty(AlphaTransform) == true)
        {
            values.SetVector(AlphaTransform, window);
        }
    }

    public static void SetOffset(Material material, Vector2 offset) =>
        Write(material.Values, material, new Vector4(material.MainTextureScale, offset.X, offset.Y));
}
