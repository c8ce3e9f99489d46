namespace Vexmoor.ContentBuilder;

/// <summary>Small formulas that the shapes share.</summary>
public static class Geometry
{
    public static Vector3 MirrorX { get; } = new(-1, 1, 1);

    /// <summary>The unit vector, or "up" where there is no direction.</summary>
    public static Vector3 Unit(Vector3 vector) => vector.Length() > 1e-12f ? vector / vector.Length() : Vector3.UnitY;

    public static (float Sin, float Cos) SinCos(float degrees)
    {
        (double sin, double cos) = double.SinCosPi(degrees / 180.0);
        return ((float)sin, (float)cos);
    }

    /// <summary>The matrix that carries normals through <paramref name="transform"/>, up to their length.</summary>
    public static Matrix4x4 ForNormals(Matrix4x4 transform) =>
        Matrix4x4.Invert(transform, out Matrix4x4 inverse) ? Matrix4x4.Transpose(inverse) : transform;

    /// <summary>By how much a matrix lengthens the axis that it lengthens most.</summary>
    public static float LargestScale(Matrix4x4 transform) => MathF.Sqrt(Math.Max(
        transform.X.AsVector3().LengthSquared(),
        Math.Max(transform.Y.AsVector3().LengthSquared(), transform.Z.AsVector3().LengthSquared())));

    public static (int, int, int) Cell(Vector3 point, float cellsPerUnit) =>
        (Round(point.X * cellsPerUnit), Round(point.Y * cellsPerUnit), Round(point.Z * cellsPerUnit));

    public static int Round(float value) => (int)MathF.Floor(value + 0.5f);

    /// <summary>Replaces each stretch by <paramref name="steps"/> of a Catmull-Rom curve; a point written twice is a corner.</summary>
    public static List<Vector4> Curve(IReadOnlyList<Vector4> points, int steps, bool closed = false)
    {
        if (steps < 2)
        {
            return [.. points.Where((point, i) => i == 0 || point != points[i - 1])];
        }

        int count = points.Count;
        Vector4 At(int i) => points[closed ? (i + count) % count : Math.Clamp(i, 0, count - 1)];
        var curve = new List<Vector4>();
        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            Vector4 b = At(i), c = At(i + 1);
            if (b == c)
            {
                continue;
            }

            Vector4 a = At(i - 1) == b ? 2 * b - c : At(i - 1);
            Vector4 d = At(i + 2) == c ? 2 * c - b : At(i + 2);
            for (int step = 0; step < steps; step++)
            {
                float t = (float)step / steps;
                curve.Add(b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * b - a - 3 * c + d))));
            }
        }

        if (!closed)
        {
            curve.Add(points[^1]);
        }

        return curve;
    }

    /// <summary>Smooth value noise from 0 to 1.</summary>
    public static float Noise(float x, float z, int seed)
    {
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(z);
        float f = x - i, g = z - j;
        float u = Mathf.SmoothStep(f), v = Mathf.SmoothStep(g);
        float near = float.Lerp(Dice.Hash(i, j, seed), Dice.Hash(i + 1, j, seed), u);
        float far = float.Lerp(Dice.Hash(i, j + 1, seed), Dice.Hash(i + 1, j + 1, seed), u);
        return float.Lerp(near, far, v);
    }
}
