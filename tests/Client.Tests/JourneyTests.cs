/*
 * Takes one account through login, tutorial, a match, its results, gifts, purchases, the pass, the
 * bag and the settings, then quits, restarts, and checks that everything is still there. The steps
 * are private methods whose order matters, because later ones spend or use what earlier ones
 * brought. Steps that change a balance note it beforehand and hand the expected amount to
 * AssertOwns. The place reached in the match is read once from the finish screen and compared
 * again in the results and, after the restart, in the history.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

/// <summary>A new player's first evening, by touch alone. Nothing is prepared on the server: all that is spent was earned.</summary>
public sealed class JourneyTests() : BagScreenTest(new TestServerOptions { ChangeTables = OfferTheSatchel })
{
    private const uint Candy = 1000, ExperienceCard = 3001, Portrait = 14503;

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    [Fact]
    public void ANewPlayerGoesThroughTheWholeGameAndASecondStartFindsItAll()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        LogInForTheFirstTime();
        LiveGame.ChooseName(Driver, "Wren", playsTutorial: true);
        FollowTheTutorial();
        int place = PlayAMatchByHand();
        ReadTheResults(place);
        ClaimTheWelcomeLetter();
        RedeemTheGiftCode();
        BuyAPack();
        TurnTheWheel();
        ClaimFromThePass();
        UseACardFromTheBag();
        WearAnotherPortrait();
        SwitchTheMusicOff();

        string id = Game.Id;
        // Taken after the last change and before quitting. Used-up goods are dropped and the rest
        // sorted, so another order in the bag after the restart makes no difference.
        string[] belongings = Belongings();
        Quit();
        // The server restarts as well while the game is away, so whatever is found afterwards has
        // outlived both.
        Game.Restart(whileAway: Server.Restart);
        AssertQuietHall();

        Assert.Equal((id, "Wren", Portrait), (Game.Id, Player.UserName, Player.headIconId));
        Assert.Equal(belongings, Belongings());
        Assert.False(GuideManager.CheckIsNovice(), "The tutorial is offered again.");
        Assert.False(EmailDataMgr.Instance.CheckEmailCanGet(), "The welcome letter pays again.");
        Assert.False(AudioManager.Instance.BgmEnable, "The music is back.");
        FindTheMatchInTheHistory(place);
    }

    /// <summary>The first pack is the one with an experience card, whatever else the shop may have.</summary>
    private static void OfferTheSatchel(Tables tables)
    {
        // The edit is made on a clone and reaches the server's tables through Replace at the end.
        GoodsRandInfo stock = tables.Get<GoodsRandInfo>().Clone();
        // This must come before Clear empties the list. Single throws unless exactly one pack has
        // the id 1, and as the only pack left it becomes item_0 in BuyAPack.
        RandLib satchel = stock.Datas[0].RandLibs.Single(pack => pack.Id == 1);
        stock.Datas[0].RandLibs.Clear();
        stock.Datas[0].RandLibs.Add(satchel);
        tables.Replace(stock);
    }

    /// <summary>The bag, the account's level and the pass, as the game knows them.</summary>
    private static string[] Belongings() =>
    [
        .. Bag.AllGoods.Where(goods => goods.Count > 0).Select(goods => $"{goods.Count} of {goods.ID}").Order(),
        $"level {SelfPlayerInfo.Instance.playerProperty.GetProperty(PropertyType.PROPERTY_LEVEL)}",
        $"pass level {BattlePassportMgr.Instance.CurLv}",
        $"{BattlePassportMgr.Instance.GetBPLvAwardData(1)!.CanGetAwdsCnt} awards to claim",
    ];

    private void LogInForTheFirstTime()
    {
        // Start leaves the login to the player, so the login screen and the region dialog are
        // passed by tapping.
        Game.Start();
        Driver.WaitFor("UILogin/@Login_Start");
        Driver.Tap("UILogin/@Login_Start");
        Driver.Tap("UIPopupDialog/@Region_Enter");
    }

    private void FollowTheTutorial()
    {
        WaitForTheMatchToRun();
        var pupil = new Pupil(Driver);
        pupil.FollowUntil("Lesson_3_Leave");
        // FollowUntil gets as far as the lesson about leaving. Obeying that one is a step of its
        // own, because the finish dialog comes after it.
        pupil.Obey();
        Driver.Tap("UIPopupDialog/@Battle_GuideFinish_2");
        Driver.WaitFor<UIFirstGuideCheckView>();
        Driver.Tap("UIFirstGuideCheckView/Button_Close");
        AssertQuietHall();
    }

    /// <summary>Answers the place that the finish screen gives.</summary>
    private int PlayAMatchByHand()
    {
        Play();
        WaitForTheMatchToRun();
        Assert.True(Server.Get<Matches>().IsPlaying(Game.Id));

        var hands = new HandPlayer(Driver);
        hands.PlayToTheFinishScreen();
        // Superset takes the required moves first: the hand player must have made at least these
        // five, and may have made others.
        Assert.Superset(new HashSet<HandMove> { HandMove.Buy, HandMove.Place, HandMove.Merge, HandMove.Wear, HandMove.Sell }, hands.Done);

        Driver.WaitFor("UIBattlePlayerFinish/Leave");
        // Read while the finish screen is still open. ReadNumber keeps the first run of digits, so
        // "3/8" would give 3, and a text without digits would make int.Parse throw.
        int place = ReadNumber("Text_SelfFinishRank");
        Driver.Tap("UIBattlePlayerFinish/Leave");
        return place;
    }

    private void ReadTheResults(int place)
    {
        Driver.WaitFor("UIHallLevelUp/goContinue");
        Assert.True(ReadNumber("UIHallLevelUp/TxtExpAdd") > 0);
        Driver.Tap("UIHallLevelUp/goContinue");

        Driver.WaitFor("UIHallCombatSettlement/BtnClose");
        Driver.Pass(3);
        Assert.Equal(place, ReadNumber("UIHallCombatSettlement/Stage/Place"));
        // The week's candy is compared with the whole balance. That works because this is the
        // account's first match and no gift has been claimed yet, so this step must stay ahead of
        // the letter and the code.
        AssertOwns(Candy, ReadNumber("UIHallCombatSettlement/WeekCandy"));
        Driver.Tap("UIHallCombatSettlement/BtnClose");
        AssertQuietHall();
    }

    private void ClaimTheWelcomeLetter()
    {
        // The match may already have paid candy, so the letter's 300 is checked as a difference
        // and not as a total.
        int before = CountOf(Candy);
        Driver.Tap("CityEmailButton/ButtonClick");
        Driver.Tap("UIEmail/@Mail_Welcome_Title");
        Driver.Tap("UIEmailInformation/BtnAccept");
        AwardPopups.PassThrough(Driver);
        AssertOwns(Candy, before + 300);
        Driver.Back();
        GoBackToTheTown();
    }

    private void RedeemTheGiftCode()
    {
        int before = CountOf(Candy);
        Driver.Tap("UIHallMain/CityNoticeButton");
        Driver.Scroll("UIHallActNotice/Page", 10);
        Driver.Tap("UIHallActNotice/Enter a gift code");
        Driver.Type("UIPopupCodeAward/InputField", "lantern");
        Driver.Tap("UIPopupCodeAward/First");
        AwardPopups.PassThrough(Driver);
        AssertOwns(Candy, before + 300);
        GoBackToTheTown();
    }

    private void BuyAPack()
    {
        int before = CountOf(Candy);
        Driver.Tap("CityStoreButton/ButtonClick");
        Driver.Tap("btnSpecialGiftShop/clickArea");
        // The price is read from the button instead of being written down here, so the check
        // follows whatever the shop asks.
        int price = ReadNumber("UIHallShop/item_0/btnBuy");
        Driver.Tap("UIHallShop/item_0/btnBuy");
        Driver.Tap("UIPopupDialog/First");
        AwardPopups.PassThrough(Driver);
        AssertOwns(Candy, before - price);
        // The satchel has to bring this card. UseACardFromTheBag relies on it later.
        AssertOwns(ExperienceCard, 1);
        GoBackToTheTown();
    }

    private void TurnTheWheel()
    {
        List<AppendAward> prizes = [];
        // The prize is not known beforehand, so the test subscribes before it buys the turn and
        // learns the prize from the event.
        Bag.DataEggStoreChangeDlg += prizes.AddRange;
        Driver.Tap("CityStoreButton/ButtonClick");
        Driver.Tap("btnLuckyOne");
        Driver.Tap("UIHallLotteryConfirm/btnBuy");

        // First the ticket, then what it has won.
        AwardPopups.PassThrough(Driver);
        Driver.WaitFor<UIHallEggShop>();
        AwardPopups.PassThrough(Driver);
        // Single fails unless the turn has brought exactly one prize.
        uint prize = Assert.Single(prizes).award.Id;
        Assert.True(CountOf(prize) > 0);
        // The amount is not known either, so the server's own count serves as the expected one.
        AssertOwns(prize, CountOf(prize));
        GoBackToTheTown();
    }

    private void ClaimFromThePass()
    {
        int before = CountOf(Candy);
        Driver.Tap("CityBattlePassPortButton");
        // The cell states its own award: if it shows 50, the candy has to rise by 50.
        int award = ReadNumber("UIHallBattlePassport/item_0/Free/Awd");
        Driver.Tap("UIHallBattlePassport/item_0/FreeReceiveBtn");
        AssertOwns(Candy, before + award);

        // The match has finished a daily task.
        int stars = ReadNumber("UIHallBattlePassport/StarProgressText");
        Driver.Tap("UIHallBattlePassport/DailyBtn");
        AwardPopups.PassThrough(Driver);
        // How many stars the task pays is left open. The number only has to be higher than before
        // the claim.
        Assert.True(ReadNumber("UIHallBattlePassport/StarProgressText") > stars);
        GoBackToTheTown();
    }

    private void UseACardFromTheBag()
    {
        int before = CountOf(ExperienceCard);
        Open("Bag");
        Driver.Tap("UIHallBag/btnBagProps");
        Driver.Tap("UIHallBagProps/BtnUse");
        Driver.Tap("UIPopupBagPropsSelect/btnOk");
        // The picker is confirmed untouched and exactly one card has to go, so a single card
        // leaves 0.
        AssertOwns(ExperienceCard, before - 1);
        GoBackToTheTown();
    }

    private void WearAnotherPortrait()
    {
        // Without this check the last one would pass even if the tap on the portrait did nothing.
        Assert.NotEqual(Portrait, Player.headIconId);
        Open("GeneralSetting");
        Driver.Tap($"Disc/{Portrait}");
        GoBackToTheTown();
        Assert.Equal(Portrait, Player.headIconId);
    }

    private void SwitchTheMusicOff()
    {
        Driver.Tap("UIHallMain/CitySettingButton");
        Driver.Tap("UISettings/Bgm");
        GoBackToTheTown();
    }

    private void Quit()
    {
        // The back key asks about leaving only when no other screen is there to close, so this
        // relies on the previous step having ended in the quiet hall.
        Driver.Back();
        Driver.WaitFor("UIPopupDialog/@Exit_0");
        Driver.Tap("UIPopupDialog/@Common_Ok");

        // The game's own loop runs no further frame. Were it to, that frame would end it.
        int lastFrame = Time.FrameCount;
        FrameLoop.Add(FramePhase.EndOfFrame, Application.Quit);
        Application.Run();
        FrameLoop.Remove(FramePhase.EndOfFrame, Application.Quit);
        // An equal count shows that the confirmed dialog had already ended the loop. Otherwise Run
        // would have played a frame until the hook quit it, and the count would have moved on.
        Assert.Equal(lastFrame, Time.FrameCount);
    }

    private void FindTheMatchInTheHistory(int place)
    {
        Open("MainPlayer");
        Driver.Tap("btnPlayerCombatSettlement");
        Driver.Tap("UIHallMainPlayer/item_0");
        // The place read from the finish screen before the restart has to come back from the
        // history.
        Assert.Equal(place, ReadNumber("UIHallCombatSettlement/Stage/Place"));
    }

    private void GoBackToTheTown()
    {
        Driver.Back();
        AssertQuietHall();
    }

    // Asks the server and not the client's bag, with the item's id passed as text.
    private int CountOf(uint item) => (int)Server.CountOf(Game.Id, $"{item}");

    /// <summary>The first number among the target's words.</summary>
    private int ReadNumber(string target) =>
        int.Parse([.. Driver.Read(target).SkipWhile(letter => !char.IsDigit(letter)).TakeWhile(char.IsDigit)], provider: null);
}
