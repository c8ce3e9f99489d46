namespace Vexmoor.Core;

/// <summary>One collider in the list of one cell.</summary>
public sealed class GridNode : SingleLinkNode<GridNode>
{
    public SimCollider Collider { get; internal set; } = null!;
}

/// <summary>
/// One cell of the collision world, with the union of its colliders' masks, by which searches skip it.
/// The masks are renewed only when a collider enters or leaves, not when one changes its camp or layers.
/// </summary>
public sealed class GridInfo
{
    private GridNode? _nodes;

    /// <summary>The collider filed last comes first.</summary>
    public GridNode? Nodes => _nodes;

    public uint CampMask { get; private set; }

    public uint Mask { get; private set; }

    public uint TargetCampMask { get; private set; }

    public uint TargetMask { get; private set; }

    internal void Add(GridNode node)
    {
        node.AddToListS(ref _nodes);
        Include(node.Collider);
    }

    /// <summary>Returns the node that held the collider, which must be filed here.</summary>
    internal GridNode Remove(SimCollider collider)
    {
        GridNode removed = null!;
        CampMask = Mask = TargetCampMask = TargetMask = 0;
        ref GridNode? link = ref _nodes;
        while (link is { } node)
        {
            if (node.Collider == collider)
            {
                (removed, link) = (node, node.Next);
            }
            else
            {
                Include(node.Collider);
                link = ref node.Next;
            }
        }

        return removed;
    }

    private void Include(SimCollider collider)
    {
        if (collider.Mask != 0)
        {
            Mask |= collider.Mask;
            CampMask |= collider.CampMask;
        }

        TargetMask |= collider.TargetMask;
        TargetCampMask |= collider.TargetCampMask;
    }
}
