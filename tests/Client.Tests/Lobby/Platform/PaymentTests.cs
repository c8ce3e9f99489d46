namespace Vexmoor.Client.Tests;

public sealed class PaymentTests : StartTest
{
    private const uint ThreeHundredDonuts = 2;
    private const int DonutsWithBonus = 320;

    private readonly long _donutsAtFirst;

    public PaymentTests()
    {
        StartAndLogIn();
        _donutsAtFirst = Server.CountOf(UserId, "donuts");
    }

    [Fact]
    public void ACancelledPurchaseBringsNothingAndAConfirmedOneIsDeliveredEvenAfterALongThink()
    {
        OpenStore();
        Driver.Tap("PracticeStore/Cancel");
        Assert.Null(PayManager.Instance.PayInfo);
        AssertGained(0);

        OpenStore();
        Driver.Pass(40);
        Assert.Null(PayManager.Instance.PayInfo);
        Driver.Tap("PracticeStore/Confirm");
        AssertGained(DonutsWithBonus);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameThatIsKilledBetweenPaymentAndDeliveryGetsThePurchaseOnce(bool hasReportLeft)
    {
        OpenStore();
        HallConnector.Instance.Network.PauseSend = !hasReportLeft;
        HallConnector.Instance.Network.PauseRecv = true;
        PracticeStore.Instance.Confirm();
        Frames(3);
        FramesUntil(() => Server.CountOf(UserId, "donuts") == _donutsAtFirst + (hasReportLeft ? DonutsWithBonus : 0));

        StartGame();
        WaitUntilOnline();
        AssertGained(DonutsWithBonus);
        Driver.WaitUntil(() => new PaidOrders(UserId).All is []);
        AssertGained(DonutsWithBonus);
    }

    [Fact]
    public void ALateDeliveryLeavesTheNextPurchaseRunning()
    {
        OpenStore();
        Driver.WaitsForAnswers = false;
        HallConnector.Instance.Network.PauseSend = true;
        PracticeStore.Instance.Confirm();
        Frames(3);
        PayManager.Instance.ClearPayInfo();

        PayManager.Instance.StartPay(ShopMgr.Instance.GetChargeDataById(1)!);
        HallConnector.Instance.Network.PauseSend = false;
        Driver.WaitsForAnswers = true;
        AssertGained(DonutsWithBonus);
        Assert.Equal(1u, PayManager.Instance.PayInfo!.ProductId);
    }

    [Fact]
    public void ARefusedBindingLeavesTheAccountAbleToLogInAgain()
    {
        Driver.WaitUntil(() => ChannelBindInfo.Instance.CheckBinded(CHANELTYPE.CHANELTYPE_PLD));
        ChannelBindInfo.Instance.BindAccount(CHANELTYPE.CHANELTYPE_FACEBOOK);
        Driver.WaitFor("UIPopupTips/The account could not be linked*");

        string user = UserId;
        HallConnector.Instance.Disconnect();
        WaitUntilOnline();
        Assert.Equal(user, UserId);
    }

    private void OpenStore()
    {
        PayManager.Instance.StartPay(ShopMgr.Instance.GetChargeDataById(ThreeHundredDonuts)!);
        Driver.WaitFor("PracticeStore/Confirm");
    }

    private void AssertGained(int donuts)
    {
        Driver.WaitUntil(() => BagDataMgr.Instance.GetGoodsCountByType(ITEMTYPE.DIAMOND) == _donutsAtFirst + donuts);
        Assert.Equal(_donutsAtFirst + donuts, Server.CountOf(UserId, "donuts"));
    }
}
