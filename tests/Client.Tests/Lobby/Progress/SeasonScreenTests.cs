/*
 * Checks what the player sees when a season ends, when the next begins and in the gap between two
 * seasons. The tests set a rating, move the clock and then go through the end and start windows,
 * whose buttons must be pressed in a fixed order. The gap exists because the constructor passes
 * LeaveJulyFree, which changes the season table before the server uses it. Restarts in between
 * show which steps the game remembers.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

public sealed class SeasonScreenTests() : ProgressTest(new TestServerOptions { ChangeTables = LeaveJulyFree })
{
    // Sixty days carry the clock over the end of the running season and into the next one.
    private static readonly TimeSpan ToApril = TimeSpan.FromDays(60);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_season_ends_and_the_next_begins(bool isLoggedIn)
    {
        Game.LogIn(level: 4, player => player.SetRating(1190));
        Settle(Game.Id, place: 1);
        Driver.WaitFor<UIHallSettlement>();
        Game.Restart();
        // The count is taken after the match has been paid and before the season ends, so the
        // difference below holds just what came with the change.
        long candy = Server.CountOf(Game.Id, "candy");
        Game.ClosePopups();
        // One case moves the clock through Game, the other by a server command for the same sixty
        // days. The windows that follow must be the same.
        if (isLoggedIn)
        {
            Game.MoveClock(ToApril);
        }
        else
        {
            Server.Command("clock +60d");
        }

        Driver.Tap("UIHallSeasonEnd/BtnOk2");
        Driver.WaitFor("UIHallSeasonEnd/BtnOk");
        Assert.Equal("Silver III", Driver.Read("UICupShowName"));
        Driver.Tap("UIHallSeasonEnd/BtnOk");
        Driver.Tap("UIHallSeasonStart/BtnOk");
        AssertCandyAgrees();
        Game.Restart();
        Game.ClosePopups();

        // The pass ends on the same day, and brings a little candy of its own.
        Assert.InRange(Server.CountOf(Game.Id, "candy") - candy, 600, 700);
        // The new season sets the rating back: it was 1190 before a win, and is 950 now.
        Assert.Equal(950u, Player.MMR);
        Driver.Tap("CitySeasonButton/ButtonClick");
        Driver.Tap("btnSeasonArchives");
        // The archive begins with the newest season, so the one that has just ended is item_1.
        Assert.Equal("Season 2", Driver.Read("item_0/textSNumber"));
        Assert.Equal("Lantern III", Driver.Read("item_1/textCupName"));
    }

    [Fact]
    public void An_off_season_shows_as_one()
    {
        Game.LogIn();
        // 150 days end in the gap that LeaveJulyFree makes before the third season, and the 31
        // days further down pass it.
        Game.MoveClock(TimeSpan.FromDays(150));
        // This account was given no rating, and its end window is left by BtnOk directly, without
        // the BtnOk2 step of the other tests.
        Driver.Tap("UIHallSeasonEnd/BtnOk");
        AwardPopups.PassThrough(Driver);
        Driver.Tap("UIPopupPassportOpen/Close");

        Assert.Equal(Localization.GetText("SeasonPlay_30"), Driver.Read("CitySeasonButton"));
        Driver.Tap("CityRankButton/ButtonClick");
        Assert.Equal(Localization.GetText("SeasonPlay_32"), Tip);
        Driver.Tap("CitySeasonButton/ButtonClick");
        Assert.Equal(Localization.GetText("SeasonPlay_31"), Tip);

        Game.MoveClock(TimeSpan.FromDays(31));
        Driver.Tap("UIHallSeasonStart/BtnOk");
        Assert.Equal("Season 3", Driver.Read("CitySeasonButton"));
    }

    [Fact]
    public void A_change_that_was_on_the_screen_when_the_game_ended_is_shown_again_until_it_was_seen()
    {
        Game.LogIn(level: 4, player => player.SetRating(1100));
        Game.MoveClock(ToApril);
        Driver.WaitFor<UIHallSeasonEnd>();
        // The window was open but nothing had been pressed, so the change has to be shown again
        // after the restart.
        Game.Restart();
        Driver.WaitFor("UIHallSeasonEnd/BtnOk2");
        Assert.True(Driver.IsShown("UIHallSeasonEnd/picItem"));
        Driver.Tap("UIHallSeasonEnd/BtnOk2");
        Driver.WaitFor("UIHallSeasonEnd/BtnOk");

        // BtnOk2 was pressed and BtnOk had appeared, though it was not pressed. That counts as
        // seen, so no change may be left over.
        Game.Restart();
        Game.ClosePopups();
        Assert.Null(SeasonMgr.Instance.CloneRankSeason);
        AssertCandyAgrees();
    }

    [Fact]
    public void A_change_that_comes_on_a_season_screen_leads_to_the_town_where_the_new_season_is_there_at_once()
    {
        Game.LogIn(level: 4, player => player.SetRating(850));
        Driver.Tap("CityRankButton/ButtonClick");
        Game.MoveClock(ToApril);
        // CloneRankSeason is set once the change has reached the client. The ranking still covers
        // the town then, and the tap that follows leads back to it.
        Driver.WaitUntil(() => SeasonMgr.Instance.CloneRankSeason != null);
        Driver.Tap("at:300,600");
        PassThroughTheSeasonsEnd();

        Driver.Tap("CitySeasonButton/ButtonClick");
        Assert.Equal("1/1", Driver.Read("UISeasonTaskItem(Clone)[0]/Label"));
        Driver.Back();
        Driver.Tap("CityStoreButton/ButtonClick");
        Assert.True(Driver.IsShown("UIHallShop/Blossom Wheel"));
    }

    [Fact]
    public void The_seasons_award_is_claimed_once_its_tasks_are_done()
    {
        Game.LogIn(level: 4, player => player.SetRating(600));
        Driver.Tap("CitySeasonButton/ButtonClick");
        // The tasks are not done yet, so the press must bring a tip and no award.
        Driver.TapAnyway("btnGetRewards");
        Assert.Equal(Localization.GetText("SeasonPlay_27"), Tip);
        Game.Change(player => player.SetRating(710));
        Assert.Equal("Tin II", Driver.Read("UIHallSeason/textCup"));
        // Ten matches fulfil the task that counts to ten, which reads 0/10 again in the new season
        // below.
        for (int i = 0; i < 10; i++)
        {
            Settle(Game.Id, place: 4);
        }

        Driver.WaitUntil(() => SeasonMgr.Instance.CanTakeAward);

        // The new levels' gifts are being put on in the background, which must not swallow the key.
        Driver.Back();
        Assert.False(UIHallSeason.HasInstance);
        Game.ClosePopups();
        Driver.WaitFor("CitySeasonButton/GoRedPoint");
        Driver.Tap("CitySeasonButton/ButtonClick");
        Driver.Tap("btnGetRewards");

        Driver.WaitFor<UIPopupAward>();
        Assert.True(Driver.IsShown("textIsAccept") && !Driver.IsShown("btnGetRewards"));
        AssertCandyAgrees();
        AwardPopups.PassThrough(Driver);
        Driver.Tap("UIHallSeason/Back");
        Driver.WaitFor("CitySeasonButton");
        Assert.False(Driver.IsShown("CitySeasonButton/GoRedPoint"));

        // A claimed award must not carry over: after the change the mark is gone, and a press is
        // refused as at the start.
        Game.MoveClock(ToApril);
        PassThroughTheSeasonsEnd();
        Driver.Tap("CitySeasonButton/ButtonClick");
        Assert.False(Driver.IsShown("textIsAccept"));
        Assert.Equal("0/10", Driver.Read("UISeasonTaskItem(Clone)[1]/Label"));
        Driver.TapAnyway("btnGetRewards");
        Assert.Equal(Localization.GetText("SeasonPlay_27"), Tip);
    }

    // The order is fixed: both steps of the end window, the start window, the awards, and last the
    // new pass. Call it when the end window is due and no season window has been passed yet.
    private void PassThroughTheSeasonsEnd()
    {
        Driver.Tap("UIHallSeasonEnd/BtnOk2");
        Driver.WaitFor("UIHallSeasonEnd/BtnOk");
        Driver.Tap("UIHallSeasonEnd/BtnOk");
        Driver.Tap("UIHallSeasonStart/BtnOk");
        AwardPopups.PassThrough(Driver);
        Driver.Tap("UIPopupPassportOpen/Close");
    }

    // The third season, index 2, is made to begin on the first of August, so that the days before
    // it belong to no season. The change is made on a clone, which Replace then puts in the
    // table's place.
    private static void LeaveJulyFree(Tables tables)
    {
        SeasonInfo seasons = tables.Get<SeasonInfo>().Clone();
        seasons.Datas[2].BeginDate = "2026-08-01";
        tables.Replace(seasons);
    }
}
