/*
 * Plays the season pass screen in a live game against a real server. OpenPass grants goods while
 * the login is prepared, enters the screen from the town, and the tests then tap and read controls
 * by path. What the screen and the client managers show is compared with what the server has
 * stored, so a purchase counts only when both sides agree. Clock moves carry the same open screen
 * into another day, week or season.
 */
namespace Vexmoor.Client.Tests;

/// <summary>The server starts on the Wednesday of week 6 of season 1.</summary>
public sealed class PassScreenTests : LiveGameTest
{
    private const string Screen = "UIHallBattlePassport";

    /// <summary>
    /// Read from Instance at each use, so no test holds on to a manager of its own.
    /// </summary>
    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    [Fact]
    public void ThePassAndLevelsCostWhatTheirButtonsSay_AndOpenTheirAwards()
    {
        OpenPass(("donuts", 800));
        Driver.Tap($"{Screen}/BuyBPBtn");
        // The bundle of pass and levels costs 680, and the button and the question after it must
        // name the same sum. Its ten levels lift a new player from 1 to 11.
        Assert.Equal("680", Driver.Read("UIBuyBpPanel/BuyBPPackItem/DiamondBtn/Price"));
        Driver.Tap("UIBuyBpPanel/BuyBPPackItem/DiamondBtn");
        Assert.Equal("680", Driver.Read("UIPopupCandyTips/textDiamondCount"));
        Driver.Tap("UIPopupCandyTips/First");
        Driver.Tap("UIBuyBpPanel/ContinueBtn");
        Assert.Equal("11", Driver.Read($"{Screen}/LevelText"));

        Driver.Tap($"{Screen}/BuyLvBtn");
        Driver.Tap("UIBPBuyLVPanel/More");
        // One tap on More makes it two levels for 60, which lead from 11 to 13.
        Assert.Equal("60", Driver.Read("UIBPBuyLVPanel/BuyBtn/Price"));
        Driver.Tap("UIBPBuyLVPanel/BuyBtn");
        Driver.Tap("UIPopupCandyTips/First");
        Assert.False(UIBPBuyLVPanel.HasInstance);
        Assert.Equal("13", Driver.Read($"{Screen}/LevelText"));

        Driver.Tap($"{Screen}/SVF/item_0/GoldenReceiveBtn");
        Assert.Equal(0, Pass.GetBPLvAwardData(1)!.CanGetAwdsCnt);
        // 800 donuts less 680 for the bundle and 60 for the levels leave 60. The same pair is
        // asked of the server next, so a client that only guessed its balance would fail.
        Assert.Equal((60, 130), (BagDataMgr.Instance.DonutsShowValue, BagDataMgr.Instance.CandyShowValue));
        Assert.Equal((60, 130), (Server.CountOf(Game.Id, "donuts"), Server.CountOf(Game.Id, "candy")));
    }

    [Fact]
    public void ATenthLevelLeadsToThePass_WhichCanBeBoughtForMoney()
    {
        // A level takes 100 stars, so 900 stars lift the player from level 1 to level 10.
        OpenPass(("stars", 900));
        // The row of level 10 is item_9, counted from zero, and has to be scrolled into view
        // before its button can be tapped.
        Driver.Scroll($"{Screen}/SVF", 6);
        Driver.Tap($"{Screen}/item_9/FreeReceiveBtn");
        Driver.WaitFor<UIPopupPassportEnhancedAward>();
        Driver.Tap("UIPopupPassportEnhancedAward/UpgradeBtn");
        Driver.Tap("UIBuyBpPanel/BuyBPPackItem/ChargeBtn");
        // The store opens some time after the tap, so its Instance may be used only once
        // HasInstance is true.
        Driver.WaitUntil(() => PracticeStore.HasInstance);
        PracticeStore.Instance.Confirm();
        AwardPopups.PassThrough(Driver);
        Driver.Tap("UIBuyBpPanel/ContinueBtn");
        // The bundle adds its ten levels to the ten already reached.
        Assert.Equal((true, 20u), (Pass.IsCharge, Pass.CurLv));
    }

