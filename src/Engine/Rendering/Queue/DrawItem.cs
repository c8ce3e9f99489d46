namespace Vexmoor.Engine;

/// <summary>
/// One entry of a render queue. For a geometry stream First and Count are a range of its indices; for a mesh they are the place of
/// the instance data and the number of copies.
/// </summary>
internal record struct DrawItem(DrawSettings Settings, object Geometry, int First, int Count, int Submesh = 0, int Stride = 1)
{
    /// <summary>For flat geometry that faces a UI camera: the area of the UI's plane that holds it, if that is known.</summary>
    public Rect? Area { get; set; }

    /// <summary>For a graphic whose picture may be kept: it changes with anything that the graphic's look depends on. Otherwise 0.</summary>
    public long Digest { get; set; }

    /// <summary>Takes in an item that is drawn the same way and whose data follows directly.</summary>
    public bool TryExtend(in DrawItem next)
    {
        if (next.Geometry != Geometry || next.Submesh != Submesh || next.Stride != Stride || next.First != First + (Count * Stride)
            || !Settings.SameAs(next.Settings))
        {
            return false;
        }

        Count += next.Count;
        Area = next.Area is { } added ? Area?.Union(added) : null;
        return true;
    }
}

/// <summary>All that must be equal for two draws to become one.</summary>
internal readonly record struct DrawSettings(Material Material, Texture? Texture, PropertyBlock? Values)
{
    public bool SameAs(in DrawSettings other) =>
        Material == other.Material && Texture == other.Texture && Values == other.Values;
}

/// <summary>The place of an item in the order of drawing.</summary>
internal readonly record struct DrawOrder(int Layer, int Order, int Queue, long Group, int Index) : IComparable<DrawOrder>
{
    public static long ByKind(Material material, Mesh? mesh) => ((long)material.Id << 32) | (uint)(mesh?.Id ?? 0);

    public static long FarToNear(float distance)
    {
        // The bits of a float order like the float itself, but backwards below zero.
        int bits = BitConverter.SingleToInt32Bits(distance);
        return bits < 0 ? bits & int.MaxValue : -bits;
    }

    public int CompareTo(DrawOrder other)
    {
        if (Layer != other.Layer)
        {
            return Layer.CompareTo(other.Layer);
        }

        if (Order != other.Order)
        {
            return Order.CompareTo(other.Order);
        }

        if (Queue != other.Queue)
        {
            return Queue.CompareTo(other.Queue);
        }

        return Group != other.Group ? Group.CompareTo(other.Group) : Index.CompareTo(other.Index);
    }
}
