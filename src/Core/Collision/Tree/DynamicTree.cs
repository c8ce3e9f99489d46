namespace Vexmoor.Core;

/// <summary>
/// A balanced tree of boxes. Each object is a leaf, its proxy, whose box has a margin, so that most moves change nothing.
/// Proxy ids are not checked.
/// </summary>
public sealed partial class DynamicTree<T>
{
    public const int NullNodeId = -1;
    public const long AabbExtension = FixedMath.One;
    public const long AabbMultiplier = FixedMath.Two;

    private const int FreeHeight = -1;

    private Node[] _nodes = [];
    private int _root = NullNodeId;
    private int _freeList = NullNodeId;

    public int CreateProxy(ref AABB2d aabb, T userData)
    {
        int proxyId = AllocateNode();
        _nodes[proxyId].Aabb = Enlarged(aabb);
        _nodes[proxyId].UserData = userData;
        InsertLeaf(proxyId);
        return proxyId;
    }

    public void DestroyProxy(int proxyId)
    {
        RemoveLeaf(proxyId);
        FreeNode(proxyId);
    }

    /// <summary>False while the box stays inside the proxy's. A new box also reaches ahead, the way the object moves.</summary>
    public bool MoveProxy(int proxyId, ref AABB2d aabb, Vector2d displacement)
    {
        if (_nodes[proxyId].Aabb.Contains(ref aabb))
        {
            return false;
        }

        RemoveLeaf(proxyId);
        (Vector2d min, Vector2d max) = Enlarged(aabb);
        Vector2d ahead = displacement.FixMul(AabbMultiplier);
        _nodes[proxyId].Aabb = new(Vector2d.Min(min, min + ahead), Vector2d.Max(max, max + ahead));
        InsertLeaf(proxyId);
        return true;
    }

    public T GetUserData(int proxyId) => _nodes[proxyId].UserData;

    public AABB2d GetFatAABB(int proxyId) => _nodes[proxyId].Aabb;

    public int GetHeight() => _root == NullNodeId ? 0 : _nodes[_root].Height;

    public int ComputeHeight() => _root == NullNodeId ? 0 : ComputeHeight(_root);

    public int ComputeHeight(int nodeId) =>
        _nodes[nodeId] is { IsLeaf: false } node ? 1 + Math.Max(ComputeHeight(node.Child1), ComputeHeight(node.Child2)) : 0;

    public int GetMaxBalance() => _nodes.Select(node => node.Height > 1 ? Math.Abs(Lean(node)) : 0).DefaultIfEmpty().Max();

    /// <summary>The perimeters of all boxes over that of the root; smaller is better.</summary>
    public long GetAreaRatio() => _root == NullNodeId
        ? 0
        : FixedMath.FixDiv(_nodes.Sum(node => node.Aabb.GetPerimeter()), _nodes[_root].Aabb.GetPerimeter());

    public void ShiftOrigin(Vector2d newOrigin)
    {
        foreach (ref Node node in _nodes.AsSpan())
        {
            node.Aabb = new(node.Aabb.Min - newOrigin, node.Aabb.Max - newOrigin);
        }
    }

    private static AABB2d Enlarged(AABB2d box)
    {
        var margin = new Vector2d(AabbExtension, AabbExtension);
        return new(box.Min - margin, box.Max + margin);
    }

    private int AllocateNode()
    {
        if (_freeList == NullNodeId)
        {
            int used = _nodes.Length;
            Array.Resize(ref _nodes, Math.Max(16, 2 * used));
            for (int slot = _nodes.Length - 1; slot >= used; slot--)
            {
                FreeNode(slot);
            }
        }

        int id = _freeList;
        _freeList = _nodes[id].Parent;
        _nodes[id] = new Node { Parent = NullNodeId, Child1 = NullNodeId, Child2 = NullNodeId };
        return id;
    }

    private void FreeNode(int id)
    {
        _nodes[id] = new Node { Parent = _freeList, Height = FreeHeight };
        _freeList = id;
    }

    private struct Node
    {
        public AABB2d Aabb;

        // Of a free slot: the next free one.
        public int Parent;
        public int Child1;
        public int Child2;
        public int Height;
        public T UserData;

        public readonly bool IsLeaf => Child1 == NullNodeId;
    }
}
