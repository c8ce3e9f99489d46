/*
 * Holds a 2 x 2 matrix of fixed-point numbers and applies, inverts or solves it. Vectors are
 * columns: FixMul takes dot products with the rows, FixMulT with the columns. Constructors and Set
 * overloads that take two vectors read them as columns, while the four-number forms go row by row.
 * GetInverse and Solve both divide by Det through FixInv, which gives 0 for 0.
 */
namespace Vexmoor.Core;

/// <summary>A fixed-point 2 x 2 matrix, stored by rows.</summary>
public record struct Mat2d(long v11, long v12, long v21, long v22)
{
    public long v11 = v11;
    public long v12 = v12;
    public long v21 = v21;
    public long v22 = v22;

    public Mat2d(Vector2d c1, Vector2d c2) : this(c1.x, c2.x, c1.y, c2.y)
    {
    }

    /// <summary>The rotation by an angle.</summary>
    public Mat2d(long angle) : this(0, 0, 0, 0) => Set(angle);

    public static Mat2d Identity => new(Vector2d.Right, Vector2d.Up);

    public Vector2d Col1
    {
        readonly get => new(v11, v21);
        set => (v11, v21) = (value.x, value.y);
    }

    public Vector2d Col2
    {
        readonly get => new(v12, v22);
        set => (v12, v22) = (value.x, value.y);
    }

    public Vector2d Row1
    {
        readonly get => new(v11, v12);
        set => (v11, v12) = (value.x, value.y);
    }

    public Vector2d Row2
    {
        readonly get => new(v21, v22);
        set => (v21, v22) = (value.x, value.y);
    }

    public readonly long Det => FixedMath.FixMul(v11, v22) - FixedMath.FixMul(v21, v12);

    public static Mat2d operator +(Mat2d a, Mat2d b) => new(a.Col1 + b.Col1, a.Col2 + b.Col2);

    public void Set(Vector2d c1, Vector2d c2) => this = new(c1, c2);

    public void Set(long a11, long a12, long a21, long a22) => this = new(a11, a12, a21, a22);

    public void Set(long angle)
    {
        var rotation = Vector2d.CreateRotation(angle);
        // The first column is (cos, sin) and its left turn (-sin, cos) is the second, so the rows
        // read (cos, -sin) and (sin, cos).
        Set(rotation, rotation.rotatedLeft);
    }

    public void SetIdentity() => this = Identity;

    /// <summary>
    /// Reads the first column only, so the matrix must be a rotation. FixAtan2 approximates, so the
    /// angle given to Set need not come back exactly.
    /// </summary>
    public readonly long GetAngle() => Col1.ToAngle();

    /// <summary>The zero matrix for a singular one.</summary>
    public readonly Mat2d GetInverse()
    {
        // A Det of 2,000,000 gives 500,000; a Det of 0 gives 0, which turns both columns to zero.
        long inverse = FixedMath.FixInv(Det);
        return new(new Vector2d(v22, -v21).FixMul(inverse), new Vector2d(-v12, v11).FixMul(inverse));
    }

    /// <summary>The vector that this matrix maps to <paramref name="b"/>.</summary>
    public readonly Vector2d Solve(Vector2d b) =>
        (b.FixScale(v22, v11) - new Vector2d(b.y, b.x).FixScale(v12, v21)).FixMul(FixedMath.FixInv(Det));

    public readonly Vector2d FixMul(Vector2d v) => new(Row1.Dot(v), Row2.Dot(v));

    /// <summary>Multiplies by the transposed matrix, which undoes a rotation.</summary>
    public readonly Vector2d FixMulT(Vector2d v) => new(Col1.Dot(v), Col2.Dot(v));
}