    [Fact]
    public void WhilePaymentIsClosedThePassCostsCandy_AndNothingLeadsToTheStore()
    {
        // Payment is closed on both sides, in the client's channel settings and on the server, and
        // before OpenPass logs in, so that the login and the screen already meet it closed.
        GlobalConfig.Instance.GetChannelConfig().PayOpen = false;
        Server.Command("set payment false");
        OpenPass(("candy", 5000));
        Assert.False(Driver.IsShown($"{Screen}/BuyLvBtn") || ActivitiesDataMgr.Instance.IsFirstChargeActivityAvaliable);
        Driver.Tap($"{Screen}/BuyBPBtn");
        Assert.False(Driver.IsShown("UIBuyBpPanel/ChargeBtn"));
        Driver.Tap("UIBuyBpPanel/BuyBPItem/MoneyBtn");
        // A hasty second tap must not pay again: 200 of the 5000 granted candy are left, on the
        // client as on the server.
        Driver.DoubleTap("UIPopupCandyTips/First");
        Assert.True(Pass.IsCharge);
        Assert.Equal((200, 200), (BagDataMgr.Instance.CandyShowValue, Server.CountOf(Game.Id, "candy")));
    }

    [Fact]
    public void AChestOfTheTrackShowsWhatItMayHold_AndLeadsBack()
    {
        OpenPass();
        Driver.Tap($"{Screen}/SVF/item_4/Awd[0]");
        Driver.Tap($"{Screen}/LookBtn");
        // From the track the chest is only looked at, so the button that opens it must be hidden.
        Assert.False(Driver.WaitFor<UIHallRandomBox>().BtnOpen.ActiveSelf);
        Driver.Back();
        // LookBtn is still shown after the way back, so the chest has stayed selected.
        Assert.True(Driver.IsShown($"{Screen}/LookBtn"));
    }

    [Fact]
    public void DailyTasksAreClaimedTogether_AndBeginAnewWhileTheScreenIsOpen()
    {
        OpenPass(("stars", 85));
        ClaimAll();
        // The three tasks bring 30 stars together: 85 + 30 = 115, which is level 2 with 15 stars
        // towards the next.
        Assert.Equal(("2", "15/100"), (Driver.Read($"{Screen}/LevelText"), Driver.Read($"{Screen}/StarProgressText")));

        Game.MoveClock(TimeSpan.FromDays(1));
        // The screen is not reopened after midnight, so the client must have reset progress and
        // claims by itself.
        Assert.All(Pass.GetDailyTaskData(), task => Assert.Equal((0, false), (task.CurProg, task.IsGot)));
        // With every task back at zero there is nothing to claim, and the tap brings a tip instead
        // of awards.
        Driver.TapAnyway($"{Screen}/DailyBtn");
        Driver.WaitFor("@BattlePassport_Tips_30");
        ClaimAll();
        // The second day's 30 stars come on top of the 15 left over. A claim still marked as taken
        // from the day before would leave it at 15.
        Assert.Equal("45/100", Driver.Read($"{Screen}/StarProgressText"));

        void ClaimAll()
        {
            // The progress is written into the player on the server and has to reach the open
            // screen before the tap can claim it. A value of 8 is enough for each of the three
            // tasks.
            Game.Change(player => Array.ForEach([1001u, 1002u, 1003u], task => player.Get<SeasonPass>().Progress[task] = 8));
            Driver.Tap($"{Screen}/DailyBtn");
            AwardPopups.PassThrough(Driver);
        }
    }

