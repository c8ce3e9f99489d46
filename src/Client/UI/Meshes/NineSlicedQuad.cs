/*
 * Lays 4 by 4 vertices over a rectangle and joins them into nine cells, so that border and centre
 * stretch apart from each other. Resize stores new sizes and asks for a rebuild, which runs Build
 * at once or before a camera draws. Code that writes the fields directly has to set WantRebuild
 * itself, as nothing here watches them.
 */
namespace Vexmoor.Client;

/// <summary>A stretchable frame with the material of its renderer, given by sizes in units and four points of the texture.</summary>
public sealed class NineSlicedQuad : BuiltMesh
{
    /// <summary>
    /// Compared with squared distances, so a move of less than 0.00001 units is skipped.
    /// </summary>
    private const float SameSize = 1e-10f;

    public Pivot Pivot = Pivot.Center;
    public Vector2 SizeTotal = Vector2.One;
    public Vector2 SizeCenter = Vector2.One;
    public Vector2 UvMinTotal;
    public Vector2 UvMinCenter;
    public Vector2 UvMaxCenter = Vector2.One;
    public Vector2 UvMaxTotal = Vector2.One;
    public bool FillCenter = true;

    public void Resize(Vector2 total, Vector2 center, bool rebuildNow)
    {
        if (Vector2.DistanceSquared(total, SizeTotal) < SameSize && Vector2.DistanceSquared(center, SizeCenter) < SameSize)
        {
            return;
        }

        SizeTotal = total;
        SizeCenter = center;
        WantRebuild = true;
        if (rebuildNow)
        {
            Rebuild();
        }
    }

    /// <summary>The border keeps its width.</summary>
    public void Resize(Vector2 total, bool rebuildNow) => Resize(total, SizeCenter + (total - SizeTotal), rebuildNow);

    protected override void Build()
    {
        static float ShareOf(float part, float whole) => MathF.Abs(whole) >= 1e-6f ? part / whole : 0.5f;

        Vector2 low = UvMinCenter - UvMinTotal, both = low + UvMaxTotal - UvMaxCenter;
        Vector2 outer = Pivot.MiddleOf(SizeTotal) - SizeTotal / 2;
        // The border is split in proportion to the texture's two margins: 4 units with margins of
        // 0.1 and 0.3 become 1 and 3. Without margins it is halved.
        Vector2 inner = outer + (SizeTotal - SizeCenter) * new Vector2(ShareOf(low.X, both.X), ShareOf(low.Y, both.Y));
        ReadOnlySpan<Vector2> places = [outer, inner, inner + SizeCenter, outer + SizeTotal];
        ReadOnlySpan<Vector2> uvs = [UvMinTotal, UvMinCenter, UvMaxCenter, UvMaxTotal];
        for (int i = 0; i < 16; i++)
        {
            (int row, int column) = Math.DivRem(i, 4);
            AddVertex(new Vector2(places[column].X, places[row].Y), new Vector2(uvs[column].X, uvs[row].Y), Color.White);
            // Cell (1, 1) is the centre; leaving it out drops its two triangles but keeps all 16
            // vertices.
            if (row < 3 && column < 3 && (FillCenter || (row, column) != (1, 1)))
            {
                AddIndices(i, i + 4, i + 1, i + 1, i + 4, i + 5);
            }
        }
    }
}
