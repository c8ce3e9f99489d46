namespace Vexmoor.Core;

/// <summary>An entry of a collider's contact list: one of its pairs, and the collider on the other side.</summary>
public sealed class CollisionInfo(CollisionPair pair) : LinkNode<CollisionInfo>
{
    public CollisionPair Pair { get; } = pair;

    public SimCollider Other { get; internal set; } = null!;
}
