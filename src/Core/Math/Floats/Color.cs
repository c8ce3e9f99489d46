/*
 * Holds colours as four floats for calculation and as four bytes for storage, with implicit
 * conversions both ways. Hex text runs through TryParse to a 0xRRGGBBAA number, which FromRgba
 * splits into a Color32 that converts to a Color. The operators do not clamp, so parts can leave 0
 * to 1 until ToByte clamps them.
 */
using System.Globalization;

namespace Vexmoor.Core;

/// <summary>A colour with straight alpha, each part from 0 to 1.</summary>
public record struct Color
{
    public float R;
    public float G;
    public float B;
    public float A;

    public Color(float r, float g, float b, float a = 1f)
    {
        R = r;
        G = g;
        B = b;
        A = a;
    }

    public static Color White => new(1f, 1f, 1f);

    public static Color Black => new(0f, 0f, 0f);

    public static Color Clear => default;

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color operator *(Color color, float factor) => FromVector(color.ToVector() * factor);

    /// <summary>From the number 0xRRGGBBAA.</summary>
    public static Color FromRgba(uint rgba) => new Color32((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);

    public static Color FromVector(Vector4 parts) => new(parts.X, parts.Y, parts.Z, parts.W);

    public static Color Lerp(Color from, Color to, float t) => FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), Mathf.Clamp01(t)));

    /// <summary>Reads "#rgb", "#rrggbb" or "#rrggbbaa".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        // The length is tested first, so empty text returns false before text[0] is read.
        // AllowHexSpecifier accepts no sign or spaces.
        if (text.Length is not (4 or 7 or 9) || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, null, out uint value))
        {
            return false;
        }

        if (text.Length == 4)
        {
            // Spreads the digits to 0x0R0G0B, then 0x11 doubles each: #f80 goes from 0xF80 to
            // 0x0F0800 to 0xFF8800.
            value = ((value & 0xF00) << 8 | (value & 0xF0) << 4 | value & 0xF) * 0x11;
        }

        // Three or six digits carry no alpha, so the value moves up a byte and gets 0xFF, which is
        // opaque.
        color = FromRgba(text.Length == 9 ? value : value << 8 | 0xFF);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out Color color) ? color : throw new FormatException($"'{text}' is no colour. Write #rrggbb or #rrggbbaa.");

    public readonly Color WithAlpha(float alpha) => this with { A = alpha };

    public readonly Vector4 ToVector() => new(R, G, B, A);
}

/// <summary>A colour in four bytes, as vertices and pixels hold it.</summary>
public record struct Color32(byte R, byte G, byte B, byte A)
{
    public static implicit operator Color32(Color color) => new(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

    public static implicit operator Color(Color32 color) => new(color.R / 255f, color.G / 255f, color.B / 255f, color.A / 255f);

    /// <summary>
    /// Adding 0.5 makes the truncating cast round to nearest: 0.5 gives 128, and 1 gives 255.5, cut
    /// to 255.
    /// </summary>
    private static byte ToByte(float part) => (byte)(Mathf.Clamp01(part) * 255f + 0.5f);
}
