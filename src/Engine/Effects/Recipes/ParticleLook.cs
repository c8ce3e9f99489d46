namespace Vexmoor.Engine;

/// <summary>How the particles of a layer are shown. Angles are degrees.</summary>
public readonly record struct ParticleLook()
{
    /// <summary>A factor on the size.</summary>
    public Spread Vary { get; init; } = 1;

    /// <summary>Height by width.</summary>
    public float Tall { get; init; } = 1;

    /// <summary>Seconds in which it grows to its size, with an overshoot.</summary>
    public float Swell { get; init; }

    /// <summary>0 covers, 1 adds light.</summary>
    public float Glow { get; init; }

    public ParticleFacing Facing { get; init; }

    /// <summary>The turn of <see cref="ParticleFacing.Fixed"/>, the first pose of a mesh, or the tilt of an arc.</summary>
    public Vector3 Pose { get; init; }

    /// <summary>How much longer speed makes a picture that lies along its way.</summary>
    public float Stretch { get; init; }

    public StartTurn StartTurn { get; init; }

    public Spread Turn { get; init; }

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; init; }

    /// <summary>Degrees a second about the three axes of a mesh.</summary>
    public Vector3 Tumble { get; init; }

    public bool TumblesAlike { get; init; }

    /// <summary>Raises a picture by this share of half its height.</summary>
    public float Stand { get; init; }

    /// <summary>Drawn after the other layers.</summary>
    public bool IsInFront { get; init; }

    /// <summary>How far it is moved towards the eye; none goes by its size.</summary>
    public float? Near { get; init; }

    /// <summary>How far a mesh is a shining ghost in the layer's colour.</summary>
    public float Ghost { get; init; }

    public ShellKind Shell { get; init; }

    /// <summary>Seconds in which a shell closes from the ground up.</summary>
    public float Grow { get; init; }
}

public enum ParticleFacing
{
    Eye,
    Ground,
    Up,
    Way,
    Fixed,
}

public enum StartTurn
{
    ByChance,

    /// <summary>The particles share the full circle.</summary>
    Even,

    /// <summary>Away from the middle.</summary>
    Out,
}

public enum ShellKind
{
    Glass,
    Scales,
    Combs,
    Signs,
    Ice,
}

/// <summary>The middle line of a trail, a beam or an arc.</summary>
public readonly record struct StripShape
{
    /// <summary>The number of its quads.</summary>
    public int Steps { get; init; }

    /// <summary>Above 0 the picture is repeated, each this long, in place of <see cref="Steps"/>.</summary>
    public float StepLength { get; init; }

    public float TrailSeconds { get; init; }

    /// <summary>Radius, first and last angle.</summary>
    public Vector3 Arc { get; init; }

    /// <summary>The width of the zigzag of lightning.</summary>
    public float Jag { get; init; }

    /// <summary>Seconds after which a beam's zigzag is new.</summary>
    public float JagSeconds { get; init; }

    /// <summary>Width, number of waves, and their speed.</summary>
    public Vector3 Wave { get; init; }

    public bool LiesFlat { get; init; }

    /// <summary>It does not narrow.</summary>
    public bool IsEven { get; init; }
}
