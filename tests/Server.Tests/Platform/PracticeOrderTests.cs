/*
 * Tests the practice payment channel, where the client itself reports how an order ended. Order
 * applies for an order and returns its id, Report sends a result for it, and a CSNtfPay notice is
 * the sign that goods were delivered. Result "0" pays an order that is still open.
 */
namespace Vexmoor.Server.Tests;

public sealed class PracticeOrderTests : ServerTest
{
    private const uint ThreeHundredDonuts = 2;
    private const uint WelcomePack = 11;

    [Fact]
    public void AnOrderOutlastsARestartAndIsDeliveredOnceAndOnlyToItsOwner()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        ScriptedPlayer bob = Server.Join("Bob");
        long before = Server.CountOf(ann.Id, "donuts");
        string order = Order(ann, ThreeHundredDonuts);
        // The report itself is accepted, but Bob gets nothing for an order that is not his, and it
        // stays open for Ann.
        bob.Do(Report(order, "0"));
        Assert.Empty(bob.Take<CSNtfPay>());

        Server.Restart();
        ann.LogIn();
        ann.Do(Report(order, "0"));
        ann.Do(Report(order, "0"));
        CSNtfPay delivery = Assert.Single(ann.Take<CSNtfPay>());
        Assert.Equal((300u, 20u), (delivery.DiamondAwards.Single().Count, delivery.GivenAwards.Single().Count));
        // 300 bought and 20 added, once, although the order was reported twice.
        Assert.Equal(before + 320, Server.CountOf(ann.Id, "donuts"));
    }

    /// <summary>
    /// Results "1" and "2" settle the order, so a later "0" delivers nothing. After "3" it is still
    /// open and can be paid.
    /// </summary>
    [Theory]
    [InlineData("1", 0)]
    [InlineData("2", 0)]
    [InlineData("3", 1)]
    public void OnlyAnUndecidedOrderCanStillBePaid(string firstResult, int deliveries)
    {
        ScriptedPlayer ann = Server.Join();
        string order = Order(ann, ThreeHundredDonuts);
        ann.Do(Report(order, firstResult));
        ann.Do(Report(order, "0"));
        Assert.Equal(deliveries, ann.Take<CSNtfPay>().Count);
    }

    [Fact]
    public void AWelcomePackIsSoldOnce()
    {
        ScriptedPlayer ann = Server.Join();
        // Both orders are made before either is paid, so the limit must hold again at delivery and
        // not only when ordering.
        string[] orders = [Order(ann, WelcomePack), Order(ann, WelcomePack)];
        Array.ForEach(orders, order => ann.Do(Report(order, "0")));
        Assert.Single(ann.Take<CSNtfPay>());
        Assert.Equal(RESULT.FAIL, ann.Try(Request(WelcomePack)));
        Assert.Equal([WelcomePack], ann.LogIn().FirstCharge.Keys);
    }

    [Fact]
    public void WhatThisServerCannotDoIsRefused()
    {
        ScriptedPlayer ann = Server.Join();
        Assert.Equal(RESULT.FAIL, ann.Try(Request(999)));
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqApplyOrderId { GoodsId = 1, ChannelType = CHANELTYPE.CHANELTYPE_GOOGLE_PAY }));
        // The order is granted; it is the text, which is not JSON, that is refused.
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqReportOrderInfo { OrderId = Order(ann, 1), Info = "paid" }));
        Assert.Equal(PAYRESULT.PAYRESULT_NO_ORDER_DATA, ann.Ask<CSRspReportPayResponse>(new CSReqReportPayResponse()).Result);

        Server.Command("set payment false");
        ann.LogIn();
        Assert.Equal(RESULT.FUNCTION_NOT_OPEN, ann.Try(Request(1)));
    }

    private static CSReqApplyOrderId Request(uint goodsId) => new() { GoodsId = goodsId, ChannelType = CHANELTYPE.CHANELTYPE_PLD };

    private static string Order(ScriptedPlayer player, uint goodsId) => player.Ask<CSRspApplyOrderId>(Request(goodsId)).OrderId;

    /// <summary>
    /// With two dollar signs only the doubled braces insert a value, so "0" gives {"result":"0"}.
    /// </summary>
    private static CSReqReportOrderInfo Report(string order, string result) =>
        new() { OrderId = order, Info = $$"""{"result":"{{result}}"}""" };
}
