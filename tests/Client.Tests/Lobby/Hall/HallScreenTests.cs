/*
 * Plays the hall's main screen on a live server: choosing a mode, starting and stopping a search,
 * the weekly game, announcements, popups and the avatar. Game acts as the console and can restart
 * the client or move the clock, Driver taps and reads the screen, and the helpers inherited from
 * HallTest cover the steps the tests share. Many tests restart the game midway, because what they
 * check is what is still known or shown afterwards.
 */
namespace Vexmoor.Client.Tests;

public sealed class HallScreenTests : HallTest
{
    [Fact]
    public void ALockedModeSaysWhyAndTheChoiceOutlastsARestart()
    {
        Game.LogIn(level: 3);
        Assert.True(Driver.IsShown("UIHallMain/ModeRedPointObj"));
        Choose(PVPMODE.MELEE);
        // The refused choice leaves the beginners' mode in place, so the tip is the only effect.
        Assert.Equal(("From level 4", PVPMODE.NEW_PLAYER), (Tip, TeamManager.Instance.CurrentMode));

        Driver.Back();
        Choose(PVPMODE.VEXMOOR);
        Choose(PVPMODE.VEXMOOR_RANK);
        Assert.False(Driver.IsShown("UIHallMain/ModeRedPointObj"));

        Game.Restart();
        Assert.Equal("Ranked match", Driver.Read("UIHallMain/CityMode/TxtModeName"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PlayWorksAtOnceWhereTheBeginnersModeIsSwitchedOff(bool isOffBefore)
    {
        // The value is inverted: true switches the mode off before the login, while false switches
        // it on, so that the later command takes it away from a player who is already in the hall.
        Game.Command($"set NewPlayerMode {!isOffBefore}");
        Game.LogIn();
        Game.Command("set NewPlayerMode false");
        Frames();

        Assert.Equal("Classic match", Driver.Read("UIHallMain/CityMode/TxtModeName"));
        Play();
    }

    [Fact]
    public void TheSecondPressOfADoubleClickNeitherStopsASearchNorStartsOne()
    {
        // A spot rather than a named button, so both presses land on whatever stands there at that
        // moment.
        const string Corner = "at:1280,690";
        Game.LogIn(level: 4);
        // Keeps the two taps of a pair close enough to count as a double click. The longer Pass
        // between the pairs lets the next tap count as a new press.
        Driver.SettleSeconds = 0.2;
        Driver.Tap(Corner);
        Driver.Tap(Corner);
        Driver.Pass(0.5);
        Assert.True(Search.IsMatching);

        Driver.Tap(Corner);
        Driver.Tap(Corner);
        Driver.Pass(1);
        Assert.False(Search.IsMatching);
    }

    [Fact]
    public void TheWeeklyGameIsAnnouncedOnceAndGivesWayWhenItCloses()
    {
        Game.LogIn(level: 3);
        // The level is raised on the server and the game restarted, so the announcement has to
        // come at the first start with the mode unlocked.
        Server.Change(Game.Id, player => player.SetLevel(4));
        Game.Restart();
        Driver.Tap("UIPopupMeleeTips/Go");
        Driver.Tap("UIHallMain/ModeTaskButton");
        Driver.TapAnyway("UIPopupTaskMode/GetAwardBtn");
        Assert.Equal(Localization.GetText("MeleeMode_2"), Tip);

        Game.Restart();
        Assert.False(UIPopupMeleeTips.HasInstance);
        Driver.Tap("UIHallMain/ModeTaskButton");
        string game = Driver.Read("UIPopupTaskMode/MeleeThemeText");
        // Seven days lead to the same weekday, so the window stays and only its theme changes.
        // Four more leave the open days, which closes the window and puts the mode back to
        // classic.
        Game.MoveClock(TimeSpan.FromDays(7));
        Driver.WaitUntil(() => Driver.Read("UIPopupTaskMode/MeleeThemeText") != game);
        Game.MoveClock(TimeSpan.FromDays(4));
        Driver.WaitUntil(() => !UIPopupTaskMode.HasInstance);
        Assert.Equal("Classic match", Driver.Read("UIHallMain/CityMode/TxtModeName"));
    }

    [Fact]
    public void WhatTheConsoleAnnouncesAppearsAndGoesWhenItIsWithdrawn()
    {
        const string RedPoint = "UIHallMain/CityNoticeButton/GoRedPoint";
        Game.LogIn();
        Assert.False(Driver.IsShown(RedPoint), "The welcome was shown at the login.");

        Game.Command("notice Storm \"Tie the tents down\"");
        Game.Command("marquee \"Back soon\" +1h 5");
        Assert.True(Driver.IsShown(RedPoint));
        Assert.Equal("Back soon", UIMarquee.Instance.TxtMsg.Value);

        Driver.Tap("UIHallMain/CityNoticeButton/ButtonClick");
        Assert.Equal("Tie the tents down", Driver.Read("UIHallActNotice/TextNotice"));
        Assert.False(Driver.IsShown(RedPoint));

        // 1000 and 1001 are the two announcements made above, and 1 below is the welcome. With
        // those gone and the ten-second notice outlived by the hour, the board has nothing to
        // show.
        Game.Command("withdraw 1000");
        Game.Command("withdraw 1001");
        Assert.Equal("Welcome to the fair", Driver.Read("UIHallActNotice/TextHeading"));
        Assert.True(Driver.IsShown("UIHallActNotice/Picture"));
        Driver.Back();
        Driver.Pass(6);
        Assert.False(UIMarquee.HasInstance);
        Driver.Tap("UIHallMain/CityNoticeButton/ButtonClick");

        Game.Command("withdraw 1");
        Game.Command("notice Brief \"Soon over\" +10s");
        Game.Command("clock +1h");
        Assert.True(Driver.IsShown("UIHallActNotice/@Notice_None"));
    }

    [Fact]
    public void PopupsComeOneAfterAnother()
    {
        Game.LogIn();
        Game.Command("popup welcome.jpg +1d");
        Game.Command("notice Storm Soon");

        Game.Restart();
        Driver.WaitFor<UIPopupActPage>();
        // While the first popup stands, OpenPopup returns false and the notice waits its turn. It
        // returns true once both have been closed.
        Assert.False(PopupManager.Instance.OpenPopup() || UIHallActNotice.HasInstance);

        Driver.Tap("UIPopupActPage/Close");
        Driver.Tap("UIHallActNotice/Close");
        Assert.True(PopupManager.Instance.OpenPopup());
        AssertQuietHall();
    }

    [Fact]
    public void TheHallScreenComesAlsoWhenTheLoaderWasBusyAndTheAvatarTurnsWithADrag()
    {
        Game.LogIn();
        Driver.Drag("at:640,400", "at:740,400");
        // A drag of 100 to the right turns the avatar back by 60 to 100 degrees from 14. The angle
        // is read as a positive one, hence the 360: between 274 and 314.
        Assert.InRange(CityMain.BackModel!.CharacterObj!.Transform.LocalEulerAngles.Y, 360 + 14 - 100, 360 + 14 - 60);

        HallState.Instance.Fsm.LeaveCurrentState();
        // This load keeps the loader busy, so the hall state enters while its own scene cannot be
        // loaded at once.
        MainCityManager.Instance.SetSceneSync("Scene_2_1", null, LoadSceneType.None);
        HallState.Instance.EnterDefaultState();

        AssertQuietHall();
        Assert.Equal("Scene_2_0_Hall", MainCityManager.Instance.CurrentSence);
    }
}
