/*
 * Taps the hall's buttons through the driver while a server causes news, and checks that a
 * button's point appears and is cleared by dealing with it. ComesAndGoes is the common path: it
 * asserts that no point stands, runs the cause, waits for the point and hands over to Look, which
 * opens the button, runs the dealing action, goes back and checks the hall. Where a login already
 * brings something to deal with, Look runs alone first, because ComesAndGoes fails on a point that
 * is there too early.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

/// <summary>A red point of the hall comes while the player stands there, and goes once they have done what it asks.</summary>
public sealed class RedPointTests : HallTest
{
    private const string Card = "CityMainPlayerButton";

    [Fact]
    public void NewsFromOthers()
    {
        Game.LogIn();
        ComesAndGoes("CityFriendButton", () => Server.Join("Bob").Do(new CSReqFollowPlayer { Id = Game.Id }), () =>
        {
            Driver.WaitFor("BtnFansFriend/goRedPoint");
            Driver.Tap("BtnFansFriend/clickArea");
        });

        Look("CityEmailButton", () => Read("@Mail_Welcome_Title"));
        ComesAndGoes("CityEmailButton", () => Game.Command("mail all Parcel Text"), () => Read("Parcel"));

        // This one has ended before the player looks.
        ComesAndGoes("CityNoticeButton", () => Game.Command("notice Brief Text +5s"), () => { }, waitSeconds: 7);

        void Read(string title)
        {
            Driver.Tap($"UIEmail/{title}");
            Driver.Back();
        }
    }

    [Fact]
    public void NewGoodsMarkTheCardAndTheRowOfTheirScreen()
    {
        Game.LogIn();
        (string Row, ITEMTYPE Kind)[] cases =
        [
            ("UICityBtnGeneralSetting", ITEMTYPE.HEAD_PIC), ("UICityBtnChessPlayer", ITEMTYPE.CHESS_PLAYER_SKIN),
            ("UICityBtnScene", ITEMTYPE.SCENE),
        ];
        Driver.Tap($"UIHallMain/{Card}");
        foreach ((string row, ITEMTYPE kind) in cases)
        {
            // Takes the first goods of the kind that the player's bag does not hold yet, so that
            // the award really is new to them; First throws if they own the whole kind.
            Check(row, $"{GoodsData.Create(kind, onlyOne: false)!.First(goods => BagDataMgr.Instance.GetGoodsData(goods.ID) == null).ID}");
        }

        Check("UICityBtnBag", "wooden-chest");

        void Check(string row, string item)
        {
            // The row before must have cleared both points, or this fails under the name of the
            // row that follows it.
            Assert.False(HasPoint(Card) || HasPoint(row), row);
            // The award that the server returns is handed to the client's handler directly, so the
            // test needs no screen that would claim it.
            AwardConsumeHandler.AddAward(Server.Give(Game.Id, item));
            Driver.WaitFor($"UIHallMain/{Card}/GoRedPoint");
            Driver.WaitFor($"UIHallMain/{row}/GoRedPoint");

            Visit(row);
            Assert.False(HasPoint(row) || HasPoint(Card), row);
        }

        void Visit(string row)
        {
            Driver.Tap($"UIHallMain/{row}");
            Driver.Back();
            // The assertion after the visit only means something once the hall's list is back on
            // the screen, so the row is awaited first.
            Driver.WaitFor($"UIHallMain/{row}");
        }
    }

    [Fact]
    public void ATabOfTheBagIsMarkedUntilItsNewThingsAreShown()
    {
        Game.LogIn();
        AwardConsumeHandler.AddAward(Server.Give(Game.Id, "wooden-chest"));
        UIHallBag.OpenUI(null);
        Driver.WaitFor("UIHallBag/RedPoint");

        // Opening the bag alone leaves the point standing; showing the tab with the new chest is
        // what removes it.
        UIHallBag.Instance.Pages.Show(AttachTab.BagProps);

        Driver.WaitUntilGone("UIHallBag/RedPoint");
    }

    [Fact]
    public void AwardsThatWait()
    {
        Game.LogIn();
        Look("CityActivitiesButton", () => ClaimTask(day: 1));
        ComesAndGoes("CityActivitiesButton", () => Game.MoveClock(TimeSpan.FromDays(1)), () => ClaimTask(day: 2));

        Look("CityBattlePassPortButton", ClaimLevels);
        ComesAndGoes("CityBattlePassPortButton", () => Game.Give("stars", 100), ClaimLevels);

        void ClaimTask(int day)
        {
            Driver.Tap("btnNoviceActivity/clickArea");
            Driver.WaitUntilGone("UIPopupGoodsTips");
            Driver.Tap($"Day {day}");
            Driver.Tap("UIHallActivities/Claim");
            AwardPopups.PassThrough(Driver);
        }

        void ClaimLevels()
        {
            SceneObject tabPoint = UIHallBattlePassport.Instance.RedPoints[(int)EBattlePassportType.Award];
            // The same first button is tapped until it is no longer shown, so any number of
            // claimable levels is handled, and the tab's point must stand before each claim and be
            // gone after the last.
            while (Driver.IsShown("UIHallBattlePassport/FreeReceiveBtn[0]"))
            {
                Assert.True(tabPoint.ActiveSelf);
                Driver.Tap("UIHallBattlePassport/FreeReceiveBtn[0]");
                AwardPopups.PassThrough(Driver);
            }

            Assert.False(tabPoint.ActiveSelf);
        }
    }

    private bool HasPoint(string button) => Driver.IsShown($"UIHallMain/{button}/GoRedPoint");

    private void ComesAndGoes(string button, Action cause, Action deal, float waitSeconds = 0)
    {
        Assert.False(HasPoint(button), $"{button} has its point too early.");
        cause();
        Driver.WaitFor($"UIHallMain/{button}/GoRedPoint");
        // The wait lies between the point and the tap: with 7 seconds against the notice's +5s,
        // the player opens a notice that has run out, and the point must still go.
        Driver.Pass(waitSeconds);
        Look(button, deal);
        Assert.False(HasPoint(button), $"{button} keeps its point.");
    }

    private void Look(string button, Action deal)
    {
        Driver.Tap($"UIHallMain/{button}/ButtonClick");
        deal();
        Driver.Back();
        AssertQuietHall();
    }
}
