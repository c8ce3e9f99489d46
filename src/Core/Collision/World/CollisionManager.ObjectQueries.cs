using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

// These return the colliders' user objects of a class. Lists come from the default pool, in search order; the caller gives them back.
public sealed partial class CollisionManager
{
    /// <inheritdoc cref="CircleTest"/>
    public T? FindNearestInCircle<T>(Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null)
        where T : class
    {
        T? nearest = null;
        long least = long.MaxValue;
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            long distance = pos.FastDistance(shape.Pos);
            if (distance < least && collider.GetObject(filter) is { } item && shape.CircleTest(pos, radius))
            {
                (nearest, least) = (item, distance);
            }
        }

        return nearest;
    }

    /// <summary>Of the centres strictly inside the circle, the one of the highest priority, and of those the nearest.</summary>
    /// <param name="priorityChecker">Gets a candidate and the best priority so far, which starts at 0, and gives the candidate's.</param>
    /// <param name="blockMask">Layers that block the line of sight; the candidate's own count too.</param>
    public T? FindNearestObjectIncircle<T>(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<T, int, int>? priorityChecker = null, uint blockMask = 0)
        where T : class
    {
        T? best = null;
        long bestDistance = FixSquare(radius);
        int bestPriority = 0;
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (collider.UserData is not T item)
            {
                continue;
            }

            int priority = priorityChecker?.Invoke(item, bestPriority) ?? bestPriority;
            long distance = shape.Pos.SqrDistance(pos);
            long toBeat = priority > bestPriority ? FixSquare(radius) : bestDistance;
            if (priority >= bestPriority && distance < toBeat && IsInSight(pos, shape, blockMask))
            {
                best = item;
                bestDistance = distance;
                bestPriority = priority;
            }
        }

        return best;
    }

    /// <summary>The first object whose bounding circle overlaps the circle and that no collider of the blocking layers hides.</summary>
    public T? FindObjectInCircle<T>(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null, uint blockMask = 0)
        where T : class => FindRandomObjectInCircle(pos, radius, campId, cct, mask, 0, filter, blockMask);

    /// <summary>Takes the k-th candidate when k + 2 divides the seed, else the last; without blocking layers always the first.</summary>
    public T? FindRandomObjectInCircle<T>(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, long randomSeed, Func<T, bool>? filter = null,
        uint blockMask = 0) where T : class
    {
        T? picked = null;
        long divisor = 2;
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (BoundsOverlap(shape, pos, radius) && collider.GetObject(filter) is { } item && IsInSight(pos, shape, blockMask))
            {
                picked = item;
                if (blockMask == 0 || Rem(randomSeed, divisor++) == 0)
                {
                    break;
                }
            }
        }

        return picked;
    }

    /// <summary>Goes by bounding circles, so it finds every kind of shape.</summary>
    public List<T> GetObjectsIncircle<T>(Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null)
        where T : class
    {
        List<T> result = NewResult<T>();
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (BoundsOverlap(shape, pos, radius) && collider.GetObject(filter) is { } item)
            {
                result.Add(item);
            }
        }

        return result;
    }

    /// <summary>Goes by centres.</summary>
    public List<T> GetObjectsPosIncircle<T>(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null) where T : class
    {
        List<T> result = NewResult<T>();
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (shape.Pos.SqrDistance(pos) < FixSquare(radius) && collider.GetObject(filter) is { } item)
            {
                result.Add(item);
            }
        }

        return result;
    }

    /// <inheritdoc cref="GetObjectsPosIncircle"/>
    public bool CheckObjectsPosIncircle<T>(
        Vector2d pos, long radius, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null) where T : class
    {
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius, campId, cct, mask))
        {
            if (shape.Pos.SqrDistance(pos) < FixSquare(radius) && collider.GetObject(filter) is not null)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>By bounding circles. The inner bound is squared whatever its sign, so a large body near the centre is missed.</summary>
    public List<T> GetObjectsInAnnulus<T>(
        Vector2d pos, long radius, long halfWidth, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null) where T : class
    {
        List<T> result = NewResult<T>();
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, radius + halfWidth, campId, cct, mask))
        {
            long distance = shape.Pos.SqrDistance(pos);
            long slack = halfWidth + shape.BoundRaidus;
            if (distance >= FixSquare(radius - slack) && distance <= FixSquare(radius + slack) && collider.GetObject(filter) is { } item)
            {
                result.Add(item);
            }
        }

        return result;
    }

    /// <inheritdoc cref="SectorTest"/>
    public List<T> GetObjectsInSector<T>(
        Vector2d pos, long radius, Vector2d dir, long angle, uint campId, CampCheckType cct, uint mask, Func<T, bool>? filter = null)
        where T : class => GetObjectsInSector(pos, 0, radius, dir, angle, campId, cct, mask, filter);

    /// <inheritdoc cref="SectorTest"/>
    public List<T> GetObjectsInSector<T>(
        Vector2d pos, long minRadius, long maxRadius, Vector2d dir, long angle, uint campId, CampCheckType cct, uint mask,
        Func<T, bool>? filter = null) where T : class
    {
        List<T> result = NewResult<T>();
        (Vector2d from, Vector2d to) = GetSectorEdges(dir, angle);
        foreach ((SimCollider? collider, CollisionShape? shape) in Search(pos, maxRadius, campId, cct, mask))
        {
            if (collider.GetObject(filter) is { } item && shape.SectorTest(pos, minRadius, maxRadius, from, to))
            {
                result.Add(item);
            }
        }

        return result;
    }
}
