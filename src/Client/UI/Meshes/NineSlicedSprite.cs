/*
 * Turns the sprite's pixel borders into a grid of 4 by 4 vertices: PixPerUnit gives their widths
 * in the scene, the sprite's own pixel size their shares of the texture.
 */
namespace Vexmoor.Client;

/// <summary>A sprite in the scene that stretches between its borders, which keep their size.</summary>
public sealed class NineSlicedSprite : TintedSpriteMesh
{
    public Pivot Pivot = Pivot.Center;

    protected override void BuildShape()
    {
        Edges border = Sprite!.Border;
        Vector2 low = new(border.Left, border.Bottom), high = new(border.Right, border.Top);
        Vector2 half = SizeInUnits / 2, middle = Pivot.MiddleOf(SizeInUnits), pixels = Sprite.Rect.Size;
        // A left border of 30 pixels at 100 per unit, on a width of 1, ends at 0.3 - 0.5 = -0.2.
        // The limits stop it at the far edge of a smaller rectangle.
        ReadOnlySpan<Vector2> places =
        [
            -half, Vector2.Min(low / PixPerUnit - half, half), Vector2.Max(half - high / PixPerUnit, -half), half,
        ];
        ReadOnlySpan<Vector2> shares = [Vector2.Zero, low / pixels, Vector2.One - high / pixels, Vector2.One];
        for (int column = 0; column < 4; column++)
        {
            for (int row = 0; row < 4; row++)
            {
                int first = Vertices.Count;
                AddVertex(new Vector2(places[column].X, places[row].Y) + middle, UvAt(new Vector2(shares[column].X, shares[row].Y)), Color);
                if (column < 3 && row < 3)
                {
                    // Vertices run up each column, so + 1 is the one above and + 4 the one to the
                    // right.
                    AddIndices(first, first + 1, first + 4, first + 4, first + 1, first + 5);
                }
            }
        }
    }
}
