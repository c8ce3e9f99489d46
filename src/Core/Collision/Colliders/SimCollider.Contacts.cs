namespace Vexmoor.Core;

// Plain questions ask for what this collider looks for; the "invert" ones for what looks for this collider.
public sealed partial class SimCollider
{
    /// <summary>One entry for each of its pairs, the newest first.</summary>
    public CollisionInfo? CollisionList;

    /// <summary>Whether it touches a collider of these layers.</summary>
    public bool HasContract(uint mask) => new Contacts<SimCollider>(CollisionList, layers: mask).MoveNext();

    /// <summary>Whether it touches this very collider.</summary>
    public bool CheckContract(SimCollider? c) => FindPair(c) is { InCollision: true };

    public bool HasContactColliders() => HasContract(TargetMask);

    public Contacts<SimCollider> GetContactColliders() => new(CollisionList, layers: TargetMask);

    public Contacts<SimCollider> GetInvertContactColliders() => new(CollisionList, seeking: Mask);

    public Contacts<T> GetContactObjects<T>(uint mask = uint.MaxValue) where T : class => new(CollisionList, layers: TargetMask & mask);

    public Contacts<T> GetInvertContactObjects<T>() where T : class => new(CollisionList, seeking: Mask);

    public Contacts<T> GetInvertContactObjects<T>(uint mask) where T : class => new(CollisionList, layers: mask, seeking: Mask);

    /// <summary>Includes the objects that are near without touching.</summary>
    public Contacts<T> GetRobustContactObjects<T>() where T : class => new(CollisionList, layers: TargetMask, onlyTouching: false);

    public T? GetContactObject<T>(Func<T, bool>? predicate = null) where T : class => GetContactObjects<T>().Find(predicate);

    public T? GetInvertContactObject<T>(Func<T, bool>? predicate = null) where T : class => GetInvertContactObjects<T>().Find(predicate);

    /// <summary>Of equally near objects the first wins.</summary>
    public T? FindNearestInvertContactObject<T>(uint mask, Func<T, bool>? predicate = null) where T : class
    {
        T? nearest = null;
        long least = long.MaxValue;
        foreach (SimCollider other in new Contacts<SimCollider>(CollisionList, layers: mask, seeking: Mask))
        {
            long distance = Pos.FastDistance(other.Pos);
            if (distance < least && other.GetObject(predicate) is { } candidate)
            {
                (nearest, least) = (candidate, distance);
            }
        }

        return nearest;
    }

    /// <summary>The owner's object, when it is of the wanted class and the filter takes it.</summary>
    internal T? GetObject<T>(Func<T, bool>? filter) where T : class => UserData is T item && (filter is null || filter(item)) ? item : null;

    internal CollisionPair? FindPair(SimCollider? other)
    {
        CollisionInfo? entry = CollisionList;
        while (entry is not null && entry.Other != other)
        {
            entry = entry.Next;
        }

        return entry?.Pair;
    }
}
