/*
 * Tests the wheel's tickets, its turns and the weekly packs through the requests that a player
 * sends. Ann starts without candy, so each test gives her what it needs and compares what is left.
 * The pack test also follows the CSNtfRefreshGoods messages, which tell her what is on offer.
 */
namespace Vexmoor.Server.Tests;

public sealed class ShopTests : ServerTest
{
    private const uint FairWheel = 1;

    private readonly ScriptedPlayer _ann;

    public ShopTests() => _ann = Server.Join("Ann");

    /// <summary>
    /// Option 0 costs 200 a turn, so three turns take 600 of 1000. Option 1 costs 180, so twenty
    /// take 3600 of 4000. With 57 candy 143 are missing: 15 donuts give 150, candy pays the other
    /// 50, and 7 candy and 5 donuts remain.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, 0, 3, 400, 0)]
    [InlineData(4000, 0, 1, 20, 400, 0)]
    [InlineData(57, 20, 0, 1, 7, 5)]
    public void TicketsCostTheirOptionAndDonutsMakeUpForCandy(uint candy, uint donuts, uint option, uint turns, long candyLeft,
        long donutsLeft)
    {
        Server.Give(_ann.Id, "candy", candy);
        Server.Give(_ann.Id, "donuts", donuts);
        _ann.Do(new CSReqBuyEgg { EggId = FairWheel, Index = option, Count = turns });
        Assert.Equal((candyLeft, donutsLeft, turns, turns),
            (Count("candy"), Count("donuts"), (uint)Count("fair-ticket"), (uint)Count("coins")));
    }

    [Theory]
    [InlineData(FairWheel, 0, 0)]
    [InlineData(FairWheel, 0, 100)]
    [InlineData(FairWheel, 1, 15)]
    [InlineData(FairWheel, 2, 1)]
    [InlineData(140, 0, 1)]
    public void AnOddPurchaseIsRefused(uint wheel, uint option, uint turns)
    {
        // She can afford anything here, so a refusal must come from the wheel, the option or the
        // number of turns.
        Server.Give(_ann.Id, "donuts", 100_000);
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqBuyEgg { EggId = wheel, Index = option, Count = turns }));
        Assert.Equal(100_000, Count("donuts"));
    }

    [Fact]
    public void AFullBarWinsSomethingGrandAndTheCountsOutlastALogin()
    {
        const uint Turns = 300;
        // The 9 spare tickets matter at the end: they are too few for 10 turns but enough for 3,
        // so 3 is refused as a number that is not offered.
        Server.Give(_ann.Id, "fair-ticket", Turns + 9);
        uint misses = 0;
        for (int i = 0; i < Turns; i++)
        {
            CSRspEggLottery turn = _ann.Ask<CSRspEggLottery>(new CSReqEggLottery { EggId = FairWheel, Count = 1 });
            bool isGrand = Server.Tables.Item(turn.Awards.Single().Id)!.Quality >= ITEMQUALITY.PURPLE;
            // Twenty misses in a row are allowed, and the turn after them must win something
            // grand.
            Assert.True(isGrand || misses < 20);
            misses = isGrand ? 0 : misses + 1;
            Assert.Equal(misses, turn.LowQualityCount);
        }

        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqEggLottery { EggId = FairWheel, Count = 10 }));
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqEggLottery { EggId = FairWheel, Count = 3 }));
        CSDTExtra counts = _ann.LogIn().Extra;
        Assert.Equal((Turns, misses), (counts.EggCount[FairWheel], counts.EggLowQualityCounts[FairWheel]));
    }

    [Fact]
    public void APackIsSoldOnceUntilTheShopRestocksOnMondayAtFive()
    {
        CSDTGoodsInfo offer = Offer();
        var purchase = new CSReqBuyGoods { Type = offer.Type, GiftId = offer.GoodsInfo[0].Id, Count = 1 };
        Assert.Equal(RESULT.FAIL, _ann.Try(purchase));

        Server.Give(_ann.Id, "candy", 5000);
        _ann.Do(purchase);
        Assert.Equal(5000 - Server.Tables.Get<GoodsInfo>().Datas.Single(pack => pack.Id == purchase.GiftId).Consumes[0].Para[0],
            Count("candy"));
        Assert.Equal(0u, Offer().GoodsInfo[0].Count);
        Server.Restart();
        _ann.LogIn();
        Assert.Equal(0u, Offer().GoodsInfo[0].Count);
        Assert.Equal(RESULT.FAIL, _ann.Try(purchase));

        var monday = new DateTimeOffset(2026, 2, 9, 5, 0, 0, TimeSpan.Zero);
        // Stops five seconds before the restock. One second later nothing may have come yet, and
        // five more seconds pass the hour.
        Server.MoveClock(monday - Server.Calendar.Now - TimeSpan.FromSeconds(5));
        Server.Pass(1);
        Assert.Empty(_ann.Take<CSNtfRefreshGoods>());
        Server.Pass(5);
        offer = Offer();
        // RefreshTime names the restock that has just taken place, not the next one.
        Assert.Equal(monday.ToUnixTimeSeconds(), offer.RefreshTime);
        Assert.Equal(Server.Tables.Get<GoodsRandInfo>().Datas.Sum(shelf => shelf.DropCount), offer.GoodsInfo.Sum(pack => pack.Count));
    }

    private long Count(string item) => Server.CountOf(_ann.Id, item);

    /// <summary>
    /// Takes the one message that came since the last call. Each call needs a new one, sent at a
    /// login, a purchase or a restock, or Single throws.
    /// </summary>
    private CSDTGoodsInfo Offer() => _ann.Take<CSNtfRefreshGoods>().Single().Goods.Single();
}
