/*
 * Checks a ladder of star prices, where the price at index n leads from level n to the next, both
 * upwards and back, and for buying levels.
 */
namespace Vexmoor.Core.Tests;

public sealed class PassLadderTests
{
    private static readonly PassLadder Short = new([5, 15, 20, 10, 30]);

    [Theory]
    [InlineData(3, 25, 4, 15)]
    [InlineData(3, 9, 3, 9)]
    [InlineData(1, 35, 3, 0)]
    [InlineData(4, 500, 5, 470)]
    [InlineData(0, 50, 0, 50)]
    public void StarsPayForLevels(uint level, uint stars, uint reached, uint left) =>
        Assert.Equal((reached, left), Short.Climb(level, stars));

    /// <summary>
    /// Taking 20 from 5 stars at level 3 gives back the 20 paid for that level, so 5 remain at
    /// level 2.
    /// </summary>
    [Theory]
    [InlineData(20, 2, 5)]
    [InlineData(4, 3, 1)]
    [InlineData(5, 3, 0)]
    [InlineData(25, 2, 0)]
    [InlineData(99, 1, 0)]
    public void AGainCanBeWalkedBack(uint gained, uint level, uint stars) => Assert.Equal((level, stars), Short.Before(3, 5, gained));

    /// <summary>
    /// Level 10 of 50 leaves 40 to buy, so larger counts cost the same as 40.
    /// </summary>
    [Theory]
    [InlineData(5, 3, 10)]
    [InlineData(40, 3, 79)]
    [InlineData(uint.MaxValue, 3, 79)]
    [InlineData(40, 9000, 0)]
    public void HeldStarsLowerOnlyThePriceOfTheTop(uint count, uint stars, uint price) =>
        Assert.Equal(price, new PassLadder([.. Enumerable.Repeat(10u, 50)]).PriceOf(count, level: 10, stars, price: 2000));
}
