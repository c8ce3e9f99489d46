/*
 * Buys donuts in the practice store of a live game and disturbs the way between payment and
 * delivery. The constructor logs in and notes the server's count, OpenStore starts a payment, and
 * AssertGained compares client and server with that first count. Pausing the hall network's
 * sending or receiving decides how far a purchase gets before the line breaks or the game ends.
 */
namespace Vexmoor.Client.Tests;

public sealed class PaymentTests : LiveGameTest
{
    private const uint ThreeHundredDonuts = 2;
    /// <summary>
    /// What product 2 really delivers, 20 more than its name says.
    /// </summary>
    private const int DonutsWithBonus = 320;

    private readonly long _donutsAtFirst;

    public PaymentTests()
    {
        Game.LogIn();
        _donutsAtFirst = Server.CountOf(Game.Id, "donuts");
    }

    [Fact]
    public void ACancelledPurchaseBringsNothingAndAConfirmedOneIsDeliveredEvenAfterALongThink()
    {
        UIHallCharge.OpenUI();
        Driver.Tap("UIHallCharge/btnCost[1]");
        Driver.Tap("PracticeStore/Cancel");
        Assert.Null(PayManager.Instance.PayInfo);
        AssertGained(0);

        Driver.Tap("UIHallCharge/btnCost[1]");
        Driver.WaitFor("PracticeStore/Confirm");
        Driver.Pass(40);
        // After 40 seconds the client no longer keeps a running payment, yet the store is still
        // open, and confirming it must bring the goods all the same.
        Assert.Null(PayManager.Instance.PayInfo);
        Driver.Tap("PracticeStore/Confirm");
        Driver.WaitFor<UIPopupAward>();
        AssertGained(DonutsWithBonus);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALineThatBreaksAfterThePaymentEndsItWithTheGoodsAndThanks(bool isBooked)
    {
        OpenStore();
        // With sending paused the server has not heard of the payment when the line is cut, and
        // the report has to follow on the next line. Otherwise it may go out before the cut.
        HallConnector.Instance.Network.PauseSend = !isBooked;
        Game.Delay(2);
        Driver.Tap("PracticeStore/Confirm");
        LiveGame.Cut(LineKind.Hall);
        HallConnector.Instance.Network.PauseSend = false;
        Driver.WaitFor("UIPopupTips/@Pay_PaySuccess");
        Assert.Null(PayManager.Instance.PayInfo);
        Assert.True(UIPopupAward.HasInstance);
        AssertGained(DonutsWithBonus);
    }

    [Fact]
    public void EscapeCancelsThePaymentAndLeavesTheScreenBehindIt()
    {
        UIHallCharge.OpenUI();
        OpenStore();

        Driver.Back();

        Assert.False(PracticeStore.HasInstance);
        Assert.Null(PayManager.Instance.PayInfo);
        // Back closes only the store on top, and the charge screen opened before it stays.
        Assert.True(HallChargeState.IsInstanceActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameThatIsKilledBetweenPaymentAndDeliveryGetsThePurchaseOnce(bool hasReportLeft)
    {
        OpenStore();
        HallConnector.Instance.Network.PauseSend = !hasReportLeft;
        // The client never hears the answer, so at the restart it cannot know whether the server
        // has already delivered.
        HallConnector.Instance.Network.PauseRecv = true;
        PracticeStore.Instance.Confirm();
        Frames(3);
        // Without a report the count is right from the start, so the three frames before give a
        // wrongly sent one its chance to leave.
        FramesUntil(() => Server.CountOf(Game.Id, "donuts") == _donutsAtFirst + (hasReportLeft ? DonutsWithBonus : 0));

        Game.Restart();
        Driver.WaitFor("UIPopupTips/@Pay_PaySuccess");
        AssertGained(DonutsWithBonus);
        Driver.WaitUntil(() => new PaidOrders(Game.Id).All is []);
        // Asked again once no paid order is left, since a repeated report could have delivered the
        // goods a second time.
        AssertGained(DonutsWithBonus);
    }

    [Fact]
    public void ALateDeliveryLeavesTheNextPurchaseRunning()
    {
        OpenStore();
        // While sending is paused no answer can come, so the driver must not wait for one. It does
        // so again once the line is free.
        Driver.WaitsForAnswers = false;
        HallConnector.Instance.Network.PauseSend = true;
        PracticeStore.Instance.Confirm();
        Frames(3);
        // Gives up the running payment, although its report is still held back, so that the next
        // one can start.
        PayManager.Instance.ClearPayInfo();

        PayManager.Instance.StartPay(ShopMgr.Instance.GetChargeDataById(1)!);
        HallConnector.Instance.Network.PauseSend = false;
        Driver.WaitsForAnswers = true;
        AssertGained(DonutsWithBonus);
        // The late delivery belongs to product 2 and must not end the payment of product 1.
        Assert.Equal(1u, PayManager.Instance.PayInfo!.ProductId);
    }

    [Fact]
    public void AReceiptThatTheServerDoesNotKnowIsNotConsumedAndBlocksItsProductUntilTheLogout()
    {
        var host = new ScriptedHost { Answers = { ["doGetPayChannelId"] = "23" } };
        string purchase = Utility.KeyValueToJson("productId", "sku", "orderId", "o", "purchaseToken", "t", "developerPayload", "Y1");
        // The purchase is itself JSON and travels as a string inside the outer message.
        host.Send("onPaymentSuccess", Utility.KeyValueToJson("dataSignature", "s", "purchaseData", purchase));
        Driver.WaitFor("UIPopupTips/An older order*");
        PayManager.Instance.StartPay(1, "Donuts", "60", "sku", "99");
        // The receipt carries the same product, "sku", so a new payment for it is refused while
        // the old one is open.
        Assert.Null(PayManager.Instance.PayInfo);
        Assert.DoesNotContain(host.Calls, call => call[0] == "doConsumePurechase");

        OnlineState.Instance.ProcessLogout(platformLogout: true);
        Assert.Empty(PayManager.Instance.UnfinishPays);
    }

    [Fact]
    public void ARefusedBindingLeavesTheAccountAbleToLogInAgain()
    {
        Driver.WaitUntil(() => ChannelBindInfo.Instance.CheckBinded(CHANELTYPE.CHANELTYPE_PLD));
        ChannelBindInfo.Instance.BindAccount(CHANELTYPE.CHANELTYPE_FACEBOOK);
        Driver.WaitFor("UIPopupTips/The account could not be linked*");

        string user = Game.Id;
        // A refused binding must not have replaced the login data, or the reconnect would end in
        // another account.
        HallConnector.Instance.Disconnect();
        Game.WaitUntilOnline();
        Assert.Equal(user, Game.Id);
    }

    private void OpenStore()
    {
        PayManager.Instance.StartPay(ShopMgr.Instance.GetChargeDataById(ThreeHundredDonuts)!);
        Driver.WaitFor("PracticeStore/Confirm");
    }

    private void AssertGained(int donuts)
    {
        // The client hears of goods later than the server books them, so it is waited for first
        // and the server compared after.
        Driver.WaitUntil(() => BagDataMgr.Instance.GetGoodsCountByType(ITEMTYPE.DIAMOND) == _donutsAtFirst + donuts);
        Assert.Equal(_donutsAtFirst + donuts, Server.CountOf(Game.Id, "donuts"));
    }
}
