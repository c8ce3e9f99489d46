namespace Vexmoor.Client;

public static partial class Utility
{
    /// <summary>0xRRGGBBAA, each channel cut to its whole part.</summary>
    public static uint ToUint32(Color color) => ToUint24(color) << 8 | ToChannel(color.A);

    public static uint ToUint24(Color color) => ToChannel(color.R) << 16 | ToChannel(color.G) << 8 | ToChannel(color.B);

    public static Color RGBAToColor(uint color) => Color.FromRgba(color);

    /// <summary>Brightness and the two axes of hue, in the places of red, green and blue.</summary>
    public static Color Rgb2Yiq(Color c) => new(
        0.299f * c.R + 0.587f * c.G + 0.114f * c.B,
        0.595716f * c.R - 0.274453f * c.G - 0.321263f * c.B,
        0.211456f * c.R - 0.522591f * c.G + 0.311135f * c.B,
        c.A);

    public static Color Yiq2Rgb(Color c) =>
        new(c.R + 0.9563f * c.G + 0.621f * c.B, c.R - 0.2721f * c.G - 0.6474f * c.B, c.R - 1.107f * c.G + 1.7046f * c.B, c.A);

    private static uint ToChannel(float part) => (uint)(Mathf.Clamp01(part) * 255f);
}
