namespace Vexmoor.Engine;

/// <summary>
/// A mesh of <see cref="LitVertex"/> that bones bend: one weight for each vertex, and for each bone the matrix that takes the mesh
/// into that bone's space.
/// </summary>
public sealed record Skin(Mesh Mesh, BoneWeight[] Weights, Matrix4x4[] BindPoses);

/// <summary>Up to four bones that carry a vertex, with shares that add up to 1.</summary>
public readonly record struct BoneWeight(Vector4 Shares, int Bone0, int Bone1 = 0, int Bone2 = 0, int Bone3 = 0)
{
    public static BoneWeight Rigid(int bone) => new(Vector4.UnitX, bone);

    internal Matrix4x4 Blend(Matrix4x4[] bones) =>
        (bones[Bone0] * Shares.X) + (bones[Bone1] * Shares.Y) + (bones[Bone2] * Shares.Z) + (bones[Bone3] * Shares.W);
}
