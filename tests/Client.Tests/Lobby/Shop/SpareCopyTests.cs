/*
 * Gives the player one copy of each item that cannot be held twice, then checks that the question
 * before each payment names what is already owned. The walk through the pass and the shop is one
 * sequence, in which open windows and balances carry over from step to step. AssertNamed leaves
 * its question open, so the caller has to go back or confirm.
 */
namespace Vexmoor.Client.Tests;

public sealed class SpareCopyTests : LiveGameTest
{
    private const string Pass = "UIHallBattlePassport", Dialog = "UIPopupDialog/Msg", CandyQuestion = "UIPopupCandyTips/textComment";

    /// <summary>The player owns everything that one can have once.</summary>
    [Fact]
    public void EachQuestionBeforeAPaymentNamesWhatThePlayerHasAlready()
    {
        Game.LogIn(prepare: player =>
        {
            player.Grant(Server.Tables.Get<ItemInfo>().Datas.Where(item => !item.CanMultiply)
                .Select(item => new Award { Id = item.Id, Count = 1 }));
            player.Grant(Server.ItemId("donuts"), 10_000);
            player.Grant(Server.ItemId("coins"), 150);
            player.Grant(Server.ItemId("stars"), 1500);
        });

        Driver.Tap("CityBattlePassPortButton");
        Driver.Tap($"{Pass}/ShopTab");
        Driver.Tap($"{Pass}/item_5/Card");
        AssertNamed($"{Pass}/BuyBtn", Dialog, "Starry Frame");
        Driver.Back();
        Driver.Tap($"{Pass}/AwardTab");
        Driver.Tap($"{Pass}/BuyBPBtn");
        AssertNamed("UIBuyBpPanel/BuyBPItem/DiamondBtn", CandyQuestion, "Snow");
        Driver.Back();
        AssertNamed("UIBuyBpPanel/BuyBPPackItem/DiamondBtn", CandyQuestion, "Snow");
        // This question is confirmed, unlike those before it, and the steps below go on from the
        // completed purchase.
        Driver.Tap("UIPopupCandyTips/First");
        Driver.Tap("UIBuyBpPanel/ContinueBtn");
        Driver.Tap($"{Pass}/BuyLvBtn");
        Driver.Tap("UIBPBuyLVPanel/Most");
        AssertNamed("UIBPBuyLVPanel/BuyBtn", CandyQuestion, "Snow");
        Driver.Back();
        Driver.Back();
        Driver.Back();

        Driver.Tap("CityStoreButton/ButtonClick");
        Driver.Tap("btnSpecialGiftShop/clickArea");
        AssertNamed("UIHallShop/btnBuy[1]", CandyQuestion, "");
        Driver.Back();
        // With candy in hand the same button asks through the other dialog, which must carry the
        // warning too.
        Game.Give("candy", 1000);
        AssertNamed("UIHallShop/btnBuy[1]", Dialog, "");
    }

    /// <summary>
    /// The name becomes part of a pattern, so an empty one checks only that the warning is there.
    /// </summary>
    private void AssertNamed(string button, string question, string thing)
    {
        Driver.Tap(button);
        Assert.Matches($"You already have: .*{thing}", Driver.Read(question));
    }
}
