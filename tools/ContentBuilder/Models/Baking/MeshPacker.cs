/*
 * Add turns corners, three to a triangle, into indices of shared vertices and files them in lists
 * for surface, floor, outline and shadow; ToMesh copies what has been collected. Equal packed
 * vertices share one index, also across calls of Add.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>How triangles take part in the picture.</summary>
public readonly record struct SurfaceUse(bool HasOutline, bool CastsShadow, bool IsFloor = false);

/// <summary>Collects triangles into one mesh with shared vertices.</summary>
public sealed class MeshPacker
{
    /// <summary>
    /// Vertices keep the order in which they were added, so a vertex's place among the keys is its
    /// index. Removing or reordering entries would break the index lists.
    /// </summary>
    private readonly OrderedDictionary<ModelVertex, int> _indexOf = [];
    private readonly List<int> _surface = [];
    private readonly List<int> _outline = [];
    private readonly List<int> _floor = [];
    private readonly List<int> _casters = [];

    public MeshPacker Add(IReadOnlyList<Corner> corners, SurfaceUse use)
    {
        var seen = new List<int>();
        foreach (Corner[] front in corners.Chunk(3))
        {
            seen.AddRange(front.Select(corner => IndexOf(Pack(corner, corner.Normal))));
            if (front[0].IsTwoSided)
            {
                // The back is the same triangle with reversed corner order and flipped normals, so
                // it faces and is lit the other way.
                seen.AddRange(Enumerable.Reverse(front).Select(corner => IndexOf(Pack(corner, -corner.Normal))));
            }
        }

        (use.IsFloor ? _floor : _surface).AddRange(seen);
        if (use.CastsShadow)
        {
            _casters.AddRange(seen);
        }

        if (use.HasOutline)
        {
            // Outline triangles are wound the other way round than the surface.
            _outline.AddRange(corners.Chunk(3).SelectMany(Enumerable.Reverse).Select(corner => IndexOf(PackOutline(corner))));
        }

        return this;
    }

    public ModelMesh ToMesh() => new([.. _indexOf.Keys], [.. _surface], [.. _outline], [.. _floor], [.. _casters]);

    /// <summary>
    /// Grain is dropped when Finish.W is not above 0, so corners that differ only in grain share a
    /// vertex. The normal is moved from -1..1 to 0..1 to fit a colour: (0, 1, 0) becomes (0.5, 1,
    /// 0.5).
    /// </summary>
    private static ModelVertex Pack(Corner corner, Vector3 normal) => new(
        Rounded(corner.Position),
        corner.Paint.Finish.W > 0 ? Rounded(corner.Grain) : default,
        Color.FromVector(new Vector4(normal * 0.5f + new Vector3(0.5f), 0)),
        Color.FromVector(new Vector4(corner.Rgb, corner.Openness)),
        Color.FromVector(corner.Paint.Finish),
        (byte)corner.Part, corner.Paint.IsTeam, IsOutline: false);

    /// <summary>
    /// Grain and openness are levelled so that they don't split outline vertices.
    /// </summary>
    private static ModelVertex PackOutline(Corner corner) =>
        Pack(corner with { Grain = default, Openness = 1 }, corner.OutlineNormal) with { IsOutline = true };

    /// <summary>To a power of two: the last bits differ between equal points, and zeros pack well.</summary>
    private static Vector3 Rounded(Vector3 point) => Vector3.Round(point * 8192) / 8192;

    /// <summary>
    /// A new vertex gets the count before it was added, which is Count - 1 afterwards; a known one
    /// keeps its index.
    /// </summary>
    private int IndexOf(ModelVertex vertex) => _indexOf.TryAdd(vertex, _indexOf.Count) ? _indexOf.Count - 1 : _indexOf[vertex];
}
