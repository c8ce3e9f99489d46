namespace Vexmoor.Engine;

/// <summary>A rigid part of a model that moves on its own. Parents come before their children; the root has the parent -1.</summary>
/// <param name="Name">What the tracks of a clip call it.</param>
/// <param name="Parent">The index of the part that carries it.</param>
/// <param name="Rest">Its rotation and position in the parent, at rest.</param>
/// <param name="Spin">Constant rotation, in degrees per second.</param>
public sealed record ModelPart(string Name, int Parent, Matrix4x4 Rest, Vector3 Spin = default)
{
    public const int MostInModel = 24;

    /// <summary>The matrix of a turn in degrees: z first, then x, then y.</summary>
    public static Matrix4x4 Turn(Vector3 degrees) => Matrix4x4.CreateFromQuaternion(Quaternion.Euler(degrees));
}

/// <summary>A named place on a part, for things that are attached to a model.</summary>
public sealed record ModelNode(string Name, int Part, Vector3 Position, Quaternion Rotation);
