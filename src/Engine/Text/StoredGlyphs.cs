using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Vexmoor.Engine;

/// <summary>
/// The fields of a font's commonest glyphs, made by the content build so that a new window need not paint its letters first.
/// </summary>
public static class StoredGlyphs
{
    /// <summary>The file lies beside the font's, with this ending.</summary>
    public const string Extension = ".glyphs";

    /// <summary>What the file for a font holds: all of ASCII.</summary>
    public static void Write(BinaryWriter writer, byte[] fontFile)
    {
        using SKTypeface typeface = SKTypeface.FromData(SKData.CreateCopy(fontFile)) ?? throw new InvalidDataException("This is no font.");
        var face = new FontFace(typeface, stored: []);
        using var buffer = new Buffer();
        for (char character = ' '; character <= '~'; character++)
        {
            buffer.ClearContents();
            buffer.AddUtf16([character]);
            buffer.GuessSegmentProperties();
            face.Shape(buffer);
            ushort glyph = (ushort)buffer.GetGlyphInfoSpan()[0].Codepoint;
            GlyphField field = face.FieldOf(glyph);
            writer.Write(glyph);
            foreach (int number in (ReadOnlySpan<int>)[field.Left, field.Top, field.Width, field.Height])
            {
                writer.Write((short)number);
            }

            writer.Write(field.Pixels.Span);
        }
    }

    /// <summary>What a missing or cut file lacks is painted when it is first shown.</summary>
    internal static Dictionary<ushort, GlyphField> Read(string path)
    {
        const int HeadLength = 5 * sizeof(short);
        byte[] bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
        Dictionary<ushort, GlyphField> fields = [];
        for (int at = 0; at + HeadLength <= bytes.Length;)
        {
            ushort glyph = (ushort)Next();
            short left = Next();
            short top = Next();
            short width = Next();
            short height = Next();
            if (width < 0 || height < 0 || width * height > bytes.Length - at)
            {
                break;
            }

            fields[glyph] = new GlyphField(left, top, width, height, bytes.AsMemory(at, width * height));
            at += width * height;

            short Next() => BitConverter.ToInt16(bytes, (at += sizeof(short)) - sizeof(short));
        }

        return fields;
    }
}
