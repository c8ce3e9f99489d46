/*
 * Claims or buys in each listed window while the server's answer is held back, then checks that
 * the window lists the same as when it is opened anew. One login serves the whole run: the test
 * first earns and grants what there is to claim or spend, then takes the rows of Offers in their
 * order. For a row it walks the way, makes the presses, lists the screen, goes home and walks the
 * way again to list once more. What a row has claimed or spent stays so for the rows after it, so
 * their order and the goods granted matter.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A window that stays open while its answer comes late offers nothing that is claimed or sold already.</summary>
public sealed class LateClaimTests : ProgressTest
{
    private const string Pass = "CityBattlePassPortButton", Shop = "CityStoreButton/ButtonClick", Letters = "CityEmailButton/ButtonClick";

    /// <summary>The way to each window from the town, and the presses that claim or buy there.</summary>
    private static readonly (string Name, string[] Way, string[] Presses)[] Offers =
    [
        ("weekly game", ["UIHallMain/ModeTaskButton"], ["UIPopupTaskMode/GetAwardBtn"]),
        ("first days", ["CityActivitiesButton/ButtonClick", "btnNoviceActivity/clickArea", "Day 1"], ["UIHallActivities/Claim[0]"]),
        ("season", ["CitySeasonButton/ButtonClick"], ["UIHallSeason/btnGetRewards"]),
        ("letter", [Letters, "UIEmail/@Mail_Welcome_Title"], ["UIEmailInformation/BtnAccept"]),
        ("all letters", [Letters], ["UIEmail/BtnAllAccept"]),
        ("pass level", [Pass], ["UIHallBattlePassport/item_0/FreeReceiveBtn"]),
        ("daily tasks", [Pass], ["UIHallBattlePassport/DailyBtn"]),
        ("week task", [Pass, "UIHallBattlePassport/WeekTab", "UIHallBattlePassport/Week 6"], ["UIHallBattlePassport/SVF/item_0/ClaimBtn"]),
        ("pass goods", [Pass, "UIHallBattlePassport/ShopTab"], ["UIHallBattlePassport/BuyBtn", "UIPopupDialog/@Common_Yes"]),
        ("pass levels", [Pass], ["UIHallBattlePassport/BuyLvBtn", "UIBPBuyLVPanel/BuyBtn", "UIPopupCandyTips/First"]),
        ("golden pass", [Pass], ["UIHallBattlePassport/BuyBPBtn", "UIBuyBpPanel/BuyBPPackItem/DiamondBtn", "UIPopupCandyTips/First"]),
        ("pack", [Shop, "btnSpecialGiftShop/clickArea"], ["UIHallShop/btnBuy[0]", "UIPopupDialog/First"]),
        ("turn", [Shop], ["btnLuckyOne"]),
        ("tickets", [Shop], ["btnLuckyMore", "UIHallLotteryConfirm/btnBuy"]),
    ];

    private static readonly (string Item, uint Count)[] Goods = [("fair-ticket", 2), ("candy", 5000), ("donuts", 5000), ("coins", 500)];

    [Fact]
    public void AfterALateAnswerAWindowOffersWhatItOffersWhenItIsOpenedAnew()
    {
        Game.LogIn(level: 4, player =>
        {
            player.SetRating(710);
            for (int i = 0; i < 12; i++)
            {
                player.Raise(MatchOf(player, place: 1, PVPMODE.MELEE));
                player.Raise(MatchOf(player, place: 1));
            }

            // Granted once for the whole run, so the counts have to cover the purchases of all
            // rows together.
            player.Grant([.. Goods.Select(gift => new Award { Id = Server.ItemId(gift.Item), Count = gift.Count })]);
        });
        Game.Command("mail all One Text \"5 candy\"");
        TeamManager.Instance.UpdateCurrentModeToMelee();
        foreach ((string name, string[] way, string[] presses) in Offers)
        {
            Array.ForEach([.. way, .. presses[..^1]], step => Driver.Tap(step));
            Game.Delay(7);
            Driver.Tap(presses[^1]);
            // The waits come to at least 6.5, and ListScreen passes 3 more, so the list is taken
            // after the 7 of the delay, with the late answer in.
            Driver.Pass(5.5);
            Driver.WaitUntil(() => !UIScreenLock.HasInstance);
            Driver.Pass(1);
            if (UIPopupAward.HasInstance)
            {
                AwardPopups.PassThrough(Driver);
            }

            string[] late = ListScreen();
            GoHome();
            Array.ForEach(way, step => Driver.Tap(step));
            Assert.True(ListScreen().SequenceEqual(late), $"'{name}':\n{string.Join('\n', late)}\nOpened anew:\n{string.Join('\n', ListScreen())}");
            GoHome();
        }
    }

    /// <summary>All but the clocks, when the last tip has gone.</summary>
    private string[] ListScreen()
    {
        Driver.Pass(3);
        return [.. Driver.List().Where(line => !line.Contains("Time", StringComparison.Ordinal))];
    }

    private void GoHome()
    {
        // Rows end at different depths, so it steps back until the hall is active with no popup,
        // and does nothing when that holds already.
        while (!HallMainState.IsInstanceActive || UIPopupManager.Instance.HasPopup)
        {
            Driver.Back();
        }
    }
}
