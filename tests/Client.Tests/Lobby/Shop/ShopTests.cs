/*
 * Plays the shop through its windows against a live server: turns of the wheel, packs, and the
 * top-up for missing donuts. Apart from the table of discounts, the tests begin with OpenShop,
 * which logs in with a chosen balance and enters the shop. Count reads what the server holds while
 * Bag is the client's own copy, so a test can compare the two with each other and with the text on
 * screen. Awards open popups over the shop, and CloseAwards has to clear them before the next
 * steps.
 */
namespace Vexmoor.Client.Tests;

public sealed class ShopTests : LiveGameTest
{
    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <summary>
    /// A fraction of a percent counts as a whole one: 60 off 260 is 23.08, so 24. For 100 and 70,
    /// floating point would make 1 - 0.7 slightly more than 0.3 and round up to 31. A list price of
    /// zero gives 0 instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(100, 70, 30)]
    [InlineData(100, 40, 60)]
    [InlineData(260, 200, 24)]
    [InlineData(100, 100, 0)]
    [InlineData(0, 0, 0)]
    public void DiscountsAreRoundedUpInIntegers(long listPrice, long price, int percent) =>
        Assert.Equal(percent, Discount.PercentOff(listPrice, price));

    [Fact]
    public void TenTurnsArePaidAsAskedAndTheReelStopsOnAPrize()
    {
        // The price of 1,800 takes 1,500 candy and 30 donuts, so one donut covers 10 candy. The
        // odd 5 candy cannot replace a donut and stay behind, and 10 of the 40 donuts are left.
        OpenShop(candy: 1505, donuts: 40);
        List<AppendAward> prizes = [];
        Bag.DataEggStoreChangeDlg += prizes.AddRange;
        Driver.Tap("btnLuckyMore");
        Driver.Type("UIHallLotteryConfirm/Number", "1");
        Driver.PressKey(Key.Enter);
        Assert.Contains("1,800", Driver.Read("UIHallLotteryConfirm/btnBuy"));
        Driver.Tap("UIHallLotteryConfirm/btnBuy");
        Assert.Equal("Pay 1,500 candy and 30 donuts for turns of the wheel?", Driver.Read("UIPopupCandyTips/textComment"));
        // The second tap must not pay again, which the exact counts in the next assertion would
        // reveal.
        Driver.DoubleTap("UIPopupCandyTips/First");
        Assert.Equal((5, 10, 10), (Count("candy"), Count("donuts"), Count("fair-ticket")));

        CloseAwards();
        UIMachineShow reel = Driver.WaitFor<UIHallEggShop>().UIEggStore.UIMachineShow;
        Driver.Back();
        Driver.WaitUntil(() => !reel.isShow);
        Assert.Equal(10, prizes.Count);
        // The reel may rest only on something that was really awarded, and a Y of 0 means that the
        // cell has stopped exactly in the middle.
        Assert.Contains(prizes, prize => prize.award.Id == reel.MiddleCell.uIGoodsItem!.Data!.ID);
        Assert.Equal(0, reel.MiddleCell.RectTransform.AnchoredPosition.Y);

        CloseAwards();
        Assert.Equal("0", Driver.Read("UIHallShop/Tickets"));
        Assert.Equal(Count("candy"), Bag.GetGoodsCountByType(ITEMTYPE.MONEY));
        Driver.Back();
        Driver.WaitFor<UIHallMain>();
    }

    [Fact]
    public void ADiscountIsMarkedUntilTheTicketsAreInTheBag()
    {
        // Without tickets the ten turns must be bought, so the discount shows. Ten tickets cover
        // them, and the mark has to go as soon as the gift arrives, without reopening the shop.
        OpenShop();
        Assert.Contains("-10%", Driver.Read("btnLuckyMore"));
        Game.Give("fair-ticket", 10);
        Assert.DoesNotContain("%", Driver.Read("btnLuckyMore"));
    }

    [Fact]
    public void ATapStopsTheReelEarlyTheNextShowsThePrizeAndAShopThatWasLeftMeanwhileComesBackWhole()
    {
        // Two tickets pay for exactly two single turns, which start without a confirmation. The
        // third tap on btnLuckyOne finds none left and has to ask.
        OpenShop();
        Game.Give("fair-ticket", 2);
        Driver.Tap("btnLuckyOne");
        Driver.Pass(1);
        Driver.Tap("UIHallEggShop/TapHint");
        UIMachineShow reel = UIHallEggShop.Instance.UIEggStore.UIMachineShow;
        // The first tap leaves the show running; the tap on the veil ends it, with the target
        // already in the middle cell.
        Assert.True(reel.isShow);
        Driver.Tap("UIHallEggShop/Veil");
        Assert.False(reel.isShow);
        Assert.Equal(reel.Target!.ID, reel.MiddleCell.uIGoodsItem!.Data!.ID);
        Driver.Pass(0.6);
        Assert.True(UIPopupAward.HasInstance);
        CloseAwards();

        Driver.Tap("btnLuckyOne");
        Driver.Pass(1);
        // Leaves the shop in the middle of a spin. The ticket is spent all the same, the wheel's
        // window must be gone on return, and the button must work again.
        UIHallCharge.OpenUI();
        Driver.Back();
        Driver.Tap("btnLuckyOne");
        Assert.Equal((true, false, 0), (UIHallLotteryConfirm.HasInstance, UIHallEggShop.HasInstance, Count("fair-ticket")));
    }

