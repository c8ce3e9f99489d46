/*
 * Checks vectors, boxes, matrices, curves, packed cell types and grids, mostly where integer
 * arithmetic makes the result differ from plain geometry. Vector2d literals are raw units, while
 * At takes decimals and scales them by 1_000_000. Several expected values carry small errors from
 * three-decimal roots and an approximate sine; they are part of the contract and are compared
 * exactly.
 */
using static Vexmoor.Core.Tests.Plane;

namespace Vexmoor.Core.Tests;

public class GeometryTests
{
    /// <summary>
    /// The length is cut to thousandths before dividing, so (1, 1) gives 1 / 1.414 = 0.707213. For
    /// raw 1_500 the length becomes 1_000 and the unit vector is 1.5 long.
    /// </summary>
    [Theory]
    [InlineData(3_000_000, 4_000_000, 5_000_000, 600_000, 800_000)]
    [InlineData(1_000_000, 1_000_000, 1_414_000, 707_213, 707_213)]
    [InlineData(1_500, 0, 1_000, 1_500_000, 0)]
    [InlineData(500, 0, 0, 0, 0)]
    public void LengthsKeepThreeDecimals(long x, long y, long length, long unitX, long unitY)
    {
        var vector = new Vector2d(x, y);
        Assert.Equal(new Vector2d(unitX, unitY), vector.Normalized);
        Assert.Equal(length, vector.Normalize());
        // A length of 0 leaves the vector as it was, although Normalized returns zero for it.
        Assert.Equal(length == 0 ? new Vector2d(x, y) : new Vector2d(unitX, unitY), vector);
    }

    [Fact]
    public void VectorsTurnScaleAndHash()
    {
        Vector2d rough = At(3, 4);
        rough.FastNormalize();
        var tall = new Vector3d(1_000_000, 2_000_000, 2_000_000);
        tall.Normalize();

        // FastNormalize keeps the 3 to 4 direction but only approximates the length, here about
        // 0.813.
        Assert.Equal(new Vector2d(487_883, 650_511), rough);
        Assert.Equal(new Vector3d(333_333, 666_666, 666_666), tall);
        Assert.Equal(new Vector2d(0, 1_000_004), Vector2d.Right.Rotated(FixedMath.PiOver2));
        Assert.Equal(At(2, -3), At(2, 3).Reflected(Vector2d.Right));
        Assert.Equal(At(-6, 4), Vector2d.Cross(2_000_000, At(2, 3)));
        Assert.Equal(Vector2d.Zero, Vector2d.One / 0);
        Assert.Equal(-31_000_000, Vector2d.Left.GetStateHash());
        Assert.Equal(new Vector3(1, 5, 2), At(1, 2).ToVector3Xzy(5));
        Assert.Equal("(1.24, -2)", At(1.236, -2).ToString());
        Assert.Equal(new IntVec2(-1, 1), new Vector2d(-1, 1_999_999).ToIntVec2());
    }

    [Fact]
    public void BoxesTruncateAndBoundsRoundDown()
    {
        var unit = new AABB2d(Vector2d.Zero, Vector2d.One);
        var touching = new AABB2d(At(1, 0), At(2, 1));
        var overlapping = new AABB2d(new Vector2d(999_999, 0), At(2, 1));
        var bound = new Bound2d(Vector2d.Zero, new Vector2d(10, 10)) { Min = new Vector2d(-8, 0) };

        Assert.False(unit.TestOverlap(ref touching));
        Assert.True(unit.TestOverlap(ref overlapping));
        // Half of 3 is cut to 1 in AABB2d, while Bound2d rounds -1.5 down to -2.
        Assert.Equal(new Vector2d(-1, -1), AABB2d.FromCenterSize(Vector2d.Zero, new Vector2d(3, 3)).Min);
        Assert.Equal(new Vector2d(-2, -2), new Bound2d(Vector2d.Zero, new Vector2d(-3, -3)).Extents);
        // Setting Min leaves the opposite corner where it was, at 0 + 10 / 2 = 5.
        Assert.Equal(new Vector2d(5, 5), bound.Max);
    }

