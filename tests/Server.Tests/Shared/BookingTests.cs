/*
 * Tests how a player's inventory is booked: paying with candy and donuts, undoing a refused
 * change, and numbering the copies of an item. One donut stands for 10 candy. Each test sets up
 * its own stock, lets the player object act through Server.Read or Server.Change, and then counts
 * what is left.
 */
namespace Vexmoor.Server.Tests;

public sealed class BookingTests : ServerTest
{
    private readonly string _ann;

    public BookingTests() => _ann = Server.Join().Id;

    /// <summary>
    /// With 7 candy for a price of 25, 18 are missing, which takes 2 donuts. DonutsInFull uses
    /// their whole worth of 20 and takes 5 candy, while AllCandy takes all 7. With 2 candy, 3
    /// donuts cover everything and no candy is taken. A reduced price of 720 replaces the 900.
    /// </summary>
    [Theory]
    [InlineData(25, 0, 7, CandyRule.DonutsInFull, 5, 2)]
    [InlineData(25, 0, 7, CandyRule.AllCandy, 7, 2)]
    [InlineData(25, 0, 30, CandyRule.DonutsInFull, 25, 0)]
    [InlineData(25, 0, 2, CandyRule.DonutsInFull, 0, 3)]
    [InlineData(900, 720, 800, null, 720, 0)]
    public void PayingReturnsWhatItTook(uint price, long reduced, uint owned, CandyRule? rule, long candy, long donuts)
    {
        Own(owned, 3);
        List<Consume> paid =
            Server.Read(_ann, player => player.Pay(new GoodsDetail(), [new Consume { Id = Inventory.Candy, Count = price, Para = { reduced } }], 1, rule));

        Assert.Equal((candy, donuts), (SumOf(Inventory.Candy), SumOf(Inventory.Donuts)));
        Assert.Equal((owned - candy, 3 - donuts), (Server.CountOf(_ann, "candy"), Server.CountOf(_ann, "donuts")));
        long SumOf(uint id) => paid.Where(part => part.Id == id).Sum(part => (long)part.Count);
    }

    /// <summary>
    /// Without a rule donuts do not help out, so 50 candy cannot pay 51. In the last case 2 times
    /// 2^31 is 2^32, which would wrap to zero in 32 bits and make the goods free.
    /// </summary>
    [Theory]
    [InlineData(100, 1, CandyRule.AllCandy)]
    [InlineData(51, 1, null)]
    [InlineData(2, 1u << 31, null)]
    public void ARefusalUndoesAllThatWentBefore(uint price, uint times, CandyRule? rule)
    {
        Own(50, 1);
        Assert.Throws<Refusal>(() => Server.Change(_ann, player =>
        {
            player.Grant(Server.ItemId("fox"));
            player.TryRename("Ann");
            player.Pay(new GoodsDetail(), [new Consume { Id = Inventory.Candy, Count = price }], times, rule);
        }));

        Assert.Equal((50, 1, 0), (Server.CountOf(_ann, "candy"), Server.CountOf(_ann, "donuts"), Server.CountOf(_ann, "fox")));
        Assert.Null(Server.Run(world => world.Search("Ann")));
    }

    [Fact]
    public void EachCopyGetsAnInstanceAndALoanBecomesTheFirst()
    {
        uint fox = Server.ItemId("fox");
        // The first loan ends at 100 + 30 = 130. The second adds its 30 to that end and not to
        // 110, so it returns 160, which is what remains after 130 is subtracted.
        Assert.Equal(160, Server.Read(_ann, player => player.Lend(fox, 100, 30) + player.Lend(fox, 110, 30) - 130));
        Assert.Throws<Refusal>(() => Server.Change(_ann, player => player.Pay(fox, 1)));

        Assert.Equal([0ul, 1, 2], Server.Give(_ann, "fox", 3).Select(award => award.InstanceId));
        Server.Change(_ann, player => player.Pay(fox, 1, instanceId: 1));
        // A new copy takes the lowest free number, here the 1 that was just paid away.
        Assert.Equal(1ul, Server.Give(_ann, "fox").Single().InstanceId);
        // The loan became an owned copy with the gift, so nothing ends even at 1000, long after
        // 160.
        Assert.False(Server.Read(_ann, player => player.EndLoan(fox, 1000)));
        Assert.Equal(3, Server.CountOf(_ann, "fox"));
    }

    private void Own(uint candy, uint donuts) => Server.Change(_ann, player =>
    {
        player.Inventory.Items.Clear();
        player.Grant(Inventory.Candy, candy);
        player.Grant(Inventory.Donuts, donuts);
    });
}