    [Fact]
    public void ACardFinishesATask_AndTheNextWeekOpensUnderItsCountdown()
    {
        OpenPass(("task-card", 1));
        Driver.Tap($"{Screen}/WeekTab");
        Driver.Tap($"{Screen}/SVF/item_0/goUseTaskCardBtn");
        Driver.Tap("UIPopupTaskCard/First");
        Driver.Tap("UIPopupDialog/@Common_Ok");
        Driver.Tap($"{Screen}/SVF/item_0/ClaimBtn");
        AwardPopups.PassThrough(Driver);
        // The card only finishes the task. Its 40 stars arrive with the claim, and only then does
        // the week's count stand at 1 of 2.
        Assert.Equal("40/100", Driver.Read($"{Screen}/StarProgressText"));
        Assert.Equal("Tasks of week 6: 1/2", Driver.Read($"{Screen}/ProgsDesText"));

        Driver.Tap($"{Screen}/Week 7");
        // The comparison ends after the 4, since the rest of the countdown depends on the time of
        // day. Less than five days remain, so the five days moved next reach week 7.
        Assert.StartsWith("Week 7 opens in 4", Driver.Read($"{Screen}/NotOpenObj/Label"), StringComparison.Ordinal);
        Game.MoveClock(TimeSpan.FromDays(5));
        // The tab of week 7 stays open throughout, so its tasks must take the place of the
        // countdown without another tap.
        Assert.Equal("(0/20)", Driver.Read($"{Screen}/SVF/item_0/Progress/Label"));
        Assert.Equal("Tasks of week 7: 0/2", Driver.Read($"{Screen}/ProgsDesText"));
    }

    /// <summary>The second row's card lies where the question has its answer.</summary>
    [Fact]
    public void ADoubleClickOnATasksCardSpendsNone()
    {
        OpenPass(("task-card", 1));
        Driver.Tap($"{Screen}/WeekTab");
        // The driver waits only briefly after the first tap, so the second one lands while the
        // question has just appeared.
        Driver.SettleSeconds = 0.2;
        Driver.Tap($"{Screen}/SVF/item_1/goUseTaskCardBtn");
        Driver.TapAnyway("UIPopupTaskCard/First");
        // An answer that comes this early is ignored, and the card is still there.
        Assert.Equal(1, Server.CountOf(Game.Id, "task-card"));

        Driver.Pass(0.5);
        // Half a second later the same tap is accepted and spends the card, which shows that the
        // question was held back and not broken.
        Driver.Tap("UIPopupTaskCard/First");
        Assert.Equal(0, Server.CountOf(Game.Id, "task-card"));
    }

    [Fact]
    public void GoodsSellOut_AndComeBackTheNextDay()
    {
        OpenPass(("coins", 50));
        Driver.Tap($"{Screen}/ShopTab");
        // Each round buys the day's only piece for 20 coins: 50 becomes 30, then 10. The clock
        // moves at the end of a round, so the next one begins with the label back at Buy.
        foreach (int left in (int[])[30, 10])
        {
            Assert.Equal("Buy", Driver.Read($"{Screen}/BuyBtn/Label"));
            Driver.Tap($"{Screen}/BuyBtn");
            Driver.Tap("UIPopupDialog/@Common_Yes");
            AwardPopups.PassThrough(Driver);
            Assert.Equal("Sold out", Driver.Read($"{Screen}/BuyBtn/Label"));
            Assert.Equal((left, left), (Pass.PassportCoin, Server.CountOf(Game.Id, "coins")));
            Game.MoveClock(TimeSpan.FromDays(1));
        }
    }