    [Fact]
    public void MatricesRotateAndInvert()
    {
        var shear = new Mat2d(1_000_000, 0, 1_000_000, 1_000_000);
        var transform = new XForm2d(Vector2d.Right, new Mat2d(FixedMath.PiOver2));

        Assert.Equal(new Mat2d(0, -1_000_004, 1_000_004, 0), transform.R);
        Assert.Equal(new Mat2d(1_000_000, 0, -1_000_000, 1_000_000), shear.GetInverse());
        // A matrix without an inverse yields the zero matrix instead of throwing.
        Assert.Equal(default, default(Mat2d).GetInverse());
        Assert.Equal(At(2, 3), shear.Solve(At(2, 5)));
        // The sine of a quarter turn is 1.000004, so turning there and back multiplies by its
        // square, 1.000008.
        Assert.Equal(new Vector2d(1_000_008, 0), transform.FixMulT(transform.FixMul(Vector2d.Right)));
    }

    /// <summary>
    /// Outside the keys the end values hold. At 0.25 the cubic gives 0.421875 + 0.28125 + 0.46875 +
    /// 0.046875 = 1.21875. Between keys 1 and 3 the tangent is multiplied by the span of 2, which
    /// 1.7 checks.
    /// </summary>
    [Theory]
    [InlineData(-5, 500_000)]
    [InlineData(250_000, 1_218_750)]
    [InlineData(333_333, 1_518_517)]
    [InlineData(999_999, 3_000_001)]
    [InlineData(1_700_000, 2_732_250)]
    [InlineData(3_000_001, 1_000_000)]
    public void CurvesCutEachProductOnItsOwn(long time, long expected)
    {
        var curve = new CurveLine();
        curve.CopyFromAnimationCurve(new AnimationCurve(new(0, 0.5f, 0, 2), new(1, 3, -1, 1), new(3, 1)));
        Assert.Equal(expected, curve.Evaluate(time));
    }

    /// <summary>
    /// Corners and edges count as inside. The point (9, -5) lies on the line x + y = 4 through the
    /// slanted edge but past its end.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(0, 0, true)]
    [InlineData(2, 2, true)]
    [InlineData(-0.01, 1, false)]
    [InlineData(9, -5, false)]
    public void TrianglesHoldTheirEdgesButNotTheLinesBeyond(double x, double y, bool inside) =>
        Assert.Equal(inside, MathUtility.IsPointInTriangle(At(x, y), At(0, 0), At(4, 0), At(0, 4)));

    [Fact]
    public void PlainNumberHelpers()
    {
        Fitting.Compute([0, 1, 2], [1, 3, 5], 3, out float slope, out float offset);

        Assert.Equal((2f, 1f), (slope, offset));
        // The result is strictly greater than the input, so 4 gives 8, and 2^31 wraps to 0.
        Assert.Equal([1u, 2, 8, 8, 0], new[] { 0u, 1u, 4u, 5u, 1u << 31 }.Select(MathUtility.NextPowerOfTwo));
        // With the bounds reversed the lower one wins.
        Assert.Equal(10, MathUtility.Clamp(7, 10, 5));
        Assert.Equal((669, 4_999), (MathUtility.PrimAry.Length, MathUtility.PrimAry[^1]));
    }

    [Fact]
    public void CellsWrapAndConvertToKeys()
    {
        Assert.Equal(8_589_934_597, (long)new IntVec2(5, 2));
        // The key is y * 2^32 plus x with its sign, so a negative x borrows one from y: (-1, 0)
        // packs to -1, which reads back as (-1, -1).
        Assert.Equal(new IntVec2(-1, -1), (IntVec2)(long)new IntVec2(-1, 0));
        Assert.Equal(196_606, (int)new ShortVec2(-2, 3));
        Assert.Equal(131_071u, (uint)new UshortVec2(65_535, 1));
        Assert.Equal(new ByteVec2(4, 2), new ByteVec2(250, 1) + new ByteVec2(10, 1));
        Assert.Equal("<-128,-5>", (-new SbyteVec2(-128, 5)).ToString());
    }

    [Fact]
    public void ResizingAGridKeepsTheOverlap()
    {
        var grid = Array2D<int>.Clone(new[,] { { 1, 2 }, { 3, 4 }, { 5, 6 } });
        // The first index runs fastest in the flat array, so changing the first size moves the
        // elements, and Resize must copy cell by cell.
        Assert.Equal([1, 3, 5, 2, 4, 6], grid.InnerArray);
        grid.Resize(2, 3);
        Assert.Equal(new[,] { { 1, 2, 0 }, { 3, 4, 0 } }, grid.ToArray());
    }
}
