using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Where a shape or a kit stands, and how often.</summary>
public abstract record PlacedFields
{
    /// <summary>The stars that have it: one number for that and all higher ones, two for the first and the last.</summary>
    public float[] Star { get; init; } = [];

    /// <summary>Where its origin is, in its part.</summary>
    public Vector3 At { get; init; }

    /// <summary>Its turn about the three axes.</summary>
    public Vector3 Rot { get; init; }

    /// <summary>A factor on its size along the three axes.</summary>
    public Vector3 Size { get; init; } = Vector3.One;

    /// <summary>Copies round the upright axis: their number, the first angle, and the sweep, which is 360 by itself.</summary>
    public float[] Around { get; init; } = [];

    /// <summary>Copies in a row: their number, and the way from one to the next.</summary>
    public float[] Row { get; init; } = [];

    /// <summary>Whether all of it is there a second time, mirrored from left to right.</summary>
    public bool Mirror { get; init; }
}

/// <summary>Stands for the shapes of a kit, which several figures can use.</summary>
public sealed record ShapeKitFields : PlacedFields
{
    /// <summary>The kit, from the same file's kits.</summary>
    public string Use { get; init; } = "";

    /// <summary>The colours for its places a to d.</summary>
    public JsonElement C { get; init; }
}

/// <summary>
/// One shape of a figure, a prop, a weapon or a place. Lengths are in cells, angles in degrees; x is right, y up and z back.
/// </summary>
public abstract record ShapeFields : PlacedFields
{
    /// <summary>Its colour, from the palette or one of the figure's colours.</summary>
    public string C { get; init; } = "a";

    /// <summary>A second colour into which the first turns: towards the top, the end of a tube, or in patches of ground.</summary>
    public string? Grad { get; init; }

    /// <summary>By how much copies may differ in brightness, from 0 to 1.</summary>
    public float Tone { get; init; }

    /// <summary>How far its corners are moved at random, as if hewn.</summary>
    public float Chip { get; init; }

    /// <summary>Chooses other random numbers.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>Faces that meet at a smaller angle than this look round.</summary>
    public float Crease { get; init; } = 50;

    /// <summary>Whether all its edges look sharp.</summary>
    public bool Flat { get; init; }

    /// <summary><see cref="Crease"/>, unless it is flat.</summary>
    internal float SharpFrom => Flat ? 1 : Crease;

    internal abstract Surface Build(Fineness fineness);
}

/// <summary>A profile that is turned round the upright axis: a pot, a cone, a hat.</summary>
public sealed record LatheFields : ShapeFields
{
    /// <summary>The profile's points [radius, height] from below; a colour's name between them paints what follows.</summary>
    public JsonElement Lathe { get; init; }

    /// <summary>How many sides it has.</summary>
    public int N { get; init; } = 14;

    /// <summary>Above 1, so many steps of a curve join two points; a point written twice stays a corner.</summary>
    public int Curve { get; init; }

    /// <summary>The first angle and the sweep, for a part of it.</summary>
    public Vector2 Arc { get; init; } = new(0, 360);

    /// <summary>How many flutes run up its sides, and how deep they are as a share of the radius.</summary>
    public Vector2 Flute { get; init; }

    internal override Surface Build(Fineness fineness) => RoundShapes.Lathe(this, fineness);
}

/// <summary>A ball, an egg or a pebble.</summary>
public sealed record BallFields : ShapeFields
{
    /// <summary>Its radius, or the three along the axes.</summary>
    public Vector3 Ball { get; init; }

    /// <summary>How many sides it has round the upright axis.</summary>
    public int N { get; init; } = 12;

    /// <summary>How many from below to the top; without it half of <see cref="N"/>.</summary>
    public int? M { get; init; }

    /// <summary>2 is round; more is squarer, less more pointed.</summary>
    public float Sq { get; init; } = 2;

    internal override Surface Build(Fineness fineness) => RoundShapes.Ball(this, fineness);
}

/// <summary>A tube along points: a tail, a rope, a branch.</summary>
public sealed record TubeFields : ShapeFields
{
    /// <summary>The points [x, y, z, radius] of its middle line.</summary>
    public Vector4[] Tube { get; init; } = [];

    /// <summary>How many sides it has.</summary>
    public int N { get; init; } = 6;

    /// <summary>Above 1, so many steps of a curve join two points; a point written twice stays a corner.</summary>
    public int Curve { get; init; }

    /// <summary>Factors that make it an oval.</summary>
    public Vector2 Oval { get; init; } = Vector2.One;

    /// <summary>The direction across which the oval is wide, where that matters.</summary>
    public Vector3 Up { get; init; } = Vector3.UnitZ;

    internal override Surface Build(Fineness fineness) => RoundShapes.Tube(this, fineness);
}

/// <summary>A ring that lies flat.</summary>
public sealed record RingFields : ShapeFields
{
    /// <summary>The radius of its middle line, half its width, and half its height, which is the same by itself.</summary>
    public float[] Ring { get; init; } = [];

    /// <summary>How many sides it has.</summary>
    public int N { get; init; } = 14;

    /// <summary>How many its section has.</summary>
    public int M { get; init; } = 5;

    internal override Surface Build(Fineness fineness) => RoundShapes.Ring(this, fineness);
}

/// <summary>A box.</summary>
public sealed record BoxFields : ShapeFields
{
    /// <summary>Its width, height and depth.</summary>
    public Vector3 Box { get; init; }

    /// <summary>Factors on width and depth at its top.</summary>
    public Vector2 Taper { get; init; } = Vector2.One;

    /// <summary>How much is cut off its edges.</summary>
    public float Bevel { get; init; }

    internal override Surface Build(Fineness fineness) => FlatShapes.Box(this);
}

/// <summary>An outline with a thickness: a leaf, a blade, a wing.</summary>
public sealed record PlateFields : ShapeFields
{
    /// <summary>The outline's points [x, y], clockwise with x to the right.</summary>
    public Vector4[] Plate { get; init; } = [];

    /// <summary>Above 1, so many steps of a curve join two points; a point written twice stays a corner.</summary>
    public int Curve { get; init; }

    /// <summary>Its thickness.</summary>
    public float D { get; init; }

    /// <summary>How much is cut off its edges.</summary>
    public float Bevel { get; init; }

    /// <summary>How far its middle bulges on both sides.</summary>
    public float Dome { get; init; }

    /// <summary>Degrees by which a cell of its width is bent.</summary>
    public float Bend { get; init; }

    /// <summary>Its middle, to which all corners are joined; without it their average.</summary>
    public Vector2? Mid { get; init; }

    /// <summary>The colour of its back.</summary>
    public string? C2 { get; init; }

    /// <summary>The colour of its edge.</summary>
    public string? Edge { get; init; }

    internal override Surface Build(Fineness fineness) => FlatShapes.Plate(this);
}

/// <summary>The ground of a place, with low hills.</summary>
public sealed record GroundFields : ShapeFields
{
    /// <summary>Its width, its depth, and the size of its squares.</summary>
    public Vector3 Ground { get; init; }

    /// <summary>How quickly the patches of the second colour change.</summary>
    public float Patch { get; init; } = 0.6f;

    /// <summary>Half the width and depth of the level field in its middle.</summary>
    public Vector2 Hole { get; init; }

    /// <summary>The height of its hills.</summary>
    public float Bump { get; init; }

    internal override Surface Build(Fineness fineness) => FlatShapes.Ground(this);
}
