/*
 * Fits a line by summing over the points once and solving for slope and intercept. The other
 * overloads pass their data to the span version. Points (0, 1), (1, 3) and (2, 5) give a spread of
 * 6, a = 2 and b = 1.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Core;

/// <summary>The least-squares line y = a·x + b through at least one point, in single precision. Never used in a match.</summary>
public static class Fitting
{
    /// <summary>
    /// Both arrays need at least dataCnt elements; further ones are ignored.
    /// </summary>
    public static void Compute(float[] x, float[] y, int dataCnt, out float a, out float b)
    {
        var points = new Vector2[dataCnt];
        for (int i = 0; i < dataCnt; i++)
        {
            points[i] = new Vector2(x[i], y[i]);
        }

        Compute(points, out a, out b);
    }

    public static void Compute(List<Vector2> data, out float a, out float b) => Compute(CollectionsMarshal.AsSpan(data), out a, out b);

    public static void Compute(ReadOnlySpan<Vector2> data, out float a, out float b)
    {
        float sumX = 0, sumY = 0, sumXY = 0, sumXX = 0;
        foreach (Vector2 point in data)
        {
            sumX += point.X;
            sumY += point.Y;
            sumXY += point.X * point.Y;
            sumXX += point.X * point.X;
        }

        float spread = data.Length * sumXX - sumX * sumX;
        // The spread is 0 when all x are equal, as with a single point; the line is then flat
        // through the first point's y.
        bool hasSlope = Math.Abs(spread) > 0.000001;
        a = hasSlope ? (data.Length * sumXY - sumY * sumX) / spread : 0;
        b = hasSlope ? (sumXX * sumY - sumXY * sumX) / spread : data[0].Y;
    }
}
