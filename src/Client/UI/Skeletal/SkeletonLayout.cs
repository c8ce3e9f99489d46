/*
 * Flattens a skeleton's draw order into parts and submeshes, and turns these into index lists.
 * Read comes first and replaces the earlier result; WriteTriangles then picks the parts of one
 * submesh from it. SkeletonMeshes compares the parts with those that a mesh was made from, to see
 * whether its triangles still hold.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>What decides the triangles of a skeleton's mesh: what each slot shows, which way round, and where submeshes begin.</summary>
internal sealed class SkeletonLayout
{
    private readonly List<Part> _parts = [];

    public ReadOnlySpan<Part> Parts => CollectionsMarshal.AsSpan(_parts);

    /// <summary>One for each submesh; none for one that shows nothing.</summary>
    public List<Material?> Materials { get; } = [];

    public int VertexCount { get; private set; }

    public void Read(SkeletonRenderer source, Skeleton skeleton)
    {
        _parts.Clear();
        Materials.Clear();
        Materials.Add(null);
        VertexCount = 0;
        for (int i = 0; i < skeleton.DrawOrder.Length; i++)
        {
            SkeletonSlot slot = skeleton.DrawOrder[i];
            if (slot.Shown is not { Region.Page: var page } shown || (shown is MeshAttachment && !source.renderMeshes))
            {
                continue;
            }

            // Slots with materials A, A, B give submeshes 0, 0, 1. A separator opens a new one
            // even for the same material, but not while its slot is skipped above.
            if ((_parts.Count > 0 && Materials[^1] != page.Material) || source.submeshSeparatorSlots.Contains(slot))
            {
                Materials.Add(null);
            }

            Materials[^1] = page.Material;
            _parts.Add(new Part(i, shown, source.frontFacing && slot.Bone.IsMirrored, Materials.Count - 1, VertexCount));
            VertexCount += shown.Uvs.Length;
        }
    }

    public void WriteTriangles(int submesh, List<int> indices)
    {
        indices.Clear();
        foreach (Part part in _parts)
        {
            ReadOnlySpan<int> own = part.Submesh == submesh ? part.Attachment.Indices : [];
            for (int i = 0; i < own.Length; i++)
            {
                // A flipped part takes 2, 1, 0 for 0, 1, 2 and 5, 4, 3 for 3, 4, 5, which reverses
                // the winding of each triangle.
                indices.Add(part.FirstVertex + own[part.IsFlipped ? i + 2 - 2 * (i % 3) : i]);
            }
        }
    }

    public readonly record struct Part(int Slot, SlotAttachment Attachment, bool IsFlipped, int Submesh, int FirstVertex);
}
