/*
 * Ties two nearby colliders together. Create takes a pair from the pool, and Initialize enters it
 * in both contact lists and fixes how a push is shared. UpdateState then moves the status on,
 * testing the shapes only while Dirty is set, and hands an overlap to SolveCollision. Recycle
 * unlinks the pair before pooling it.
 */
namespace Vexmoor.Core;

/// <summary>The contact between two colliders that are near each other: its state, its place, and who gives way.</summary>
public sealed class CollisionPair : SingleLinkNode<CollisionPair>
{
    /// <summary>
    /// Lies in C1's contact list and names C2; _entry2 is the mirror image, so C1 is read from
    /// _entry2.
    /// </summary>
    private readonly CollisionInfo _entry1;
    private readonly CollisionInfo _entry2;
    private CollisionStatusWrapper _state;
    private int _pushDivisor1;
    private int _pushDivisor2;

    public CollisionPair()
    {
        _entry1 = new CollisionInfo(this);
        _entry2 = new CollisionInfo(this);
    }

    public uint Key { get; private set; }

    /// <summary>The collider whose search found the pair.</summary>
    public SimCollider C1 => _entry2.Other;

    public SimCollider C2 => _entry1.Other;

    public CollisionStatus Status => _state.Status;

    public bool InCollision => Status > CollisionStatus.Exit;

    /// <summary>The point of the latest contact.</summary>
    public Vector2d CollisionPos { get; private set; }

    /// <summary>The shapes are tested in the coming evaluation; else the state is carried over and nothing is pushed.</summary>
    public bool Dirty { get; set; }

    /// <summary>
    /// The order of the ids does not matter: 7 and 3 give (3 &lt;&lt; 16) + 7 = 196615 both ways.
    /// Keys are unique only while ids stay below 65536.
    /// </summary>
    public static uint GetKey(uint id1, uint id2) => (Math.Min(id1, id2) << 16) + Math.Max(id1, id2);

    public static CollisionPair Create(SimCollider c1, SimCollider c2)
    {
        CollisionPair pair = ObjectPool<CollisionPair>.DefaultAlloc();
        pair.Initialize(c1, c2);
        return pair;
    }

    public void Initialize(SimCollider c1, SimCollider c2)
    {
        Key = GetKey(c1.Id, c2.Id);
        _entry1.Other = c2;
        _entry2.Other = c1;
        _entry1.AddToList(ref c1.CollisionList);
        _entry2.AddToList(ref c2.CollisionList);
        // Worked out once here, so a later change of IsStatic or Priority does not reach a live
        // pair.
        _pushDivisor1 = GetPushDivisor(c1, c2);
        _pushDivisor2 = GetPushDivisor(c2, c1);
        _state = default;
        CollisionPos = Vector2d.Zero;
        Dirty = true;
    }

    public void Uninitialize()
    {
        Key = 0;
        // C1 and C2 are read through the entries, so both removals must come before the Other
        // fields are cleared.
        _entry1.RemoveFromList(ref C1.CollisionList);
        _entry2.RemoveFromList(ref C2.CollisionList);
        _entry1.Other = null!;
        _entry2.Other = null!;
    }

    public void Recycle()
    {
        Uninitialize();
        this.RecycleToObjectPool();
    }

    public void UpdateState()
    {
        if (!Dirty)
        {
            // Enter becomes Stay and Exit becomes None, so neither outlasts one evaluation even
            // without a test.
            _state.Status = InCollision ? CollisionStatus.Stay : CollisionStatus.None;
            return;
        }

        Dirty = false;
        // Enter (2) and Stay (3) both shift to Exit (1); a hit below adds 2 and makes that Stay.
        _state.Step();
        var output = default(CollisionOutput);
        if (C1 is { IsEnable: true, Shape: { } shape1 } && C2 is { IsEnable: true, Shape: { } shape2 } && C1.NeedCheck(C2)
            && CollisionTester.GetCollisionOffset(shape1, shape2, ref output))
        {
            _state.SetCollid();
            CollisionPos = output.CollisionPos;
            SolveCollision(ref output);
        }
    }

    public void SolveCollision(ref CollisionOutput output)
    {
        if (!C1.PushesWith(C2.CMask, C2.TargetCMask))
        {
            return;
        }

        if (_pushDivisor1 != 0)
        {
            C1.Push(output.CollisionOffset / _pushDivisor1, output.CollisionPos);
        }

        if (_pushDivisor2 != 0)
        {
            C2.Push(-output.CollisionOffset / _pushDivisor2, output.CollisionPos);
        }
    }

    // 0 means that the collider is not pushed.
    private static int GetPushDivisor(SimCollider own, SimCollider other)
    {
        // Beside a static collider the other takes half the offset. Otherwise the lower Priority
        // takes all of it, and equal ones take a third each, which leaves a third of the overlap.
        if (own.IsStatic || other.IsStatic)
        {
            return own.IsStatic ? 0 : 2;
        }

        return own.Priority == other.Priority ? 3 : own.Priority < other.Priority ? 1 : 0;
    }
}
