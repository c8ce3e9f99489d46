/*
 * Follows a settled match through the windows it opens: the rating bar, the level bar, the table
 * of results and the history. Most tests raise the match on the server through Settle or MatchOf
 * and then step through the windows in the order they appear. The two theories about bars instead
 * log in through Logins, book a status message in PvpStatusManager and open one window directly,
 * which allows exact numbers. PlaceOnTheLadder and Share serve the rating bar and the picture
 * checks.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

public sealed class ResultTests : ProgressTest
{
    [Fact]
    public void Result_history_profile_and_server_tell_of_the_same_match_which_is_paid_once()
    {
        // The win brings 56 points: 1190 + 56 = 1246, which is 46 into a cup that begins at 1200
        // and is 150 wide. The same 46/150 must come back in the history, and 1246 in the player's
        // data at the end.
        Game.LogIn(level: 4, player => player.SetRating(1190));
        Settle(Game.Id, place: 1);

        Driver.WaitFor<UIHallSettlement>();
        Driver.TapAnyway("UIHallSettlement/Panle");
        Driver.WaitFor("UIHallSettlement/textCloseDes");
        Assert.Equal(("+56", "46/150"), (Driver.Read("textMMR"), Driver.Read("UIHallSettlement/Bar")));
        Driver.Tap("textCloseDes");
        Driver.WaitFor("goContinue");
        Assert.Equal(("+75", "75/200"), (Driver.Read("TxtExpAdd"), Driver.Read("UIHallLevelUp/Bar")));
        Assert.Equal(Localization.GetText("BattlePassport_15", 20), Driver.Read("TxtCurPvpStar"));
        List<string> sounds = [];
        // The handler is attached just for the step to the awards and taken off again. The played
        // event is static, so a handler left on would go on collecting sounds.
        UISounds.Played += sounds.Add;
        Driver.Tap("goContinue");
        Driver.Pass(3);
        UISounds.Played -= sounds.Add;
        Assert.Single(sounds, "Sound/UI/dailyfirstwin");
        Assert.Equal(("109", "7"), (Driver.Read("item_0/textAwardCount"), Driver.Read("item_7/textAwardCount")));
        Share("UIHallCombatSettlement/BtnShare", pictures: 1);
        Driver.Tap("UIHallCombatSettlement/BtnClose");

        OpenProfile("btnPlayerStat");
        Assert.Equal("1.0", Driver.Read("Ranked/Places/Figure"));
        Driver.Tap("btnPlayerCombatSettlement");
        Driver.Tap("UIHallMainPlayer/item_0");
        Assert.Equal("46/150", Driver.Read("UIHallCombatSettlement/Stage/Bar"));
        // The table opened from the history shows the match but no awards, as those belong to the
        // moment it was paid.
        Assert.False(Driver.IsShown("textAwardCount"));
        Driver.Pass(1);
        Driver.Back();
        Driver.Tap("btnPlayerDetails");
        Share("UIHallMainPlayer/btnShare", pictures: 2);

        AssertCandyAgrees();
        Assert.Equal((1246u, 1u, 1u), (Player.MMR, Player.CompetitionCnt, SelfPlayerInfo.Instance.DailyBattleCnt));
    }

    [Fact]
    public void The_operators_settings_limit_a_young_players_day_ask_a_winner_for_a_rating_and_show_a_code()
    {
        GlobalConfig.Instance.GetChannelConfig().RatingUrl = "https://store.example";
        Array.ForEach(["DailyMatches 1", "RatingRequest true", "InviteCode MOOR-7Q2"], setting => Server.Command($"set {setting}"));
        Game.LogIn(level: 4);
        // Ten years less makes the player young enough for the daily limit of one match set above.
        UIPopupBirthday.Instance.DDYear.Value -= 10;
        Driver.Tap("UIPopupBirthday/btnConfirm");
        Game.ClosePopups();
        OpenProfile("btnPlayerDetails");
        Driver.Tap("UIHallMainPlayer/Look");
        Assert.Equal("MOOR-7Q2", Driver.Read("UIHallMainPlayer/textNumber"));
        Driver.Back();

        Settle(Game.Id, place: 1);
        Driver.WaitFor<UIHallSettlement>();
        // Going back step by step leads through the result windows to the rating request. The cap
        // of 20 presses ends the loop if the request never comes, and the tap below then fails.
        for (int presses = 0; !UIPopupRating.HasInstance && presses < 20; presses++)
        {
            Driver.Back();
            Driver.Pass(1);
        }

        Driver.Tap("UIPopupRating/@Rating_No");
        Game.ClosePopups();
        Driver.Tap("UIHallMain/PlayButton");
        Assert.Contains("Matches played today: 1", Driver.Read("UIPopupDialog"));
    }

    [Fact]
    public void A_line_up_with_things_that_are_no_pieces_shows_the_others()
    {
        Game.LogIn(level: 4);
        Server.Change(Game.Id, player =>
        {
            MatchSettled match = MatchOf(player, place: 1, PVPMODE.CUSTOM);
            uint fox = Server.Tables.Get<ChessInfo>().Datas[0].Id;
            // The line-up gets one real piece, fox, between two ids that stand for none. The
            // window must skip those two, still build its rows down to item_7, and show fox as the
            // first piece.
            match.Standings.Camp.ToList().ForEach(camp => camp.PlayerStat[0].ChessList.Add([1, fox, uint.MaxValue]));
            player.Raise(match);
        });

        Driver.WaitFor<UIHallCombatSettlement>();
        Driver.Pass(3);
        Driver.WaitFor("item_7/Fair doll 7");
        AssertNoFaults();

        Driver.Tap("UIHallCombatSettlement/item_0/Piece(Clone)[0]");
        Assert.True(UIPopupChessTips.HasInstance);
        Driver.Back();
        // Going back closes the piece's tip and leaves the table under it open.
        Assert.Equal((false, true), (UIPopupChessTips.HasInstance, UIHallCombatSettlement.HasInstance));
    }

    [Theory]
    [InlineData(PVPMODE.NEW_PLAYER)]
    [InlineData(PVPMODE.MELEE)]
    public void Every_mode_that_brings_stars_shows_them(PVPMODE mode)
    {
        Game.LogIn(level: 4);
        Settle(Game.Id, place: 1, mode);
        Driver.WaitFor<UIHallLevelUp>();
        Driver.Back();
        Assert.Equal(Localization.GetText("BattlePassport_15", 20), Driver.Read("UIHallLevelUp/TxtCurPvpStar"));
    }

    [Fact]
    public void A_match_that_is_settled_while_an_old_table_is_open_keeps_its_screens()
    {
        Game.LogIn(level: 4);
        Settle(Game.Id, place: 8, PVPMODE.CUSTOM);
        Driver.WaitFor<UIHallCombatSettlement>();
        Driver.Pass(1);
        Driver.Back();
        OpenProfile("btnPlayerCombatSettlement");
        Driver.Tap("UIHallMainPlayer/item_0");

        // The second match arrives while the first one's table, opened from the history, still
        // covers the screen. Its own windows must wait and appear after the way back, rather than
        // be lost.
        Settle(Game.Id, place: 2, PVPMODE.VEXMOOR);
        Driver.Pass(1);
        Driver.Back();
        Driver.Back();

        Driver.WaitFor<UIHallLevelUp>();
        Game.ClosePopups();
        Driver.WaitFor("UIHallMain/PlayButton");
        AssertCandyAgrees();
    }

    [Fact]
    public void An_open_history_shows_how_a_match_that_went_on_has_ended()
    {
        Game.LogIn(level: 4);
        MatchSettled match = Server.Read(Game.Id, player =>
        {
            MatchSettled settled = MatchOf(player, place: 8, PVPMODE.CUSTOM);
            // Camp 1 is still alive when the player leaves in eighth place, so the match counts as
            // going on.
            settled.Standings.Camp[0].PlayerStat[0].IsDeath = false;
            player.Raise(settled);
            return settled;
        });
        Driver.WaitFor<UIHallCombatSettlement>();
        Driver.Pass(1);
        Driver.Back();
        OpenProfile("btnPlayerCombatSettlement");
        Driver.WaitFor("UIHallMainPlayer/item_0");

        // The final standings are a copy, so the ones already raised keep their 20 rounds.
        // MatchOver carries the same match, which lets the stored history entry be brought up to
        // date: camp 1 then shows 31.
        CSDTPvpCampResult last = match.Standings.Clone();
        last.Camp[0].PlayerStat[0].Round = 31;
        Server.Run(world =>
        {
            world.Raise(new MatchOver(match.Match, last));
            return true;
        });
        Driver.Pass(1);
        Driver.Tap("UIHallMainPlayer/item_0");
        Assert.Equal("31", Driver.Read("UIHallCombatSettlement/item_0/textRoundAll"));
    }

    /// <summary>
    /// The bar text is the rating's distance from the start of its cup. 1250 - 100 = 1150 lies
    /// between 1100 and 1200 and gives 50/100; 950 + 150 = 1100 just reaches that cup and gives
    /// 0/100. From 3000 on there is no upper figure, so 2990 + 40 gives 30, while 3010 - 40 = 2970
    /// drops back to 120/150.
    /// </summary>
    [Theory]
    [InlineData(1250u, -100, "-100", "50/100")]
    [InlineData(950u, 150, "+150", "0/100")]
    [InlineData(2990u, 40, "+40", "30")]
    [InlineData(3010u, -40, "-40", "120/150")]
    [InlineData(3100u, -40, "-40", "60")]
    [InlineData(0u, 0, "+0", "0/100")]
    public void The_rating_bar_moves_only_the_way_of_the_rating_and_ends_there(uint before, int change, string changeText, string barText)
    {
        Logins.LogIn();
        PvpStatusManager.Instance.Book(new CSNtfPvpStatus { MMRChangeOne = change, Stat = new() { MMR = (uint)(before + change) } });

        UIHallSettlement.OpenUI();
        List<string> way = [];
        // The bar's place is noted at each check until the closing text shows. Each reading is
        // then paired with the next, and the first step whose direction is opposite to the change
        // is reported. With no such step, or a change of 0, the pair is a default of two nulls and
        // the assertion holds.
        Driver.WaitUntil(() =>
        {
            way.Add(PlaceOnTheLadder());
            return UIHallSettlement.Instance.textCloseDes.ActiveSelf;
        });
        (string from, string to) = way.Zip(way[1..]).FirstOrDefault(step => string.CompareOrdinal(step.Second, step.First) * change < 0);
        Assert.True(from == to, $"The rating changes by {change}, but the bar goes from {from} cups to {to}.");
        Driver.WaitFor("textCloseDes");
        Assert.Equal((changeText, barText), (Driver.Read("textMMR"), Driver.Read("UIHallSettlement/Bar")));

        Driver.Tap("UIHallSettlement/Panle");
        UIHallSettlement.OpenUI();
        // On the second opening the bar may still be moving. A tap then has to finish it at once,
        // since the figures are read straight afterwards without waiting.
        if (!UIHallSettlement.Instance.textCloseDes.ActiveSelf)
        {
            Driver.Pass(0.7);
            Driver.Tap("UIHallSettlement/Panle");
        }

        Assert.Equal((changeText, barText), (Driver.Read("textMMR"), Driver.Read("UIHallSettlement/Bar")));
        Driver.Tap("textCloseDes");
        Assert.False(UIHallSettlement.HasInstance);
    }

    /// <summary>
    /// In the first case the gain of 150 is more than the 130 held, so the level was reached in
    /// this match. In the second a level has just begun, at 0/150. A null text marks the top level,
    /// where the bar shows the bare experience and no title.
    /// </summary>
    [Theory]
    [InlineData(5u, 130u, 150u, "5", "130/250")]
    [InlineData(3u, 0u, 150u, "3", "0/150")]
    [InlineData(30u, uint.MaxValue, 40u, "30", null)]
    public void The_level_bar_ends_at_the_new_level_and_never_above_the_top(uint level, uint exp, uint gain, string levelText,
        string? barText)
    {
        Logins.LogIn();
        // uint.MaxValue is cut down to what the level table allows, so the case means a full top
        // level.
        exp = Math.Min(exp, CfgDataMgr.Instance.GetAccountLevelData(level)!.NeedExp);
        PvpStatusManager.Instance.Book(new CSNtfPvpStatus { Level = level, CurrencyExp = exp, ChangeExp = gain });
        Assert.Equal(level, SelfPlayerInfo.Instance.playerProperty.GetProperty(PropertyType.PROPERTY_LEVEL));

        // The first visit waits for the bar to run its course. The second presses back at once,
        // which must finish the bar within a tenth of a second and not close the window; the last
        // press closes it.
        for (int visit = 0; visit < 2; visit++)
        {
            UIHallLevelUp.OpenUI();
            if (visit == 1)
            {
                Driver.Back();
            }

            Driver.WaitFor("goContinue", seconds: visit == 1 ? 0.1 : Driver.UsualWaitSeconds);
            Assert.Equal((levelText, barText ?? NumberText.Exact(exp)), (Driver.Read("TxtCurLv"), Driver.Read("UIHallLevelUp/Bar")));
            Assert.Equal(barText != null, Driver.IsShown("TxtTitle"));
            Driver.Back();
        }
    }

    /// <summary>The number of the shown cup, and how full its bar is.</summary>
    private static string PlaceOnTheLadder()
    {
        // The cup's index and the fill make one number, written with a fixed width so that it can
        // be compared as text: 09.500 sorts before 10.000. A full cup 3 and an empty cup 4 both
        // read 04.000, so passing from one to the next is no step back.
        UIHallSettlement window = UIHallSettlement.Instance;
        int cup = CupDataMgr.Instance.Cups.ToList().FindIndex(cup => CupStanding.Of(cup).Name == window.textCupLv.Value);
        return $"{cup + window.picSlider.FillAmount:00.000}";
    }

    private void Share(string button, int pictures)
    {
        Driver.Tap(button);
        Driver.Tap("btnFolder");
        Driver.WaitFor<UIPopupDialog>();
        Driver.Back();
        // The folder's files are counted, not the new ones, so pictures is the total that the test
        // has shared so far.
        Assert.Equal(pictures, Directory.GetFiles(Folders.Pictures).Length);
    }
}
