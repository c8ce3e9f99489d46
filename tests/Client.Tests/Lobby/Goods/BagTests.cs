/*
 * Tests the client's bag without a server: LogIn feeds it a login message that each test can
 * adjust, and awards, consumes and shop notices are handed straight to their handlers. The tests
 * then read BagDataMgr or GoodsData for amounts, novelty, sale offers, prices and fallbacks.
 * Reports through GoodsUpdateDlg need frames to run, while the bag itself changes within the call.
 */
using static Vexmoor.Client.Tests.Logins;

namespace Vexmoor.Client.Tests;

public sealed class BagTests : ClientTest
{
    private const uint Candy = 1000;
    private const uint Donuts = 1001;
    private const uint Fox = 10002;
    private const uint Moor = 10500;
    private const uint Laugh = 12003;
    private const uint TicketBubble = 12502;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    [Fact]
    public void AwardsAreBookedAtOnceAndReportedOnceForEachType()
    {
        LogIn(adjust: login => login.Items.Add(Item(Candy, 100)));
        // Lets the reports of the login pass before the handler is attached, so that they aren't
        // counted.
        Frames();
        List<ITEMTYPE> reported = [];
        Bag.GoodsUpdateDlg += type =>
        {
            reported.Add(type);
            // Changes a value in the middle of a report. DIAMOND is expected once although no
            // donuts were awarded, and setting the same value again must not start another round.
            Bag.DonutsShowBias = 1;
        };

        List<AppendAward> applied = Give((Candy, 50), (Laugh, 1), (TicketBubble, 1), (Candy, 5), (99999, 1));
        Frames(3);

        // OldVal1 is the amount before that very award: the first candy finds 100, the second 100
        // + 50 = 150, and the total ends at 155. The unknown id 99999 yields 0 and no error.
        Assert.Equal([100, 0, 0, 150, 0], applied.Select(award => award.OldVal1));
        Assert.Equal([ITEMTYPE.MONEY, ITEMTYPE.EMOTION, ITEMTYPE.CHAT_BUBBLE, ITEMTYPE.DIAMOND], reported);
        Assert.Equal((155, 2), (Bag.CandyShowValue, Bag.GetAllNewGoodsInBagShow()));
        Assert.Empty(Errors);
    }

    [Fact]
    public void AnItemIsNewOnlyTheFirstTimeThatTheAccountGetsIt()
    {
        LogIn();
        Give((Laugh, 1));
        Assert.True(Bag.IsNewGoods(Laugh));

        // Takes more than the one copy that is owned. The next login message brings no copy
        // either, so what the client remembers of the account must outlive both the consume and
        // the logout.
        AwardConsumeHandler.Consume(new Consume { Id = Laugh, Count = 5 });
        SelfPlayerInfo.Instance.Logout();
        LogIn();
        Give((Laugh, 1));

        Assert.False(Bag.IsNewGoods(Laugh) || Bag.IsNewGetGoods(Laugh), "The bag does not list the copy that is kept.");
        // A copy with another InstanceId counts as newly got, even though the item itself is no
        // longer new.
        AwardConsumeHandler.AddAward([new Award { Id = Laugh, InstanceId = 1, Count = 1 }]);
        Assert.True(Bag.IsNewGetGoods(Laugh));
    }

    [Fact]
    public void AnAwardTurnsALoanIntoOnePermanentCopy()
    {
        LogIn(adjust: login => login.Items.Add(Item(Fox, expires: Now + 3600)));
        Give((Fox, 1));
        // An ExpireTime of 0 marks a permanent copy. The award replaces the loan, so the count
        // stays 1.
        Assert.Equal((1, 0L), (Bag.GetGoodsCount(Fox), Bag.GetGoodsData(Fox)!.ExpireTime));
    }

    [Fact]
    public void TheSellPageKeepsTheFirstCopyAndOffersTheFinestFirst()
    {
        LogIn(adjust: login => login.Items.Add(
        [
            Item(10503), Item(10503, instance: 1), Item(Moor), Item(Moor, instance: 1), Item(Moor, instance: 2), Item(Fox), Item(3001, 5),
        ]));
        // The result isn't used: asking for a sorted list beforehand must not change which copy
        // the sell page keeps.
        Bag.GetGoodsDatas(ITEMTYPE.SCENE, bSort: true);

        // Instance 0 of each scene stays with the player, and the single Fox isn't offered at all.
        // The bonus cards are missing here too, but asking for their own type offers the whole
        // stack of 5.
        Assert.Equal([new(10503, 1), new(Moor, 1), new GoodsIds(Moor, 2)], Offers(ITEMTYPE.ITEMTYPE_NULL, ITEMQUALITY.MAX));
        Assert.Equal([new(Moor, 1), new GoodsIds(Moor, 2)], Offers(ITEMTYPE.SCENE, ITEMQUALITY.BLUE));
        Assert.Equal(5, Bag.GetCurSellGoodsData(ITEMTYPE.EXP_BONUS_CARD, ITEMQUALITY.MAX).Single().Count);

        static IEnumerable<GoodsIds> Offers(ITEMTYPE type, ITEMQUALITY quality) =>
            Bag.GetCurSellGoodsData(type, quality).Select(offer => offer.Ids);
    }

