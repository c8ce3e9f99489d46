namespace Vexmoor.Simulation;

/// <summary>The body of an entity kind. The solid masks are folded into the plain ones when a collider is built.</summary>
public sealed class ResMetaPhysics2D
{
    public CampCheckType Cct = CampCheckType.All;

    /// <summary>The layers that the body is on.</summary>
    public PhysicsLayer Mask;

    /// <summary>The layers that it is solid on.</summary>
    public PhysicsLayer CMask;

    /// <summary>The layers that it detects.</summary>
    public PhysicsLayer TargetMask;

    /// <summary>The layers that it is solid against.</summary>
    public PhysicsLayer TargetCMask;

    public ColliderFlag Flag;

    /// <summary>Of two overlapping solid bodies the one with the lower priority is pushed.</summary>
    public int Priority;

    public Vector2d Offset;
    public ShapeDefine Def = new() { Type = ShapeType.Circle };
    public Physics2DExtraShape[] ExtraShapes = [];
}

public sealed class Physics2DExtraShape
{
    public Vector2d Offset;

    /// <summary>Takes the main shape's four masks in place of those below.</summary>
    public bool ShareMask = true;

    public PhysicsLayer Mask;
    public PhysicsLayer CMask;
    public PhysicsLayer TargetMask;
    public PhysicsLayer TargetCMask;
    public ShapeDefine Def = new() { Type = ShapeType.Circle };
}

[Flags]
public enum PhysicsLayer : uint
{
    Grid = 1,
    Unit = 2,
    Bullet = 4,
    _ = 1u << 31,
    All = uint.MaxValue,
}
