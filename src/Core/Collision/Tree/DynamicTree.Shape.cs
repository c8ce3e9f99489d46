/*
 * Keeps the tree's structure: where a leaf is attached, how it is taken out and how heights stay
 * balanced. InsertLeaf picks a sibling by box perimeter and puts a new parent above both;
 * RemoveLeaf drops the parent and moves the sibling up. Both then call Refit, which climbs to the
 * root, rebalancing and recomputing boxes and heights. TakePlace changes the link from above and
 * SetChildren the links below, so a restructuring step needs both. RebuildBottomUp discards the
 * inner nodes and joins the leaves again.
 */
namespace Vexmoor.Core;

public sealed partial class DynamicTree<T>
{
    /// <summary>Builds the tree anew from its leaves, always joining the two subtrees that make the smallest box. Slow.</summary>
    public void RebuildBottomUp()
    {
        var roots = new FastList<int>();
        for (int id = 0; id < _nodes.Length; id++)
        {
            // Height tells the slots apart: 0 is a leaf, more is an inner node and a negative one
            // is free.
            if (_nodes[id].Height == 0)
            {
                roots.Add(id);
            }
            else if (_nodes[id].Height > 0)
            {
                // A tree of n leaves has n - 1 inner nodes, so the slots freed here are just
                // enough for the joins below.
                FreeNode(id);
            }
        }

        while (roots.Count > 1)
        {
            (int first, int second) = ClosestPair(roots);
            int parent = AllocateNode();
            SetChildren(parent, roots[first], roots[second]);
            // The second index is always the larger, so removing it leaves the entry at first in
            // place.
            roots.FastRemoveAt(second);
            roots[first] = parent;
        }

        _root = roots.Count > 0 ? roots[0] : NullNodeId;
    }

    /// <summary>
    /// Tries all pairs anew for every join; on a tie the earliest pair stays.
    /// </summary>
    private (int First, int Second) ClosestPair(FastList<int> ids)
    {
        ((int, int) best, long smallest) = ((0, 1), long.MaxValue);
        for (int i = 0; i < ids.Count; i++)
        {
            for (int j = i + 1; j < ids.Count; j++)
            {
                if (Union(ids[i], ids[j]).GetPerimeter() is var perimeter && perimeter < smallest)
                {
                    (best, smallest) = ((i, j), perimeter);
                }
            }
        }

        return best;
    }

    private void InsertLeaf(int leaf)
    {
        if (_root == NullNodeId)
        {
            (_root, _nodes[leaf].Parent) = (leaf, NullNodeId);
            return;
        }

        int sibling = FindSibling(leaf);
        int parent = AllocateNode();
        // Has to come before SetChildren, which overwrites the sibling's Parent, the link that
        // TakePlace reads.
        TakePlace(sibling, parent);
        SetChildren(parent, sibling, leaf);
        Refit(parent);
    }

    private int FindSibling(int leaf)
    {
        int id = _root;
        while (_nodes[id] is { IsLeaf: false } node)
        {
            long combined = Union(id, leaf).GetPerimeter();
            // Going deeper enlarges this node's box in any case, and that growth is charged to
            // both children. With a perimeter of 10 that grows to 40, stopping costs 80 and going
            // on starts at 60, so leaves whose unions measure 38 and 39 cost 98 and 99, and the
            // search stops here.
            long inherited = 2 * (combined - node.Aabb.GetPerimeter());
            long cost1 = DescentCost(node.Child1, leaf) + inherited;
            long cost2 = DescentCost(node.Child2, leaf) + inherited;
            if (2 * combined < Math.Min(cost1, cost2))
            {
                break;
            }

            id = cost1 < cost2 ? node.Child1 : node.Child2;
        }

        return id;
    }

    /// <summary>
    /// Beside a leaf a whole new box is needed, so its full perimeter counts; an inner child's box
    /// exists already and only its growth counts.
    /// </summary>
    private long DescentCost(int child, int leaf) =>
        Union(child, leaf).GetPerimeter() - (_nodes[child].IsLeaf ? 0 : _nodes[child].Aabb.GetPerimeter());

    private void RemoveLeaf(int leaf)
    {
        if (leaf == _root)
        {
            _root = NullNodeId;
            return;
        }

        int parent = _nodes[leaf].Parent;
        int sibling = _nodes[parent].Child1 == leaf ? _nodes[parent].Child2 : _nodes[parent].Child1;
        // The leaf's own slot is left allocated, so MoveProxy can insert it again under the same
        // id.
        TakePlace(parent, sibling);
        FreeNode(parent);
        // This is now the former grandparent, or NullNodeId if the sibling became the root, and
        // then nothing is left to refit.
        Refit(_nodes[sibling].Parent);
    }

    private void Refit(int from)
    {
        for (int id = from; id != NullNodeId; id = _nodes[id].Parent)
        {
            // Another node may have risen into this place, and the climb must go on from that one.
            id = Balance(id);
            SetChildren(id, _nodes[id].Child1, _nodes[id].Child2);
        }
    }

    // The much taller child rises above its parent, keeps its own taller child and hands the other one down.
    private int Balance(int id)
    {
        // A copy, as is child below, so the old links can still be read after TakePlace and
        // SetChildren have changed the array.
        Node node = _nodes[id];
        if (node.Height < 2 || Math.Abs(Lean(node)) <= 1)
        {
            return id;
        }

        bool secondRises = Lean(node) > 0;
        int risen = secondRises ? node.Child2 : node.Child1;
        Node child = _nodes[risen];
        (int kept, int handed) = Lean(child) < 0 ? (child.Child1, child.Child2) : (child.Child2, child.Child1);
        TakePlace(id, risen);
        // The lowered node comes first, because the risen one takes its box and height from it.
        // With child heights 0 and 2, the latter over 1 and 0, the lowered node gets height 1 and
        // the risen one 2, where the subtree had 3 before.
        SetChildren(id, secondRises ? node.Child1 : handed, secondRises ? handed : node.Child2);
        SetChildren(risen, id, kept);
        return risen;
    }

    /// <summary>
    /// Positive when the second child is the taller one.
    /// </summary>
    private int Lean(in Node node) => _nodes[node.Child2].Height - _nodes[node.Child1].Height;

    private AABB2d Union(int a, int b) => AABB2d.CombineFrom(ref _nodes[a].Aabb, ref _nodes[b].Aabb);

    private void SetChildren(int id, int child1, int child2)
    {
        ref Node node = ref _nodes[id];
        node.Child1 = child1;
        node.Child2 = child2;
        node.Aabb = Union(child1, child2);
        node.Height = 1 + Math.Max(_nodes[child1].Height, _nodes[child2].Height);
        _nodes[child1].Parent = _nodes[child2].Parent = id;
    }

    /// <summary>
    /// The old node keeps its own links, so the caller must give it new ones or free it.
    /// </summary>
    private void TakePlace(int old, int successor)
    {
        int parent = _nodes[successor].Parent = _nodes[old].Parent;
        if (parent == NullNodeId)
        {
            _root = successor;
        }
        else if (_nodes[parent].Child1 == old)
        {
            _nodes[parent].Child1 = successor;
        }
        else
        {
            _nodes[parent].Child2 = successor;
        }
    }
}
