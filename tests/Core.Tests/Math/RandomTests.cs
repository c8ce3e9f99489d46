/*
 * Pins FastRandom to exact results for a given seed. The tests build their generators through
 * Seeded, so an expected number depends only on the seed and the draws made before it.
 */
namespace Vexmoor.Core.Tests;

public class RandomTests
{
    [Theory]
    [InlineData(1, 5180492295206395165, 3156925108060775709, 4166126042076094295)]
    [InlineData(0, 5034983439502853763, 3815548613224513139, 2314018532681809591)]
    public void SeedsGiveFixedSequences(ulong seed, long first, long second, long third)
    {
        FastRandom random = Seeded(seed);
        Assert.Equal([first, second, third], new[] { random.NextRandom(), random.NextRandom(), random.NextRandom() });
    }

    /// <summary>
    /// Each line starts afresh from seed 1, whose first draw ends in 395165: modulo 100 it gives
    /// 65, offset by 10 it gives 75, and its last six digits make the float.
    /// </summary>
    [Fact]
    public void BoundsTakeTheRemainderOfADraw()
    {
        Assert.Equal(65, Seeded(1).NextLong(100));
        Assert.Equal(75, Seeded(1).NextInt(10, 110));
        Assert.Equal(0.395165f, Seeded(1).NextFloat());
        Assert.Equal(new Vector2d(15, 20), Seeded(1).NextPosOnRectEdge(Vector2d.Zero, 30, 20));
    }

    [Fact]
    public void EmptyRangesDoNotDraw()
    {
        FastRandom random = Seeded(1);
        Assert.Equal((0, 7, Vector2d.Zero), (random.NextLong(0), random.NextInt(7, 7), random.NextPosInRadius(0)));
        Assert.Equal(1ul, random.CurrentSeed);
    }

    [Fact]
    public void SamplesAreAscendingAndReachEveryCombination()
    {
        FastRandom random = Seeded(1);
        var seen = new SortedSet<string>();
        int[] sample = new int[3];
        for (int i = 0; i < 500; i++)
        {
            random.NextArray(4, 3, sample);
            seen.Add(string.Concat(sample));
        }

        // Only the four ascending triples of 0 to 3 may appear; an unsorted sample such as 102
        // would add a fifth string.
        Assert.Equal(["012", "013", "023", "123"], seen);
    }

    private static FastRandom Seeded(ulong seed)
    {
        var random = new FastRandom();
        random.InitSeed(seed);
        return random;
    }
}
