/*
 * Sums up pushes and applies them to the owner in one go. Both Push overloads only add to
 * TotalMove and TotalRot; ApplyAndDispatchEvent writes the sums to Transform, clears them, and
 * then tells EventHandler of the pairs. Without a Transform the sums stay and keep growing until
 * ClearPush runs.
 */
namespace Vexmoor.Core;

public sealed partial class SimCollider
{
    /// <summary>A push is waiting to be applied.</summary>
    public bool Moved { get; private set; }

    public Vector2d TotalMove { get; private set; }

    public long TotalRot { get; private set; }

    /// <summary>Moves the owner by the step's pushes, then reports the contacts. A handler that throws is logged.</summary>
    public void ApplyAndDispatchEvent()
    {
        if (Moved && Transform is { } transform)
        {
            transform.Pos += TotalMove;
            transform.Angle += TotalRot;
            ClearPush();
        }

        // The handler is read again for each entry, because a handler may call Reset, which sets
        // it to null.
        for (CollisionInfo? entry = CollisionList; entry is not null && EventHandler is not null; entry = entry.Next)
        {
            if (entry.Pair.Status != CollisionStatus.None && (entry.Other.Mask & TargetMask) != 0)
            {
                Report(entry);
            }
        }
    }

    internal void Push(Vector2d move)
    {
        Moved = true;
        TotalMove += move;
    }

    internal void Push(Vector2d move, Vector2d contact)
    {
        Vector2d arm = Has(ColliderFlag.Rotatable) ? contact - Pos : Vector2d.Zero;
        long armLength = arm.Normalize();
        if (armLength < FixedMath.Epsilon)
        {
            Push(move);
            return;
        }

        // With a contact 2 to the right, arm is (1, 0); a move of (3, 4) gives along = 3 and turn
        // = sqrt(25 - 9) / 2 = 2, so it moves by (3, 0) and turns by +2.
        long along = arm.Dot(move);
        long turn = FixedMath.FixDiv(FixedMath.FixSqrt(move.SqrMagnitude() - FixedMath.FixSquare(along)), armLength);
        Push(arm.FixMul(along));
        TotalRot += arm.Cross(move) > 0 ? turn : -turn;
    }

    private void ClearPush()
    {
        Moved = false;
        TotalMove = Vector2d.Zero;
        TotalRot = 0;
    }

    private void Report(CollisionInfo entry)
    {
        try
        {
            EventHandler!(this, entry.Other, entry.Pair);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
