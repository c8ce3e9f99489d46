/*
 * Compares the glyph fields stored beside the bold font with those that a face without stored
 * fields gives for the same glyphs.
 */
using SkiaSharp;

namespace Vexmoor.Engine.Tests;

public sealed class StoredGlyphsTests() : UITest(DisplayMode.None)
{
    [Fact]
    public void TheBuiltFieldsAreThoseThatWouldBePainted()
    {
        string font = Path.Combine(Assets.ContentFolder, "fonts/Inter-Bold.ttf");
        var face = new FontFace(SKTypeface.FromFile(font), stored: []);
        Dictionary<ushort, GlyphField> stored = StoredGlyphs.Read(Path.ChangeExtension(font, StoredGlyphs.Extension));

        Assert.Equal(94, stored.Values.Count(field => !field.Pixels.IsEmpty));
        foreach ((ushort glyph, GlyphField field) in stored.Reverse())
        {
            GlyphField painted = face.FieldOf(glyph);
            // Record equality would not look into the pixels, so they are blanked here and
            // compared value by value below.
            Assert.Equal(painted with { Pixels = default }, field with { Pixels = default });
            Assert.Equal(painted.Pixels.ToArray(), field.Pixels.ToArray());
        }
    }
}
