namespace Vexmoor.Core;

/// <summary>Draws from a random source. Upper bounds are exclusive, and an empty range gives its bound without a draw.</summary>
public static class Extension
{
    public static long NextLong(this IRandom r, long max) => max == 0 ? 0 : FixedMath.Rem(r.NextRandom(), max);

    public static long NextLong(this IRandom r, long min, long max) => min + r.NextLong(max - min);

    public static int NextInt(this IRandom r, int max) => (int)r.NextLong(max);

    public static int NextInt(this IRandom r, int min, int max) => min + r.NextInt(max - min);

    /// <summary>True with a fixed-point probability. Always draws once, also at 0 and 1.</summary>
    public static bool Roll(this IRandom r, long probability) => r.NextRandom() % FixedMath.One < probability;

    public static float NextFloat(this IRandom r) => r.NextLong(FixedMath.One) / FixedMath.OneF;

    public static float NextFloat(this IRandom r, float max) => r.NextFloat() * max;

    public static float NextFloat(this IRandom r, float min, float max) => r.NextFloat(max - min) + min;

    public static double NextDouble(this IRandom r) => r.NextLong(1_000_000_000_000) / 1e12;

    public static double NextDouble(this IRandom r, double max) => r.NextDouble() * max;

    public static double NextDouble(this IRandom r, double min, double max) => r.NextDouble(max - min) + min;

    /// <summary>Writes distinct values below <paramref name="max"/>, ascending, to the first slots of the result.</summary>
    public static void NextArray<T>(this IRandom r, T max, T count, T[] result) where T : IBinaryInteger<T> =>
        r.NextList(max, count, result);

    /// <inheritdoc cref="NextArray"/>
    public static void NextList<T>(this IRandom r, T max, T count, IList<T> result) where T : IBinaryInteger<T>
    {
        int wanted = int.CreateTruncating(count);
        long spare = long.CreateTruncating(max) - wanted;
        for (int i = 0; i < wanted; i++)
        {
            T drawn = T.CreateTruncating(r.NextLong(spare + i + 1));
            int place = i;
            for (; place > 0 && result[place - 1] >= drawn; place--)
            {
                result[place] = result[place - 1] + T.One;
            }

            result[place] = drawn;
        }
    }

    /// <summary>A point of a disc, evenly spread over its area.</summary>
    public static Vector2d NextPosInRadius(this IRandom r, long radius) => radius <= 0 ? Vector2d.Zero : r.NextPosInRadius(0, radius);

    /// <summary>A point of a ring, evenly spread over its area.</summary>
    public static Vector2d NextPosInRadius(this IRandom r, long minRadius, long maxRadius)
    {
        var direction = Vector2d.CreateRotation(r.NextLong(FixedMath.TwoPi));
        return direction.FixMul(FixedMath.FixSqrt(r.NextLong(FixedMath.FixSquare(minRadius), FixedMath.FixSquare(maxRadius))));
    }

    public static Vector2d NextPosOnRectEdge(this IRandom r, Vector2d leftBottom, long width, long height)
    {
        long along = FixedMath.Rem(r.NextRandom(), 2 * (width + height));
        if (along < width)
        {
            return leftBottom + new Vector2d(along, 0);
        }

        along -= width;
        if (along < height)
        {
            return leftBottom + new Vector2d(width, along);
        }

        along -= height;
        return leftBottom + (along < width ? new Vector2d(width - along, height) : new Vector2d(0, width + height - along));
    }
}
