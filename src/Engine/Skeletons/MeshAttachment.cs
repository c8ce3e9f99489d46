/*
 * Supplies a mesh's points and triangles, either given or made as a grid, and checks them before
 * the loader assigns the picture.
 */
namespace Vexmoor.Engine;

/// <summary>A picture on triangles of its own that follow one bone.</summary>
public class MeshAttachment : SlotAttachment
{
    /// <summary>From (0, 0) at the picture's lower left to (1, 1). Without any, the corners of a grid of cells.</summary>
    public Vector2[] Points = [];

    public int[] Triangles = [];
    public int Columns = 1;
    public int Rows = 1;

    public override ReadOnlySpan<int> Indices => Triangles;

    protected override Vector2[] Shares => Points;

    private protected override void Load(SkeletonData data, IAttachmentLoader loader)
    {
        // Must come before the loader, whose call to Show computes Uvs and Vertices from Points.
        PrepareTriangles();
        loader.LoadMesh(this);
    }

    private protected void PrepareTriangles()
    {
        if (Points.Length == 0 && Columns > 0 && Rows > 0)
        {
            MakeGrid();
        }

        if (Triangles.Length == 0 || Triangles.Length % 3 != 0 || Triangles.Any(point => point < 0 || point >= Points.Length))
        {
            throw new FormatException($"The mesh '{Name}' needs triangles of three numbers each, from 0 to {Points.Length - 1}.");
        }
    }

    private void MakeGrid()
    {
        int stride = Columns + 1;
        Points =
        [
            .. Enumerable.Range(0, stride * (Rows + 1)).Select(i => new Vector2(i % stride, i / stride) / new Vector2(Columns, Rows)),
        ];
        // The filter skips each row's last point, which starts no cell. With two columns and one
        // row, stride is 3 and cells start at 0 and 1; the first gives 0, 3, 1 and 3, 4, 1, both
        // clockwise.
        Triangles = [.. Enumerable.Range(0, stride * Rows).Where(i => i % stride < Columns)
            .SelectMany(i => new[] { i, i + stride, i + 1, i + stride, i + stride + 1, i + 1 })];
    }
}
