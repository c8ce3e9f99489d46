/*
 * Gives collision tests a named object that owns one collider and acts as its transform. The
 * constructor sets up the collider, places it and then reports it as ready; after that, setting
 * Pos is enough to move it.
 */
using static Vexmoor.Core.Tests.Plane;

namespace Vexmoor.Core.Tests;

/// <summary>The owner of a solid circle, which places it and marks it dirty whenever it moves.</summary>
internal sealed class Body : ISimTransform
{
    public Body(CollisionManager world, string name, double x, double y, double radius = 0.5, Action<SimCollider>? setUp = null)
    {
        Name = name;
        Collider = world.AddCollider();
        Collider.SetCamp(0);
        Collider.Mask = Collider.CMask = Collider.TargetMask = Collider.TargetCMask = 1;
        Collider.IsEnable = true;
        Collider.Transform = this;
        Collider.UserData = this;
        Collider.SetCircle(Fix(radius));
        // This runs after the defaults, so a test can replace any of them, even the shape, but
        // before the body is placed.
        setUp?.Invoke(Collider);
        Pos = At(x, y);
        Collider.Ready();
    }

    public string Name { get; }

    public SimCollider Collider { get; }

    public Vector2d Pos
    {
        get;
        set
        {
            // Setting the same position again does not mark the collider dirty.
            if (field != value)
            {
                field = value;
                Collider.UpdateTransform();
                Collider.SetDirty();
            }
        }
    }

    public long Angle { get; set; }

    public long Scale => FixedMath.One;

    /// <summary>
    /// Mask stays set, so queries still find the body although its collision masks are empty.
    /// </summary>
    public static void Ghost(SimCollider collider) => collider.CMask = collider.TargetCMask = 0;

    public override string ToString() => Name;
}
