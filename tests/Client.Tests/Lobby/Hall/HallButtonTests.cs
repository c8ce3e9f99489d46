/*
 * Opens the hall's screens by their buttons and checks that going back leaves a usable hall, along
 * with smaller rules for the first win, tips and the team panel. Visit is the common path: tap,
 * wait for the window, step back, wait until it is gone, then AssertQuietHall. VisitEverything
 * runs it over both tables, where Buttons stand in the hall itself and Rows in the list that
 * CityMainPlayerButton opens.
 */
namespace Vexmoor.Client.Tests;

/// <summary>The features that hang on the hall, reached as a player reaches them.</summary>
public sealed class HallButtonTests : HallTest
{
    private static readonly (string Button, string Window)[] Buttons =
    [
        ("CityNoticeButton", "UIHallActNotice"), ("CityEmailButton", "UIEmail"), ("CitySettingButton", "UISettings"),
        ("CityStoreButton", "UIHallShop"), ("CityBattlePassPortButton", "UIHallBattlePassport"), ("CitySeasonButton", "UIHallSeason"),
        ("CityRankButton", "UIRanking"), ("CityFriendButton", "UIHallFriend"), ("CityActivitiesButton", "UIHallActivities"),
        ("CityRewardButton", "UIHallAppointmentAward"), ("CityChatOpenBtn", "UIChat"), ("CityPicBookButton", "UIHallPicBook"),
    ];

    private static readonly (string Row, string Window)[] Rows =
    [
        ("UICityBtnMainPlayer", "UIHallMainPlayer"), ("UICityBtnGeneralSetting", "UIHallGeneralSetting"),
        ("UICityBtnChessPlayer", "UIHallChessPlayer"), ("UICityBtnScene", "UIHallScene"), ("UICityBtnBag", "UIHallBag"),
    ];

    [Fact]
    public void EveryButtonOpensItsScreenAndEscapeLeadsBackWithNoListenerLeft()
    {
        Game.LogIn(level: 5);
        VisitEverything();
        // Counted after a first full round, so listeners that stay from a first opening are part
        // of the base. The second round may then add none.
        int listeners = HallCensus.Take().Listeners;

        VisitEverything();

        Assert.Equal(listeners, HallCensus.Take().Listeners);
    }

    [Fact]
    public void TheFirstWinIsOfferedAgainWhenANewDayBegins()
    {
        Game.LogIn();
        // With the win marked as taken, Refresh hides the offer. The later clock move has to bring
        // it back with no further Refresh from the test.
        SelfPlayerInfo.Instance.PlayerInfo.IsDailyFirstWin = true;
        UIHallMain.Instance.CityStartChessBtn.Refresh();
        Assert.False(Driver.IsShown("UIHallMain/CityFirstWin"));

        Game.MoveClock(TimeSpan.FromDays(1));

        Driver.WaitFor("UIHallMain/CityFirstWin");
    }

    [Fact]
    public void ATipGoesWhenTheWindowIsResizedUnderIt()
    {
        Game.LogIn();
        Driver.Tap("UIHallMain/Donuts");
        Assert.True(UIPopupTipsExt.IsVisable);

        Screen.Resize(1024, 768);
        Frames();

        Assert.False(UIPopupTipsExt.IsVisable);
    }

    [Fact]
    public void ThePersonalListDoesNotPushTheTeamPanelOverTheAvatar()
    {
        Game.LogIn();
        FriendsDataMgr.Instance.OnReqFollowPlayerById(Server.Join("Cleo").Id);
        Driver.Tap("CityTeamPanle/BtnFold");

        Driver.Tap("UIHallMain/CityMainPlayerButton");

        // The test reads no positions itself; it rests on AssertNoFaults with the team panel's
        // fold button pressed and the personal list open.
        AssertNoFaults();
    }

    private void VisitEverything()
    {
        Array.ForEach(Buttons, way => Visit($"UIHallMain/{way.Button}/ButtonClick", way.Window));

        // The list is open again after each of its screens.
        Driver.Tap("UIHallMain/CityMainPlayerButton");
        Array.ForEach(Rows, way => Visit($"UIHallMain/{way.Row}", way.Window));
        // Closes the list, which is open again after the last row, so that the next round's tap on
        // CityMainPlayerButton opens it.
        Driver.Back();
    }

    private void Visit(string button, string window)
    {
        Driver.Tap(button);
        Driver.WaitFor(window);
        Driver.Back();
        Driver.WaitUntilGone(window);
        AssertQuietHall();
    }
}
