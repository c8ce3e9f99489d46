/*
 * Answers ray queries over a fixed set of triangles. The constructor stores the triangles and
 * calls Split, which sorts them in place and lays the boxes out in one array, parents before
 * children. Cast runs through that array once from front to back, without a stack, jumping over
 * the boxes that the ray misses.
 */
using System.Runtime.CompilerServices;

namespace Vexmoor.ContentBuilder;

/// <summary>A tree of boxes over triangles that answers what a ray meets first.</summary>
public sealed class TriangleTree
{
    private const int LeafSize = 4;
    private readonly Triangle[] _triangles;
    private readonly Node[] _nodes;
    private int _nodeCount;

    /// <summary>
    /// Each three corners in a row are one triangle, kept as its first corner and two edges.
    /// </summary>
    public TriangleTree(IReadOnlyList<Corner> corners)
    {
        _triangles = new Triangle[corners.Count / 3];
        for (int i = 0; i < _triangles.Length; i++)
        {
            Vector3 first = corners[3 * i].Position;
            _triangles[i] = new Triangle(first, corners[3 * i + 1].Position - first, corners[3 * i + 2].Position - first);
        }

        // Only groups of five or more are split, so a leaf below the root has at least two
        // triangles and the nodes stay fewer than the triangles. The extra place is for the root
        // when there are no triangles.
        _nodes = new Node[_triangles.Length + 1];
        Split(0, _triangles.Length, new float[_triangles.Length]);
    }

    /// <summary>The distance to the first triangle, or <paramref name="reach"/> when none is nearer.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float Cast(Vector3 origin, Vector3 direction, float reach, out bool fromBehind)
    {
        fromBehind = false;
        // The tiny addend turns a direction component of 0 into a factor of 1e12 instead of
        // infinity, which times 0 would be NaN.
        Vector3 inverse = Vector3.One / (direction + new Vector3(1e-12f));
        for (int index = 0; index < _nodeCount;)
        {
            ref Node node = ref _nodes[index];
            Vector3 a = (node.Low - origin) * inverse, b = (node.High - origin) * inverse;
            Vector3 near = Vector3.MinNative(a, b), far = Vector3.MaxNative(a, b);
            // The ray is inside the box between enter and leave. Clamping to 0 and reach also
            // rejects boxes behind the origin or beyond the nearest hit so far.
            float enter = float.MaxNative(float.MaxNative(near.X, near.Y), float.MaxNative(near.Z, 0));
            float leave = float.MinNative(float.MinNative(far.X, far.Y), float.MinNative(far.Z, reach));
            if (enter > leave)
            {
                index = node.After;
                continue;
            }

            // The next node is the first child or, after a leaf, the next branch. Inner nodes have
            // a count of 0, so the loop below does nothing for them.
            index++;
            foreach (ref Triangle triangle in _triangles.AsSpan(node.First, node.Count))
            {
                Vector3 across = Vector3.Cross(direction, triangle.Second), offset = origin - triangle.Origin;
                var other = Vector3.Cross(offset, triangle.First);
                // The sign of facing tells the side: it is negative when the ray runs along the
                // triangle's normal and so comes from behind.
                float facing = Vector3.Dot(triangle.First, across), scale = 1 / facing;
                float u = Vector3.Dot(offset, across) * scale, v = Vector3.Dot(direction, other) * scale;
                float distance = Vector3.Dot(triangle.Second, other) * scale;
                // A ray parallel to the triangle makes scale huge or infinite, and the last test
                // rejects it. The least distance of 1e-4 ignores triangles right at the origin.
                // The single & evaluates all tests without branching.
                if (u >= 0 & v >= 0 & u + v <= 1 & distance > 1e-4f & distance < reach & Math.Abs(facing) > 1e-10f)
                {
                    (reach, fromBehind) = (distance, facing < 0);
                }
            }
        }

        return reach;
    }

    /// <summary>
    /// Builds the node for a range of triangles and, below it, its two halves. Sorting stays inside
    /// the range, so ranges of finished nodes keep their triangles.
    /// </summary>
    private void Split(int first, int count, float[] keys)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Triangle triangle in _triangles.AsSpan(first, count))
        {
            low = Vector3.Min(low, triangle.Origin + Vector3.Min(Vector3.Zero, Vector3.Min(triangle.First, triangle.Second)));
            high = Vector3.Max(high, triangle.Origin + Vector3.Max(Vector3.Zero, Vector3.Max(triangle.First, triangle.Second)));
        }

        // The place is taken before the children are built, so the parent comes first; the node is
        // written last, when _nodeCount is the first index after its subtree.
        int index = _nodeCount++;
        if (count > LeafSize)
        {
            Vector3 size = high - low;
            int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
            for (int i = first; i < first + count; i++)
            {
                // The sum of the three corners along the longest axis, three times the centre,
                // which sorts the same without a division.
                keys[i] = (3 * _triangles[i].Origin + _triangles[i].First + _triangles[i].Second)[axis];
            }

            Array.Sort(keys, _triangles, first, count);
            // Halving by count, not by space, keeps the depth small even when centres coincide: 9
            // triangles become 4 and 5, and the 5 become 2 and 3.
            Split(first, count / 2, keys);
            Split(first + count / 2, count - count / 2, keys);
        }

        // Gives flat boxes some thickness, so that rounding doesn't make a ray miss them.
        var margin = new Vector3(1e-5f);
        _nodes[index] = new Node(low - margin, high + margin, first, count > LeafSize ? 0 : count, _nodeCount);
    }

    private readonly record struct Triangle(Vector3 Origin, Vector3 First, Vector3 Second);

    /// <summary>Nodes lie in depth-first order; <paramref name="After"/> is the first one that is not below this one.</summary>
    private readonly record struct Node(Vector3 Low, Vector3 High, int First, int Count, int After);
}
