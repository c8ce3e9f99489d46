/*
 * Answers which colliders a circle or sector meets, and works out the pushes that a circle would
 * get at a place. Each query walks the cells under the circle's box through Search, which sifts by
 * camp and layer and uses visit stamps so that a collider filling several cells comes up once. The
 * caller's filter and an exact test then decide, and the walk stops early where one hit is enough.
 * TestCollision takes the same walk, but sorts the pushes into two ranges.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

public sealed partial class CollisionManager
{
    /// <summary>Asks the shapes themselves, so it never finds sectors, arcs and polygons.</summary>
    public bool CircleTest(Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter = null)
    {
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            // The filter runs before the shape test, so it also sees colliders that do not touch
            // the circle; a call to it is no hit.
            if (Passes(collider, filter) && shape.CircleTest(pos, radius))
            {
                return true;
            }
        }

        return false;
    }

    /// <inheritdoc cref="CircleTest"/>
    public void QueryCircle(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter, Action<SimCollider> callback)
    {
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (Passes(collider, filter) && shape.CircleTest(pos, radius))
            {
                // Runs in the middle of the walk along the cells' node chains, so the callback
                // must not refile colliders with RefreshGrid or UnfillGrid, which relink those
                // nodes.
                callback(collider);
            }
        }
    }

    /// <inheritdoc cref="CircleTest"/>
    public SimCollider? FindNearestInCircle(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter = null)
    {
        SimCollider? nearest = null;
        long least = long.MaxValue;
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            // Measured to the shape's position, not its rim: a wide body that covers the point can
            // lose to a small one whose centre is closer. On a tie the first met stays.
            long distance = pos.FastDistance(shape.Pos);
            if (Passes(collider, filter) && distance < least && shape.CircleTest(pos, radius))
            {
                (nearest, least) = (collider, distance);
            }
        }

        return nearest;
    }

    /// <summary>Goes by bounding circles. The caller gives the list back to its pool.</summary>
    public List<SimCollider> GetCollidersIncircle(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<SimCollider, bool>? filter = null)
    {
        List<SimCollider> result = NewResult<SimCollider>();
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            // Here the bounds are tested first, so the filter sees only colliders that overlap.
            if (BoundsOverlap(shape, pos, radius) && Passes(collider, filter))
            {
                result.Add(collider);
            }
        }

        return result;
    }

    /// <summary>Goes by the colliders' centres; the sector opens by half the angle to each side of the direction.</summary>
    public bool SectorTest(
        Vector2d pos, long radius, Vector2d dir, long angle, uint campId, CampCheckType cct, uint mask,
        Func<SimCollider, bool>? filter = null)
    {
        (Vector2d from, Vector2d to) = GetSectorEdges(dir, angle);
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (Passes(collider, filter) && shape.SectorTest(pos, 0, radius, from, to))
            {
                return true;
            }
        }

        return false;
    }

    /// <inheritdoc cref="SectorTest"/>
    public void QuerySector(
        Vector2d pos, long radius, Vector2d dir, long angle, uint campId, CampCheckType cct, uint mask,
        Func<SimCollider, bool>? filter, Action<SimCollider> callback)
    {
        (Vector2d from, Vector2d to) = GetSectorEdges(dir, angle);
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (Passes(collider, filter) && shape.SectorTest(pos, 0, radius, from, to))
            {
                callback(collider);
            }
        }
    }

    /// <summary>The range of the pushes that a circle would get here: from everything, and from static colliders and edges alone.</summary>
    public void TestCollision(
        Vector2d pos, long radius, out Vector2d offsetMin, out Vector2d offsetMax, out Vector2d staticMin, out Vector2d staticMax,
        uint campId, CampCheckType cct, uint cmask, uint targetCMask, Func<SimCollider, bool>? filter = null)
    {
        // The ranges start at zero and so contain it: pushes of 3 and 5 along x give 0 to 5, not 3
        // to 5.
        offsetMin = offsetMax = staticMin = staticMax = Vector2d.Zero;
        var box = AABB2d.Around(pos, radius);
        // The target layers sift only whole cells here; for the single collider CanCollision
        // decides, since it weighs both masks.
        Sieve sieve = StartSearch(campId, cct, targetCMask) with { AnyLayer = true };
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(box, sieve))
        {
            var output = default(CollisionOutput);
            if (!collider.CanCollision(SimColliderExtensions.GetCampMask(campId), sieve.Camps, cmask, targetCMask)
                || !Passes(collider, filter) || !CollisionTester.TestCollision(pos, radius, shape, ref output))
            {
                continue;
            }

            if (collider.IsStatic)
            {
                Widen(ref staticMin, ref staticMax, output.CollisionOffset);
            }
            else
            {
                // A collider that is not static counts for a third of its push: 9 widens the range
                // to 3, where a static one would widen it to 9.
                Widen(ref offsetMin, ref offsetMax, output.CollisionOffset / 3);
            }
        }

        if ((_edgeMask & targetCMask) != 0)
        {
            Widen(ref staticMin, ref staticMax, PushOntoBoard(box));
        }

        // Comes last, because until here the offsets hold only the pushes of non-static colliders;
        // now they take in the static range too.
        offsetMin = Vector2d.Min(offsetMin, staticMin);
        offsetMax = Vector2d.Max(offsetMax, staticMax);
    }

    /// <summary>
    /// Each axis widens by itself, so a corner of the range may be a push that nothing gave: (3, 0)
    /// and (0, 2) make the maximum (3, 2).
    /// </summary>
    private static void Widen(ref Vector2d min, ref Vector2d max, Vector2d push) =>
        (min, max) = (Vector2d.Min(min, push), Vector2d.Max(max, push));

    /// <summary>
    /// Compares squares to spare a root. Circles that just touch do not overlap: radii 2 and 3 at
    /// distance 5 give 25 &lt; 25.
    /// </summary>
    private static bool BoundsOverlap(CollisionShape shape, Vector2d pos, long radius) =>
        shape.Pos.SqrDistance(pos) < FixSquare(shape.BoundRaidus + radius);

    /// <summary>
    /// The division cuts toward zero on both sides, so an odd angle stays symmetric: 91 turns by
    /// -45 and 45.
    /// </summary>
    private static (Vector2d From, Vector2d To) GetSectorEdges(Vector2d dir, long angle) =>
        (dir.Rotated(-angle / 2).Normalized, dir.Rotated(angle / 2).Normalized);
}
