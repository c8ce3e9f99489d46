namespace Vexmoor.Engine;

/// <summary>When and where the particles of a layer are born, and how long they live.</summary>
public readonly record struct Emission()
{
    public int Count { get; init; } = 1;

    /// <summary>Particle i is born at Start + During * i / Count.</summary>
    public float Start { get; init; }

    public float During { get; init; }

    /// <summary>In seconds; 0 is as long as the effect.</summary>
    public Spread Life { get; init; }

    public EffectPlace On { get; init; }

    /// <summary>Its particles go along with the node in place of staying where they were born.</summary>
    public bool Follows { get; init; }

    /// <summary>It uses the axes of the ground as the viewer sees it, not those of the effect.</summary>
    public bool FacesViewer { get; init; }

    /// <summary>The share of its particles that a weak machine keeps.</summary>
    public float WeakShare { get; init; } = 1;

    /// <summary>Multiplies all its lengths.</summary>
    public float Scale { get; init; } = 1;

    public Vector3 Middle { get; init; }

    public BirthShape Shape { get; init; }

    /// <summary>What <see cref="BirthShape"/> lists for the shape.</summary>
    public Vector3 Measures { get; init; }

    /// <summary>Degrees by which a place on a ring may be off.</summary>
    public float Looseness { get; init; }

    public bool IsLasting => Life.Most == 0;

    public float LastBirth => Start + (During * (Count - 1) / Count);
}

public enum BirthShape
{
    Middle,

    /// <summary>Radius and first angle; evenly all round.</summary>
    Ring,

    /// <summary>Radius, first angle, and the angle from the first to the last particle.</summary>
    Bow,

    /// <summary>Radius.</summary>
    Disc,

    /// <summary>Radius.</summary>
    Ball,

    /// <summary>Width, height and depth.</summary>
    Box,

    /// <summary>The way from the first to the last particle.</summary>
    Row,

    /// <summary>Angle, and the distances of the first and the last particle.</summary>
    Fan,

    /// <summary>One of the layer's points.</summary>
    Points,
}

/// <summary>How the particles of a layer move. Angles are degrees.</summary>
public readonly record struct Flight
{
    /// <summary>A unit vector; none is away from the middle.</summary>
    public Vector3? Direction { get; init; }

    public Spread Speed { get; init; }

    /// <summary>The cone round the direction.</summary>
    public float Cone { get; init; }

    /// <summary>Upward speed on top.</summary>
    public Spread Lift { get; init; }

    public float Gravity { get; init; }

    public float Drag { get; init; }

    /// <summary>The share of the speed that is left after touching the ground; none falls through it.</summary>
    public float? Bounce { get; init; }

    /// <summary>The height at which a particle lies.</summary>
    public float RestHeight { get; init; }

    /// <summary>Height, and hops a second.</summary>
    public Vector2 Hop { get; init; }

    /// <summary>Degrees a second round the middle.</summary>
    public float Swirl { get; init; }

    /// <summary>Width, and swings a second.</summary>
    public Vector2 Sway { get; init; }

    /// <summary>Where particles are pulled to, and where a beam ends.</summary>
    public EffectPlace? To { get; init; }

    /// <summary>The height of the arch on that way.</summary>
    public float Arch { get; init; }
}
