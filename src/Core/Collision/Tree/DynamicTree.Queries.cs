namespace Vexmoor.Core;

public interface IDynmicTreeRayCastHandler
{
    /// <summary>0 ends the cast, a positive answer is the ray's new length, a negative one changes nothing.</summary>
    long OnHitTreeNode(RayCastInput input, int nodeId);
}

public sealed partial class DynamicTree<T>
{
    /// <summary>Reports the proxies whose boxes overlap the box, until the callback answers false.</summary>
    public void Query(Func<int, bool> callback, ref AABB2d aabb)
    {
        if (_root != NullNodeId)
        {
            Query(_root, callback, ref aabb);
        }
    }

    /// <summary>Reports the proxies whose boxes the ray meets, not in the order of their distance.</summary>
    public void RayCast(IDynmicTreeRayCastHandler handler, ref RayCastInput input)
    {
        RayCastInput ray = input with { IgnoreStart = false };
        if (_root != NullNodeId)
        {
            RayCast(_root, handler, ref ray);
        }
    }

    private static bool Meets(in RayCastInput ray, AABB2d box)
    {
        Vector2d end = ray.StartPos + ray.Direction.FixMul(ray.MaxDistance);
        var segment = new AABB2d(Vector2d.Min(ray.StartPos, end), Vector2d.Max(ray.StartPos, end));
        Vector2d across = ray.Direction.rotatedLeft;
        return box.TestOverlap(ref segment) && FixedMath.Abs(across.Dot(ray.StartPos - box.Center)) <= across.Abs().Dot(box.Extents);
    }

    // Both walks answer whether to go on.
    private bool Query(int id, Func<int, bool> callback, ref AABB2d aabb)
    {
        Node node = _nodes[id];
        if (!node.Aabb.TestOverlap(ref aabb))
        {
            return true;
        }

        return node.IsLeaf ? callback(id) : Query(node.Child2, callback, ref aabb) && Query(node.Child1, callback, ref aabb);
    }

    private bool RayCast(int id, IDynmicTreeRayCastHandler handler, ref RayCastInput ray)
    {
        Node node = _nodes[id];
        if (!Meets(ray, node.Aabb))
        {
            return true;
        }

        if (!node.IsLeaf)
        {
            return RayCast(node.Child2, handler, ref ray) && RayCast(node.Child1, handler, ref ray);
        }

        long answer = handler.OnHitTreeNode(ray, id);
        if (answer > 0)
        {
            ray.MaxDistance = answer;
        }

        return answer != 0;
    }
}
