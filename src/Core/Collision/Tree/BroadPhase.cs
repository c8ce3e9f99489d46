/*
 * Turns the movement of colliders into candidate pairs, using a DynamicTree that stores their
 * enlarged boxes. New proxies, proxies that got a new box and touched ones are gathered in _moved.
 * UpdatePairs queries the tree with each of their boxes, AddPair collects what overlaps, and the
 * callback receives the colliders of each distinct pair. The pairs rest on enlarged boxes alone,
 * so the shapes themselves may still be apart.
 */
namespace Vexmoor.Core;

/// <summary>Keeps colliders in a tree of boxes and finds the pairs that those which moved may now form.</summary>
public sealed class BroadPhase
{
    private readonly DynamicTree<SimCollider> _tree = new();

    // In no particular order: the pairs are sorted.
    private readonly HashSet<int> _moved = [];
    private readonly List<(int Larger, int Smaller)> _pairs = [];
    /// <summary>
    /// Made once, so that a query needs no new delegate; AddPair learns whose box is being queried
    /// from _queryProxyId.
    /// </summary>
    private readonly Func<int, bool> _addPair;
    private int _proxyCount;
    private int _queryProxyId;

    public BroadPhase() => _addPair = AddPair;

    public int CreateProxy(ref AABB2d aabb, SimCollider collider)
    {
        int proxyId = _tree.CreateProxy(ref aabb, collider);
        _proxyCount++;
        TouchProxy(proxyId);
        return proxyId;
    }

    public void DestroyProxy(int proxyId)
    {
        // An id left here would make the next update query a freed slot, or a new proxy that took
        // the slot over.
        _moved.Remove(proxyId);
        _proxyCount--;
        _tree.DestroyProxy(proxyId);
    }

    public void MoveProxy(int proxyId, ref AABB2d aabb, Vector2d displacement)
    {
        if (_tree.MoveProxy(proxyId, ref aabb, displacement))
        {
            TouchProxy(proxyId);
        }
    }

    /// <summary>Has its pairs reported by the next update, although it did not move.</summary>
    public void TouchProxy(int proxyId) => _moved.Add(proxyId);

    public AABB2d GetFatAABB(int proxyId) => _tree.GetFatAABB(proxyId);

    public SimCollider GetUserData(int proxyId) => _tree.GetUserData(proxyId);

    public bool TestOverlap(int proxyIdA, int proxyIdB)
    {
        AABB2d other = GetFatAABB(proxyIdB);
        return GetFatAABB(proxyIdA).TestOverlap(ref other);
    }

    public int GetProxyCount() => _proxyCount;

    /// <summary>Reports each pair once, the smaller proxy id first, ordered by the larger id and then the smaller.</summary>
    public void UpdatePairs(Action<SimCollider, SimCollider> callback)
    {
        _pairs.Clear();
        foreach (int proxyId in _moved)
        {
            _queryProxyId = proxyId;
            AABB2d box = GetFatAABB(proxyId);
            _tree.Query(_addPair, ref box);
        }

        // Emptied before the callbacks run, so a proxy touched by one of them stays marked for the
        // next update.
        _moved.Clear();
        _pairs.Sort();
        for (int i = 0; i < _pairs.Count; i++)
        {
            // If 3 and 7 both moved, each finds the other and (7, 3) is listed twice. Sorting puts
            // equal pairs side by side, so comparing with the previous one is enough.
            if (i == 0 || _pairs[i] != _pairs[i - 1])
            {
                callback(GetUserData(_pairs[i].Smaller), GetUserData(_pairs[i].Larger));
            }
        }
    }

    public void Query(Func<int, bool> callback, ref AABB2d aabb) => _tree.Query(callback, ref aabb);

    public void Query(Func<int, bool> callback, Vector2d pos, long radius)
    {
        var box = AABB2d.Around(pos, radius);
        Query(callback, ref box);
    }

    public void RayCast(IDynmicTreeRayCastHandler handler, ref RayCastInput input) => _tree.RayCast(handler, ref input);

    public int GetTreeHeight() => _tree.GetHeight();

    public int GetTreeBalance() => _tree.GetMaxBalance();

    public long GetTreeQuality() => _tree.GetAreaRatio();

    public void ShiftOrigin(Vector2d newOrigin) => _tree.ShiftOrigin(newOrigin);

    private bool AddPair(int proxyId)
    {
        // A proxy's query also meets its own box.
        if (proxyId != _queryProxyId)
        {
            _pairs.Add((Math.Max(proxyId, _queryProxyId), Math.Min(proxyId, _queryProxyId)));
        }

        // Answering false would end the query and lose the remaining pairs.
        return true;
    }
}
