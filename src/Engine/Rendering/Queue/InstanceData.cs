namespace Vexmoor.Engine;

/// <summary>Writes instance data the way "Instance.glsl" reads it.</summary>
public static class InstanceData
{
    public const int MatrixLength = 3;

    /// <summary>Vectors enough for a crowded scene, so that the lists of a queue seldom have to grow.</summary>
    internal const int UsualLength = 4096;

    /// <summary>Three vectors, one for each coordinate of the result; instanceMatrix(i) reads them back.</summary>
    public static void WriteMatrix(in Matrix4x4 matrix, Span<Vector4> data)
    {
        data[2] = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        data[1] = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        data[0] = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
    }
}