    [Fact]
    public void ThePropsPageKeepsItsSelectionWhileThatIsOwned()
    {
        LogIn(adjust: login => login.Items.Add([Item(3501), Item(3503), Item(3001)]));
        Bag.GetCurrentGoodsData(null, out List<BagPropsData>? rows);
        Assert.Equal([3001u, 3503u, 3501u], rows!.Select(row => row.goodsData.ID));
        Assert.Equal(3503u, Bag.GetCurrentGoodsData(rows![1], out _)!.goodsData.ID);

        Bag.RemoveGoods(3503, 0);
        // The chosen row is no longer owned, so the selection falls back to the first row.
        Assert.Equal(3001u, Bag.GetCurrentGoodsData(rows[1], out _)!.goodsData.ID);
    }

    /// <summary>
    /// Missing candy is divided by the rate and rounded up to whole donuts, and candy pays the
    /// rest. With price 100, 30 candy and rate 3, 70 / 3 gives 24 donuts worth 72, so 28 candy is
    /// due. At 0.7f the result must stay 100: the float lies just below 0.7, and rounding up the
    /// exact quotient would give 101. The 2000 row needs 200 donuts where 100 are owned, so it
    /// fails but still reports the amounts. A rate or price of zero can't be paid.
    /// </summary>
    [Theory]
    [InlineData(100, 130, 10f, 0, 100, true)]
    [InlineData(100, 30, 10f, 7, 30, true)]
    [InlineData(100, 30, 3f, 24, 28, true)]
    [InlineData(25, 7, 10f, 2, 5, true)]
    [InlineData(100, 30, 0.7f, 100, 30, true)]
    [InlineData(2000, 0, 10f, 200, 0, false)]
    [InlineData(100, 30, 0f, 0, 100, false)]
    [InlineData(0, 30, 10f, 0, 0, false)]
    public void DonutsMakeUpForMissingCandy(int price, uint owned, float rate, int donuts, int candy, bool canPay)
    {
        LogIn(adjust: login =>
        {
            login.DiamondCoefficient = rate;
            login.Items.Add([Item(Candy, owned), Item(Donuts, 100)]);
        });
        bool isAffordable = Bag.CheckBuyEggConsume(price, out int paidDonuts, out int paidCandy);
        Assert.Equal((canPay, donuts, candy), (isAffordable, paidDonuts, paidCandy));
    }

    [Fact]
    public void AnEndedBonusDoesNotHideARunningOne()
    {
        LogIn(adjust: login => login.Extra.CandyBonus.Add(new Dictionary<uint, long> { [3051] = Now + 9999, [3052] = Now - 1 }));
        // Tuple elements are evaluated from left to right, so end is set by the call before it is
        // read.
        Assert.Equal((true, Now + 9999), (Bag.GetHasCandyBuffStart(out long end), end));
    }

    [Fact]
    public void AShopListsEachPackAsOftenAsItIsInStockAndTheLatestOfferHolds()
    {
        const SHOPTYPE Gifts = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT;
        uint pack = PbResHolder<GoodsInfo>.Read(TableFile.Folder + "goodsinfo").Datas[0].Id;
        // The second notice replaces the first: stock 1 and then 3 gives three entries, not four.
        // The id 99999 has no row in the table and is left out.
        foreach (uint stock in (uint[])[1, 3])
        {
            CSDTGoods[] shelf = [new() { Id = pack, Count = stock }, new() { Id = 99999, Count = 1 }];
            var offer = new CSDTGoodsInfo { Type = Gifts, GoodsInfo = { shelf } };
            Bag.OnOnNtfNewStoreItem(new() { Ntf = { RefreshGoods = new() { Goods = { offer } } } });
        }

        Assert.True(Bag.GalcGoodsInfoByType(Gifts, out List<GoodsDetail> packs));
        Assert.Equal([pack, pack, pack], packs.Select(row => row.Id));
        // The notices carry no refresh time, which must read like a countdown of 0.
        Assert.Equal(Utility.GetCountDownDayStr(0), Bag.GetNextUpdateTimeByType(Gifts));
    }

    [Fact]
    public void EveryItemHasANameAndAPictureAndUnknownIdsFallBack()
    {
        foreach (ItemData row in PbResHolder<ItemInfo>.Read(TableFile.Folder + "iteminfo").Datas)
        {
            GoodsData goods = GoodsData.GetGoodsData(row.Id)!;
            Assert.True(goods.Name != "" && goods.Des != "" && goods.GetSprite(eSpriteSizeType.Small) != null, row.Name);
        }

        // With id 0 the type decides, and for emotions that leads to item 12001.
        Assert.Same(GoodsData.GetGoodsData(12001), GoodsData.GetGoodsData(0, ITEMTYPE.EMOTION));
        Assert.NotNull(GoodsData.GetGoodsSprite(99999));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Sets no InstanceId, so these awards all go to instance 0.
    /// </summary>
    private static List<AppendAward> Give(params (uint Id, uint Count)[] awards) =>
        AwardConsumeHandler.AddAward(awards.Select(award => new Award { Id = award.Id, Count = award.Count }));
}