    [Fact]
    public void APackIsBoughtOnItsScreenAndTheListFollowsTheRestock()
    {
        OpenShop(candy: 5000);
        Driver.Tap("btnSpecialGiftShop/clickArea");
        ScrollViewFiller list = UIHallShop.Instance.Panle.Find<UIHallSpecialGiftShop>()!.Packs;
        (int packs, int rows) = (list.ItemsParams!.Count, list.ActiveItems.Count);
        BuyFirstPack();
        // A sold pack leaves the list, but a hidden one moves up if there are more packs than
        // rows: 6 packs in 4 rows still fill 4, while 3 packs in 3 rows leave 2.
        Assert.Equal(Math.Min(packs - 1, rows), list.ActiveItems.Count);
        Game.MoveClock(TimeSpan.FromDays(7));
        Assert.Equal(rows, list.ActiveItems.Count);
        BuyFirstPack();
        Assert.Equal(Math.Min(packs - 1, rows), list.ActiveItems.Count);

        GoodsDetail asked = Packs()[0];
        Driver.Tap("UIHallShop/btnBuy[0]");
        // The question stays open while the clock moves on, until its pack is no longer on sale.
        // Confirming it then must end in a tip.
        while (Packs().Contains(asked))
        {
            Game.MoveClock(TimeSpan.FromDays(7));
        }

        Driver.Tap("UIPopupDialog/First");
        Driver.WaitFor("UIPopupTips/@Shop_PackGone");

        void BuyFirstPack()
        {
            // Balance and price are read before the purchase, because afterwards the first entry
            // may be another pack.
            long candy = Count("candy");
            long price = Packs()[0].Consumes[0].Para[0];
            Driver.Tap("UIHallShop/Open[0]");
            Assert.Contains($"{price}", Driver.Read("UIHallSpecialGift/btnBuy"));
            Driver.Tap("UIHallSpecialGift/btnBuy");
            Assert.Contains($"Pay {price:N0} Candy", Driver.Read("UIPopupDialog"));
            Driver.Tap("UIPopupDialog/First");
            CloseAwards();
            Assert.Equal((candy - price, "Sold out"), (Count("candy"), Driver.Read("UIHallSpecialGift/btnBuy")));
            Driver.Back();
        }
    }

    [Fact]
    public void MissingDonutsLeadToTheTopUpAndBack()
    {
        OpenShop();
        Driver.Tap("btnLuckyOne");
        Driver.Tap("UIHallLotteryConfirm/btnBuy");
        Driver.Tap("UIPopupDialog/First");
        Assert.Equal("107% value", Driver.Read("UIHallCharge/picExtraDiamond[0]"));
        Assert.Equal("$4.99", Driver.Read("UIHallCharge/btnCost[1]"));
        Driver.Tap("UIHallCharge/btnCost[1]");
        Driver.Tap("PracticeStore/Confirm");
        Driver.WaitFor<UIPopupAward>();

        // Only the bonus: the rest has yet to fly to the counter.
        Assert.Equal(20, Bag.DonutsShowValue);
        CloseAwards();
        // Gives the flying donuts time to land; only then does the counter show all 320, of which
        // 20 were the bonus.
        Driver.Pass(4);
        Assert.Equal((320, "320"), (Count("donuts"), Driver.Read("UIHallCharge/Donuts")));
        Driver.Back();
        Assert.Equal("320", Driver.Read("UIHallShop/Donuts"));
    }

    [Fact]
    public void AWheelThatClosesWhileItsPageIsOpenTakesNothing()
    {
        OpenShop(donuts: 100);
        Driver.Tap("UIEggDropdown/btnClick[1]");
        // The chosen wheel ends while its page is shown. The tap must then lead back to the Fair
        // Wheel and open no confirmation.
        Game.MoveClock(TimeSpan.FromDays(60));
        Driver.Tap("btnLuckyOne");
        Assert.Equal(("Fair Wheel", false), (Driver.Read("UIHallShop/textTitle"), UIHallLotteryConfirm.HasInstance));
    }

    /// <summary>
    /// A failed lookup counts as an empty list, so the loop that waits for a pack to vanish ends in
    /// that case too.
    /// </summary>
    private static List<GoodsDetail> Packs() =>
        Bag.GalcGoodsInfoByType(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, out List<GoodsDetail> packs) ? packs : [];

    private long Count(string item) => Server.CountOf(Game.Id, item);

    private void OpenShop(uint candy = 0, uint donuts = 0)
    {
        Game.LogIn(prepare: player =>
            player.Grant([new() { Id = Inventory.Candy, Count = candy }, new() { Id = Inventory.Donuts, Count = donuts }]));
        Driver.Tap("CityStoreButton/ButtonClick");
    }

    private void CloseAwards() => AwardPopups.PassThrough(Driver);
}