    /// <summary>
    /// The bundle holds ten levels. From 40 they end at 50 and all count, while from 41 one would
    /// be left over, so only the pass alone is offered.
    /// </summary>
    [Theory]
    [InlineData(40, true)]
    [InlineData(41, false)]
    public void TheBundleIsOfferedOnlyWhileAllItsLevelsAreLeft(uint level, bool isOffered)
    {
        // Level 40 needs 39 × 100 = 3900 stars, as the first level is there from the start.
        OpenPass(("stars", (level - 1) * 100));
        Assert.Equal($"{level}", Driver.Read($"{Screen}/LevelText"));
        Driver.Tap($"{Screen}/BuyBPBtn");
        Assert.Equal((true, isOffered), (Driver.IsShown("UIBuyBpPanel/BuyBPItem"), Driver.IsShown("UIBuyBpPanel/BuyBPPackItem")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheSeasonsEndLeadsOutOfTheScreen_PaysOnce_AndAnnouncesTheNextPass(bool staysOnLine)
    {
        OpenPass(("stars", 300));
        if (staysOnLine)
        {
            Game.MoveClock(TimeSpan.FromDays(60));
        }
        else
        {
            Game.Command("clock +60d");
        }

        // The line breaks twice before the town shows what the old pass has left.
        Game.LogInAgain();
        Game.LogInAgain();
        Driver.Tap("UIPopupDialog/@Common_Ok");
        Assert.False(UIHallBattlePassport.HasInstance);
        // The awards left from the old pass wait in this list until the town has shown them.
        // Closing the popups empties it.
        Assert.NotEmpty(Pass.passportLevelAwards);
        Game.ClosePopups();
        Assert.Empty(Pass.passportLevelAwards);
        Assert.Equal((2u, 1u), (Pass.Period, Pass.CurLv));
        Assert.Equal(PASSPORTTYPE.PASSPORT_FREE, Server.Read(Game.Id, player => player.Get<SeasonPass>().Type));
        // Two more logins have gone by since the season ended. Awards added again by either of
        // them on one side only would drive the two counts apart.
        Assert.Equal(Server.CountOf(Game.Id, "candy"), BagDataMgr.Instance.CandyShowValue);
        Assert.Equal(10, Pass.PassportCoin);

        // The new pass must be usable as well: 100 stars lead to level 2, and the first free award
        // can be taken once, after which its button is gone.
        Game.Give("stars", 100);
        Driver.Tap("CityBattlePassPortButton");
        Driver.Tap($"{Screen}/SVF/item_0/FreeReceiveBtn");
        AwardPopups.PassThrough(Driver);
        Assert.Equal(("2", false), (Driver.Read($"{Screen}/LevelText"), Driver.IsShown($"{Screen}/SVF/item_0/FreeReceiveBtn")));
    }

    [Fact]
    public void TheScreenIsLeftOnRequestOnlyWhenNoPassRuns_AndPrizesOnItAreShownInTown()
    {
        OpenPass();
        Assert.Equal(PASSPORTTYPE.PASSPORT_ADVANCE_SUPER, Pass.GetAdvanceStageByType(Pass.GetBuyType)?.Type);
        Pass.BattleSeasonDlg();
        // While a pass runs, the request to leave is answered with nothing at all.
        Assert.False(Driver.IsShown("UIPopupDialog"));

        UIPopupAward.Show(AwardConsumeHandler.AddAward([new() { Id = Server.ItemId("coins"), Count = 1 }]));
        // A login answer with an empty passport stands for a time without a pass. The award popup
        // is opened before it, so that it has to outlast the way back to town.
        Pass.InitByLogin(new CSDTPassport(), seasonStart: true);
        Pass.BattleSeasonDlg();
        Driver.Tap("UIPopupDialog/@Common_Ok");
        Assert.False(UIHallBattlePassport.HasInstance);
        AwardPopups.PassThrough(Driver);
    }

    private void OpenPass(params (string Item, uint Count)[] goods)
    {
        // The goods are granted to the stored player before the login ends, so the client learns
        // of them from its first answer. Without goods the loop does nothing and the player stays
        // at level 1.
        Game.LogIn(prepare: player => Array.ForEach(goods, gift => player.Grant(Server.ItemId(gift.Item), gift.Count)));
        Driver.Tap("CityBattlePassPortButton");
        Driver.WaitFor<UIHallBattlePassport>();
    }
}
