/*
 * Checks the ranking window, the profiles and histories it leads to, and the arithmetic behind the
 * ranking and the season figures. The tests with a server join a second player, settle matches for
 * him through Settle, and drive the windows by their paths. The last two log in through Logins
 * instead and hand made-up data straight to RankDataMgr and UIHallPlayerStat, so they can check
 * exact orders and sums without a window.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

public sealed class RankingTests : ProgressTest
{
    [Fact]
    public void A_row_leads_to_its_profile_and_history_and_a_followed_player_joins_the_friends_ranking()
    {
        Game.LogIn(level: 4, player => player.SetRating(2900));
        ScriptedPlayer bob = Server.Join("Bob");
        Server.Change(bob.Id, player => player.SetRating(3200));
        Settle(bob.Id, place: 3);

        Driver.Tap("CityRankButton/ButtonClick");
        Driver.WaitFor("rankView/item_0/Bob");
        // Bob's 3200 beats the player's 2900, so the player is second and item_1 below is the
        // player's own row, which answers a tap with a tip.
        Assert.Equal("2", Driver.Read("UISelfRankItem/Place"));
        Driver.Pass(1);
        Driver.Tap("rankView/item_1");
        Assert.Equal(Localization.GetText("Ranking_7"), Tip);
        Driver.Pass(1);
        Driver.Tap("rankView/item_0");
        Driver.Tap("btnFllows");
        Driver.WaitFor("btnIsFllows");
        Driver.Tap("btnPlayerCombatSettlement");
        Driver.WaitFor("UIHallMainPlayer/item_0");
        // The 3 is the place that Bob's match was settled with above, so the history really comes
        // from the server.
        Assert.Equal("3", Driver.Read("UIHallMainPlayer/item_0/Place"));
        Driver.Back();
        Driver.Tap("btnFriendRankView");
        Assert.True(Driver.IsShown("rankView/item_0/Bob") && !Driver.IsShown("rankView/item_2"));
        // Opening the friends ranking has just asked for data, so another request is refused until
        // 30 seconds have passed.
        Assert.False(RankDataMgr.Instance.ReqGetRankData());
        Driver.Pass(30);
        Assert.True(RankDataMgr.Instance.ReqGetRankData());
        Driver.Back();

        OpenProfile("btnPlayerCombatSettlement");
        Assert.Equal(Localization.GetText("MainPlayer_17"), Driver.Read("goNothing"));
        Driver.Tap("btnPlayerDetails");
        Driver.Tap("btnChangeName");
        Driver.WaitFor<UIHallModifyName>();
    }

    [Fact]
    public void All_fifty_rows_have_their_names_at_once_and_dolls_are_named_in_the_players_language()
    {
        Game.LogIn();

        Driver.Tap("CityRankButton/ButtonClick");

        Assert.Equal(50, RankDataMgr.Instance.Rows.Count);
        Assert.All(RankDataMgr.Instance.Rows, row => Assert.EndsWith(" (doll)", row.PlayerData.UserName, StringComparison.Ordinal));
        Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified);
        Assert.Equal("海瑟（木偶）", RankDataMgr.Instance.Rows[0].PlayerData.UserName);
    }

    [Fact]
    public void A_ranking_without_an_answer_says_so_and_is_asked_for_again()
    {
        Game.LogIn(level: 4, player => player.SetRating(900));
        // The answer is held back for longer than the six seconds within which the timeout notice
        // must show. The rows must then stay empty, and the window must not claim that the player
        // is not placed.
        Game.Delay(7);
        Driver.Tap("CityRankButton/ButtonClick");
        Driver.WaitFor("UIHallWorldRankView/@NetworkMsgTimeOut", seconds: 6);
        Assert.Empty(RankDataMgr.Instance.Rows);
        Assert.False(Driver.IsShown("UIRanking/NotPlaced"));
        Driver.Back();
        // This lets the delay run out, so that the second opening gets its answer.
        Driver.Pass(2);

        Driver.Tap("CityRankButton/ButtonClick");
        Driver.WaitFor("UIHallWorldRankView/rankView/item_0");
    }

    [Fact]
    public void A_history_for_friends_opens_with_the_friendship_and_not_before()
    {
        Game.LogIn();
        ScriptedPlayer bob = Server.Join("Bob");
        Server.Change(bob.Id, player => player.Get<Privacy>().History = HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_FANS);
        Settle(bob.Id, place: 3);
        // Bob follows the player, but the player does not follow Bob yet. That one-sided link is
        // not enough for a history kept for friends, so the profile shows a notice and the client
        // holds no matches of his.
        bob.Do(new CSReqFollowPlayer { Id = Game.Id });

        PlayerLinks.OpenProfile(bob.Id);
        Driver.Tap("btnPlayerCombatSettlement");
        Assert.Equal(Localization.GetText("MainPlayer_14"), Driver.Read("goNothing"));
        Assert.Empty(PlayerInfoManager.Instance.GetPlayerInfo(bob.Id)!.historyPvp);

        Driver.Tap("btnPlayerDetails");
        // Following Bob back completes the friendship, and the same tab now has a row.
        Driver.Tap("btnFllows");
        Driver.WaitFor("btnUnFllows");
        Driver.Tap("btnPlayerCombatSettlement");
        Driver.WaitFor("UIHallMainPlayer/item_0");

        Driver.Tap("btnPlayerDetails");
        Assert.Equal(("1", "1"), (Driver.Read("Follows/Figure"), Driver.Read("Fans/Figure")));
        // The open profile must take in Bob's change by itself: his Follows figure falls from 1 to
        // 0 without the window being opened again.
        bob.Do(new CSReqUnfollowPlayer { Id = Game.Id });
        Driver.WaitUntil(() => Driver.Read("Follows/Figure") == "0");
        Driver.Tap("UIHallMainPlayer/btnChat");
        Driver.WaitFor<UIChat>();
    }

    /// <summary>
    /// The number sent for "me" is 600, and the local rating replaces it only upwards. With 750 the
    /// row passes 700 and takes place 3; with 700 a tie moves nothing, and 100 does not move it
    /// down. In a full list of two, 800 ties with the last row and stays out, while 901 enters on
    /// top and pushes 800 off the end. A rating of 0 is not entered even where there is room.
    /// </summary>
    [Theory]
    [InlineData("900 800 700 me 500", 5, 750u, "900 800 me 700 500", 3)]
    [InlineData("900 800 700 me 500", 5, 700u, "900 800 700 me 500", 4)]
    [InlineData("900 me 700", 3, 100u, "900 me 700", 2)]
    [InlineData("900 800", 2, 800u, "900 800", 0)]
    [InlineData("900 800", 2, 901u, "me 900", 1)]
    [InlineData("", 50, 500u, "me", 1)]
    [InlineData("900", 50, 0u, "900", 0)]
    public void The_own_row_moves_up_with_the_local_rating(string sent, uint topCount, uint rating, string held, int place)
    {
        Logins.LogIn("me", login => login.Stat.MMR = rating);
        string[] ids = sent.Split(' ', StringSplitOptions.RemoveEmptyEntries);

        // The items go in reversed, so Store has to order them by Rank itself. An id that is no
        // number, such as "me", gets the score 600.
        RankDataMgr.Instance.Store(new CSRspGetNumRank
        {
            RankTopCount = topCount,
            Items = { ids.Select((id, i) =>
                new CSDTNumRankItem { Id = id, Rank = i + 1, Number = uint.TryParse(id, out uint score) ? score : 600 }).Reverse() },
        });

        Assert.Equal((held, place), (string.Join(' ', RankDataMgr.Instance.Rows.Select(row => row.UserId)), RankDataMgr.Instance.SelfRank));
    }

    [Fact]
    public void All_seasons_are_summed_in_whole_numbers_and_off_season_matches_count_as_classic()
    {
        Logins.LogIn(adjust: login =>
        {
            login.Stat.SeasonInfo[1] = new() { Modes = { [1] = new() { CompetitionCnt = 25, AvgRank = 35, MvpCount = 13 } } };
            login.Stat.SeasonInfo[3] = new() { Modes = { [1] = new() { CompetitionCnt = 75, AvgRank = 45, MvpCount = 40 } } };
            login.Stat.UnSeasonData = new() { CompetitionCnt = 12 };
        });

        // The average is weighted by matches: (25 * 35 + 75 * 45) / 100 = 42.5, cut to 42. The MVP
        // share is (13 + 40) / 100, which is 53 percent.
        CSDTRankSeasonData ranked = UIHallPlayerStat.GetSeasonData(Player, PlayerStatTab.AllSeason, PVPMODE.VEXMOOR_RANK);

        Assert.Equal((100u, 42u, 53u), (ranked.CompetitionCnt, ranked.AvgRank, ranked.MvpProbability));
        Assert.Equal(12u, UIHallPlayerStat.GetSeasonData(Player, PlayerStatTab.AllSeason, PVPMODE.VEXMOOR).CompetitionCnt);
    }
}
