/*
 * Plays through the activities screen against a real server: the newcomers' tasks, the back key,
 * the packs for sale and the early gift. Each test logs in first, opens its screen from a button
 * in the town, and checks what is shown, in places also against the server's counts. Where days
 * matter, the clock is moved while the screen stays open.
 */
namespace Vexmoor.Client.Tests;

public sealed class ActivityTests : LiveGameTest
{
    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    [Fact]
    public void TasksAreClaimedAndTheCalendarTurnsAndEndsWhileItIsOpen()
    {
        Game.LogIn();
        Assert.True(Driver.IsShown("CityActivitiesButton/GoRedPoint"));
        Driver.Tap("CityActivitiesButton/ButtonClick");
        Driver.Tap("btnNoviceActivity/clickArea");
        RectTransform tip = Driver.WaitFor<UIPopupGoodsTips>().TraRoot;
        RectTransform marker = UIHallActivities.Instance.GetComponentInChildren<NoviceStageRewardItemView>()!.RectTransform;
        // Y grows upwards here, so the tip's position must not lie below the marker's upper edge.
        Assert.True(tip.Position.Y >= marker.Position.Y + marker.Rect.YMax, "The tip hangs over the marker or the days.");
        // No tap closes the tip in this test: it has to go by itself.
        Driver.WaitUntilGone("UIPopupGoodsTips");
        Driver.DoubleTap("UIHallActivities/Claim");
        AwardPopups.PassThrough(Driver);
        // The claim was tapped twice, but the 30 candy must have been paid once, on the server and
        // in the client.
        Assert.Equal((30, 30), (Server.CountOf(Game.Id, "candy"), BagDataMgr.Instance.CandyShowValue));
        Assert.False(Driver.IsShown("btnNoviceActivity/goRedPoint"));

        Driver.Tap("Day 2");
        Assert.StartsWith("Opens in", Driver.Read("UIHallActivities/Locked"));
        Game.MoveClock(TimeSpan.FromDays(1));
        // Day 2 is still selected from before the clock moved, so its locked task has to become
        // claimable without another tap on the day.
        Driver.Tap("UIHallActivities/Claim");
        AwardPopups.PassThrough(Driver);
        Assert.Equal("Done: 2", Driver.Read("txtDone"));

        Game.MoveClock(TimeSpan.FromDays(1));
        Driver.Tap("Day 3");
        Driver.Tap("UIHallActivities/TaskGoto");
        Driver.WaitFor<UIHallShop>();
        Driver.Back();

        // This leaves the calendar's last day far behind. The open screen has to say so in a
        // dialog, move to the purchase tab and drop the newcomers' button.
        Game.MoveClock(TimeSpan.FromDays(30));
        Driver.Tap("UIPopupDialog/First");
        Assert.Equal(AttachTab.FirstChargeActivity, UIHallActivities.Instance.Panle.CurrentTab);
        Assert.False(Driver.IsShown("btnNoviceActivity"));
    }

    [Fact]
    public void TheBackKeyClosesTheTipOfAStageAndNotTheScreenBehindIt()
    {
        Game.LogIn();
        Driver.Tap("CityActivitiesButton/ButtonClick");
        Driver.Tap("btnNoviceActivity/clickArea");
        Driver.WaitFor<UIPopupGoodsTips>();

        Driver.Back();
        // One press may close only the topmost thing, so the tip is gone and the screen behind it
        // still shows.
        Assert.Equal((false, true), (UIPopupGoodsTips.HasInstance, UIHallActivities.IsVisable));

        UIHallActivities.HideUI();
        Assert.False(UIHallActivities.HasInstance || HallActivitiesState.IsInstanceActive);
    }

    [Fact]
    public void TheSmallPackLeadsToTheSupplyPackAndThatEndsTheOffer()
    {
        Game.LogIn();
        Driver.Tap("CityActivitiesButton/ButtonClick");
        Driver.Tap("Fair owner*");
        Assert.Contains("9.99", Driver.Read("UIHallActivities/btnBuy"));
        Driver.Tap("btnKnightPackage");
        // The small pack comes first at 0.99, and buying it puts the supply pack at 8.99 behind
        // the same button.
        foreach (string price in (string[])["0.99", "8.99"])
        {
            Assert.Contains(price, Driver.Read("UIHallActivities/btnBuy"));
            Driver.Tap("UIHallActivities/btnBuy");
            Driver.Tap("PracticeStore/Confirm");
            AwardPopups.PassThrough(Driver);
            Driver.Pass(5);
        }

        Assert.Equal((600, 1), (Server.CountOf(Game.Id, "donuts"), Server.CountOf(Game.Id, "snow")));
        Assert.Equal(AttachTab.NoviceActivity, UIHallActivities.Instance.Panle.CurrentTab);
        // After a new login the purchases have to come from the server, so this shows that the end
        // of the offer is not just remembered by the screen.
        Game.LogInAgain();
        Assert.False(Events.IsFirstChargeActivityAvaliable);
    }

    [Fact]
    public void TheEarlyGiftIsClaimedAndItsButtonGoes()
    {
        Game.LogIn();
        Driver.Tap("CityRewardButton/ButtonClick");
        Driver.Tap("BtnGetAward");
        Assert.Equal("Claimed", Driver.Read("BtnGetAward"));
        Driver.Back();
        Assert.False(Driver.IsShown("CityRewardButton"));
    }
}
