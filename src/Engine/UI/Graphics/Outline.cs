namespace Vexmoor.Engine;

/// <summary>An outline, by default the theme's: ink, 2 wide. Around glyphs it is exact up to a fifth of the font size.</summary>
public sealed class Outline : Shadow
{
    private const int Directions = 8;

    public Outline() => (Color, Offset) = (Theme.Color("text.outline"), Vector2.Zero);

    public float Width { get; set => Change(ref field, value); } = 2;

    protected override void AddBehind(UIMesh mesh, UIMesh original)
    {
        if (Graphic is Text && original.Indices.Length * 2 == original.Vertices.Length * 3)
        {
            Span<UIVertex> copy = AddCopy(mesh, original, Offset, Color);
            for (int i = 0; i < copy.Length; i += 4)
            {
                Thicken(copy.Slice(i, 4));
            }

            return;
        }

        for (int i = 0; i < Directions; i++)
        {
            (float x, float y) = MathF.SinCos(i * MathF.Tau / Directions);
            AddCopy(mesh, original, Offset + new Vector2(x, y) * Width, Color);
        }
    }

    /// <summary>Lets a glyph's quad cover its whole field, and lays its edge further out in it.</summary>
    private void Thicken(Span<UIVertex> quad)
    {
        if (quad[0].Paint != UIVertex.Glyph)
        {
            return;
        }

        Vector2 texels = (quad[2].UV - quad[0].UV) * GlyphAtlas.Size;
        Vector3 right = (quad[1].Position - quad[0].Position) / texels.X, down = (quad[3].Position - quad[0].Position) / texels.Y;
        float reach = MathF.Min(Width / right.Length(), GlyphAtlas.Spread - 2.5f);
        for (int i = 0; i < 4; i++)
        {
            Vector2 outwards = new Vector2(i is 1 or 2 ? 1 : -1, i >= 2 ? 1 : -1) * (TextMesh.Trim - 0.5f);
            quad[i].Position += right * outwards.X + down * outwards.Y;
            quad[i].UV += outwards / GlyphAtlas.Size;
            quad[i].Paint = (byte)(UIVertex.Glyph * (1 - reach / GlyphAtlas.Spread));
        }
    }
}
