/*
 * Checks shared rules that need no match: the table of rising chances, cell distances, weighted
 * picks and packed directions. Fractions are whole numbers in millionths, so 250_000 stands for
 * 0.25. The pick is compared with a twin random source that starts from the same seed.
 */
namespace Vexmoor.Simulation.Tests;

public class CommonRuleTests
{
    /// <summary>
    /// The last two cases lie outside 0 to 1_000_000 and are held at the ends.
    /// </summary>
    [Theory]
    [InlineData(50_000, 3_802)]
    [InlineData(150_000, 32_221)]
    [InlineData(200_000, 55_704)]
    [InlineData(250_000, 84_744)]
    [InlineData(300_000, 118_958)]
    [InlineData(600_000, 448_675)]
    [InlineData(800_000, 904_508)]
    [InlineData(333_333, 144_512)]
    [InlineData(255_000, 87_964)]
    [InlineData(666_667, 670_059)]
    [InlineData(-5, 0)]
    [InlineData(2_000_000, 1_000_000)]
    public void TheRisingChanceComesFromTheTable(long chance, long step) => Assert.Equal(step, BattleConst.GetPseudorandomBaseProb(chance));

    [Fact]
    public void BisectionFindsTheTablesEntry() => Assert.Equal(0.084744, BattleConst.FindPseudorandomBaseVal(0, 0.25, 0.25, 0), 5);

    /// <summary>
    /// The third decimal is cut, not rounded. Each difference is held to 64, even int.MinValue,
    /// whose absolute value no int can hold: the root of 64² + 64² is 90.5096, cut to 90.509.
    /// </summary>
    [Theory]
    [InlineData(1, -1, 1_414_000)]
    [InlineData(-3, 4, 5_000_000)]
    [InlineData(int.MinValue, 70, 90_509_000)]
    public void CellDistancesKeepThreeDecimals(int dx, int dy, long distance) => Assert.Equal(distance, BattleConst.GetGridDist(dx, dy));

    [Fact]
    public void AWeightedPickSkipsTheWeightlessAndTheExcluded()
    {
        IdWeight[] entries = [new() { Id = 1, Weight = 10 }, new() { Id = 2, Weight = 0 }, new() { Id = 3, Weight = 5 }];
        FastRandom random = new(), twin = new();
        for (int i = 0; i < 100; i++)
        {
            // The weights add up to 15, so remainders 0 to 9 fall to entry 1 and 10 to 14 to entry
            // 3.
            Assert.Equal(twin.NextRandom() % 15 < 10 ? 1u : 3u, IdWeight.GetRandId(entries, random));
        }

        // With entry 1 excluded only weight zero is left: the result is 0 and no number is drawn,
        // so the seeds stay equal.
        Assert.Equal((0u, twin.CurrentSeed), (IdWeight.GetRandId(entries[..2], ignoreId: 1, random), random.CurrentSeed));
        Assert.Equal(3u, IdWeight.GetRandId(entries, ignoreId: 1, random));
    }

    /// <summary>
    /// Packed values start at 1, as 0 means no direction. (1, -0.1) lies at about 354 degrees,
    /// nearest to the eighth step, and packs to 8 + 1 = 9, which unpacks like 1.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(0, 1, 3)]
    [InlineData(1, -0.1, 9)]
    [InlineData(0, 0, 0)]
    public void ADirectionPacksToItsNearestEighth(double x, double y, int packed)
    {
        Assert.Equal(packed, DirectionPacking.PackDir(Vec(x, y), 8));
        Assert.InRange(Vector2d.SqrDistance(Vec(x, Math.Round(y)), DirectionPacking.UnpackDir(packed, 8)), 0, 10);
    }
}
