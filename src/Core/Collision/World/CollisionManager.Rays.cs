/*
 * Casts segments through the grid and tells whether a shape can be seen from a point. The RayCast
 * forms and RayCastAll build a ray and a sieve and hand them to Cast, which follows the cells
 * along the segment and stops as its goal demands. GetObjectsInRay searches the segment's whole
 * box instead. IsInSight walks like Cast, but with its own counter and stamps, so the area search
 * that calls it keeps its place.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Core;

public sealed partial class CollisionManager
{
    /// <summary>
    /// How far Cast goes: AnyHit ends at the first hit, NearestHit finishes the cell that holds
    /// one, AllHits follows the cells to the end.
    /// </summary>
    private enum RayGoal
    {
        AnyHit,
        NearestHit,
        AllHits,
    }

    public bool RayCast(
        Vector2d start, Vector2d end, bool ignoreStart, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter = null)
    {
        var ray = RayCastInput.Between(start, end, ignoreStart);
        return Cast(ref ray, end, StartSearch(campId, cct, mask), filter, RayGoal.AnyHit) is not null;
    }

    /// <summary>The nearest hit among the colliders of the first cell that has one, which need not be the nearest of all.</summary>
    public bool RayCast(
        Vector2d start, Vector2d end, bool ignoreStart, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter,
        [NotNullWhen(true)] out SimCollider? hitCollider, out long dist)
    {
        var ray = RayCastInput.Between(start, end, ignoreStart);
        hitCollider = Cast(ref ray, end, StartSearch(campId, cct, mask), filter, RayGoal.NearestHit);
        // Cast has shortened the ray to the hit, so this is the hit's distance; without a hit it
        // is still the ray's full reach.
        dist = ray.MaxDistance;
        return hitCollider is not null;
    }

    public void RayCastAll(
        Vector2d start, Vector2d end, bool ignoreStart, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter,
        Action<SimCollider> callback)
    {
        var ray = RayCastInput.Between(start, end, ignoreStart);
        Cast(ref ray, end, StartSearch(campId, cct, mask), filter, RayGoal.AllHits, callback);
    }

    /// <summary>In the order of the cells under the segment's box, not along the ray. The caller gives the list back to its pool.</summary>
    public List<T> GetObjectsInRay<T>(Vector2d start, Vector2d end, uint campId, CampCheckType cct, uint mask) where T : class
    {
        List<T> result = NewResult<T>();
        var ray = RayCastInput.Between(start, end);
        var hit = default(RayCastOutput);
        // Sorted on each axis, because the segment may run in any direction while a box needs its
        // minimum first.
        var box = new AABB2d(Vector2d.Min(start, end), Vector2d.Max(start, end));
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(box, StartSearch(campId, cct, mask)))
        {
            if (collider.UserData is T item && shape.RayCast(ref ray, ref hit))
            {
                result.Add(item);
            }
        }

        return result;
    }

    /// <summary>When it looks for the nearest hit, the ray ends at that hit afterwards.</summary>
    private SimCollider? Cast(
        ref RayCastInput ray, Vector2d end, Sieve sieve, Func<SimCollider, bool>? filter, RayGoal goal, Action<SimCollider>? onHit = null)
    {
        // A ray without length hits nothing, even when it starts inside a collider.
        if (ray.MaxDistance == 0)
        {
            return null;
        }

        SimCollider? nearest = null;
        var hit = default(RayCastOutput);
        using RayWalk walk = StartWalk(ray.StartPos, end);
        // Leaves after the first cell with a hit. A wide body filed in this cell may be struck
        // only cells later, behind something filed in between.
        while (nearest is null && walk.Cells.GetNext(out int x, out int y))
        {
            // Next moves the node on before it returns, so the loop has no step of its own. The
            // walk is clamped to the board, as CellAt needs.
            for (GridNode? node = sieve.Enter(CellAt(x, y)); sieve.Next(ref node) is { } collider;)
            {
                if (!Passes(collider, filter) || !collider.Shape!.RayCast(ref ray, ref hit))
                {
                    continue;
                }

                switch (goal)
                {
                    case RayGoal.AnyHit:
                        return collider;
                    case RayGoal.NearestHit:
                        (nearest, ray.MaxDistance) = (collider, hit.Distance);
                        break;
                    default:
                        onHit?.Invoke(collider);
                        break;
                }
            }
        }

        return nearest;
    }

    /// <summary>Casts toward the near side of the shape's box. It has stamps of its own, because it runs inside an area search.</summary>
    private bool IsInSight(Vector2d eye, CollisionShape shape, uint blockMask)
    {
        if (blockMask == 0)
        {
            return true;
        }

        // A new version for each call, so a blocker that fills several cells is tested once per
        // line of sight.
        _sightVersion++;
        (Vector2d min, Vector2d max) = shape.Aabb;
        // Each axis is chosen by itself: from (0, 0), a box from 4 to 6 on both axes is aimed at
        // in its corner (4, 4), while an eye level with the centre aims at the centre.
        var target = new Vector2d(NearSide(eye.x, shape.Pos.x, min.x, max.x), NearSide(eye.y, shape.Pos.y, min.y, max.y));
        var ray = RayCastInput.Between(eye, target);
        var hit = default(RayCastOutput);
        using RayWalk walk = StartWalk(eye, target);
        while (walk.Cells.GetNext(out int x, out int y))
        {
            GridInfo cell = CellAt(x, y);
            for (GridNode? node = (cell.Mask & blockMask) != 0 ? cell.Nodes : null; node is not null; node = node.Next)
            {
                SimCollider blocker = node.Collider;
                // Camps play no part, so a blocker of any camp hides the target. One without a
                // shape hides nothing, as null is not true.
                if (Stamp(ref blocker.SearchVersion2, _sightVersion) && (blocker.Mask & blockMask) != 0
                    && blocker.Shape?.RayCast(ref ray, ref hit) == true)
                {
                    return false;
                }
            }
        }

        return true;
    }

    private static long NearSide(long eye, long center, long min, long max) => eye == center ? center : eye < center ? min : max;

    private RayWalk StartWalk(Vector2d start, Vector2d end)
    {
        // The smallest step inside the far edges; a point on the edge itself would fall in cell
        // _width, which does not exist.
        Vector2d lastOnBoard = BoardSize - new Vector2d(1, 1);
        return new(Rasterizer.Alloc(start.Clamp(Vector2d.Zero, lastOnBoard), end.Clamp(Vector2d.Zero, lastOnBoard), GridSize));
    }

    /// <summary>Each cast walks by itself, so that its filter may cast again.</summary>
    private readonly record struct RayWalk(Rasterizer Cells) : IDisposable
    {
        /// <summary>
        /// The using declarations call this on each way out, early returns included, so the
        /// Rasterizer goes back every time.
        /// </summary>
        public void Dispose() => Cells.Recycle();
    }
}
