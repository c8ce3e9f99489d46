namespace Vexmoor.Simulation;

/// <summary>The body of an entity kind. The solid masks are folded into the plain ones when a collider is built.</summary>
public sealed class ResMetaPhysics2D
{
    /// <summary>Whose bodies it can touch.</summary>
    public CampCheckType Cct = CampCheckType.All;

    /// <summary>The layers that the body is on.</summary>
    public PhysicsLayer Mask;

    /// <summary>The layers that it is solid on.</summary>
    public PhysicsLayer CMask;

    /// <summary>The layers that it detects.</summary>
    public PhysicsLayer TargetMask;

    /// <summary>The layers that it is solid against.</summary>
    public PhysicsLayer TargetCMask;

    /// <summary>Exceptions to how colliders usually work.</summary>
    public ColliderFlag Flag;

    /// <summary>Of two overlapping solid bodies the one with the lower priority is pushed.</summary>
    public int Priority;

    /// <summary>How far its middle is from the entity's place, in cells.</summary>
    public Vector2d Offset;

    /// <summary>Its shape.</summary>
    public ShapeDefine Def = new() { Type = ShapeType.Circle };

    /// <summary>Further shapes of the same body.</summary>
    public Physics2DExtraShape[] ExtraShapes = [];
}

/// <summary>One more shape of a body.</summary>
public sealed class Physics2DExtraShape
{
    /// <summary>How far its middle is from the entity's place, in cells.</summary>
    public Vector2d Offset;

    /// <summary>Takes the main shape's four masks in place of those below.</summary>
    public bool ShareMask = true;

    /// <summary>The layers that it is on.</summary>
    public PhysicsLayer Mask;

    /// <summary>The layers that it is solid on.</summary>
    public PhysicsLayer CMask;

    /// <summary>The layers that it detects.</summary>
    public PhysicsLayer TargetMask;

    /// <summary>The layers that it is solid against.</summary>
    public PhysicsLayer TargetCMask;

    /// <summary>Its shape.</summary>
    public ShapeDefine Def = new() { Type = ShapeType.Circle };
}

/// <summary>Layers that bodies are on.</summary>
[Flags]
public enum PhysicsLayer : uint
{
    /// <summary>The cells of the board.</summary>
    Grid = 1,

    Unit = 2,
    Bullet = 4,
    _ = 1u << 31,
    All = uint.MaxValue,
}
