/*
 * Builds the small models and the lighting that the drawing and motion tests share. Sign and Level
 * differ only in corners, normal, glow and kind, and hand these to Square, which makes the mesh,
 * the two parts and the node. Stored sends what a plan or set writes through memory and reads it
 * back as an asset, so a test also covers the stored format.
 */
namespace Vexmoor.Engine.Tests;

/// <summary>Small models and places made by hand.</summary>
internal static class TestModels
{
    /// <summary>
    /// The sun stands straight up, so a shadow falls directly below its caster. Each read makes a
    /// new object.
    /// </summary>
    public static Atmosphere Daylight => new()
    {
        SunDirection = Vector3.UnitY,
        RimDirection = Vector3.UnitY,
        Sun = Vector3.One,
        Shade = Vector3.One,
        FogShape = Vector4.UnitY,
        ShadowArea = new Vector4(0, 0, 0, 32),
        VignetteRange = Vector2.UnitY,
    };

    /// <summary>
    /// A white square in the team's colour that glows and faces -z, on an arm 2 above the root; a node lies 1 along the arm.
    /// </summary>
    public static ModelPlan Sign()
    {
        Vector3[] corners = [new(-8, -8, 0), new(-8, 8, 0), new(8, 8, 0), new(8, -8, 0)];
        return Square(corners, -Vector3.UnitZ, glow: 255, isFloor: false);
    }

    public static ModelPlan Level(float halfSize, bool isFloor)
    {
        // The corners are in the same winding as the sign's: the cross product of the first two
        // edges points along the normal, here +y. A changed order would turn the face round.
        Vector3[] corners = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1)];
        return Square(Array.ConvertAll(corners, corner => corner * halfSize), Vector3.UnitY, glow: 0, isFloor);
    }

    public static T Stored<T>(Action<BinaryWriter> write)
        where T : Asset, IStoredAsset
    {
        var stream = new MemoryStream();
        write(new BinaryWriter(stream));
        // The stream is rewound before reading. The writer is not disposed first, since that would
        // close the stream.
        stream.Position = 0;
        return (T)T.Read(new BinaryReader(stream));
    }

    private static ModelPlan Square(Vector3[] corners, Vector3 normal, byte glow, bool isFloor)
    {
        // A normal's components run from -1 to 1 and a colour's from 0 to 1, so they are halved
        // and shifted: -z becomes (0.5, 0.5, 0).
        Color32 packed = Color.FromVector(new Vector4(normal / 2 + new Vector3(0.5f), 0));
        int[] square = [0, 1, 2, 0, 2, 3];
        var mesh = new ModelMesh(
            Array.ConvertAll(corners, corner =>
                new ModelVertex(corner, default, packed, Color.White, new(0, 0, glow, 0), 1, glow > 0, false)),
            isFloor ? [] : square, [], isFloor ? square : [], isFloor ? [] : square);
        // The number is the index of the parent part, -1 for none, so parents come before their
        // children. The node "tip" refers to part 1, the arm.
        ModelPart[] parts = [new("root", -1, Matrix4x4.Identity), new("arm", 0, Matrix4x4.CreateTranslation(0, 2, 0))];
        return new ModelPlan(mesh, parts, [new("tip", 1, Vector3.UnitX, Quaternion.Identity)], new Bounds(default, new Vector3(64)))
        {
            Studio = Daylight,
        };
    }
}
