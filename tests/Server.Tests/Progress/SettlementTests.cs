/*
 * Tests how a finished match is settled: rating, candy, experience, the first win of the day and
 * the stored history table. A ScriptedPlayer plays on the Server that ServerTest makes for each
 * test, and the settlement reaches it as a CSNtfPvpStatus message. Take hands over the messages
 * received so far and removes them, so a later empty Take proves that nothing was sent twice. The
 * figures in the message are then compared with the inventory, the next login and the files in the
 * History folder.
 */
namespace Vexmoor.Server.Tests;

public sealed class SettlementTests : ServerTest
{
    /// <summary>
    /// Eighth place costs 42 at a rating of 1000 but only 5 at a rating of 5, because a rating
    /// stops at zero.
    /// </summary>
    [Theory]
    [InlineData(1000u, 1u, 56)]
    [InlineData(1000u, 4u, 8)]
    [InlineData(1000u, 5u, -6)]
    [InlineData(1000u, 8u, -42)]
    [InlineData(5u, 8u, -5)]
    public void TheResultTellsTheChangeThatWasMade(uint rating, uint place, int change)
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        Server.Change(ann.Id, player => player.SetRating(rating));

        ann.PlayMatch(place, PVPMODE.VEXMOOR_RANK);

        CSNtfPvpStatus result = ann.Take<CSNtfPvpStatus>().Single();
        Assert.Equal((change, rating + change), (result.MMRChangeOne, (long)result.Stat.MMR));
        // The season's best never falls: after a loss of 6 from 1000 it is still 1000, after a
        // gain of 56 it is 1056.
        Assert.Equal(Math.Max(rating, result.Stat.MMR), result.Stat.SeasonInfo[1].MaxMMR);
        // The average place is kept in tenths, so a single match at place 4 gives 40.
        Assert.Equal(10 * place, result.Stat.SeasonInfo[1].Modes[1].AvgRank);
        Assert.Equal(result.Stat, ann.LogIn().Stat);
    }

    [Fact]
    public void AMatchPaysWhatItsResultLists_AndTheFirstWinOnceADay()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        long candy = Server.CountOf(ann.Id, "candy");

        ann.PlayMatch(1);
        ann.PlayMatch(1);
        // The new day opens the first win again. Place 5 is no win and does not use it up, so it
        // goes to place 4.
        Server.MoveClock(TimeSpan.FromDays(1));
        ann.PlayMatch(5);
        ann.PlayMatch(4);

        List<CSNtfPvpStatus> results = ann.Take<CSNtfPvpStatus>();
        Assert.Equal([true, false, false, true], results.Select(result => result.DailyFirstWin));
        // The gain of 75 carries the player into level 2 with 25 left over.
        Assert.Equal((2u, 25u, 75u), (results[0].Level, results[0].CurrencyExp, results[0].ChangeExp));
        Assert.Equal(candy + results.Sum(CandyOf), Server.CountOf(ann.Id, "candy"));
        Assert.Equal((4u, 2u, 2u), (results[3].Stat.CompetitionCnt, results[3].Stat.MvpCnt, results[3].Stat.CompetitionCntDaily));
    }

    /// <summary>
    /// Four pairs play, so places 1 and 2 win. It is her first match of the day, which lets
    /// DailyFirstWin stand for the win itself.
    /// </summary>
    [Theory]
    [InlineData(2u, true)]
    [InlineData(3u, false)]
    public void InAWeekOfPairsOnlyTheUpperHalfWins(uint place, bool isWin)
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);

        ann.PlayMatch(place, PVPMODE.MELEE);

        CSNtfPvpStatus result = ann.Take<CSNtfPvpStatus>().Single();
        Assert.Equal((4, isWin), (result.CampResult.Camp.Count, result.DailyFirstWin));
    }

    [Fact]
    public void AResultWaitsForAnAbsentPlayer_AndIsPaidOnce()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        long candy = Server.CountOf(ann.Id, "candy");
        ann.Do(new CSReqPvp());
        ann.EnterMatch();
        // With the connection closed the result cannot be delivered at once, and after the restart
        // it has to come from storage.
        ann.Hall.HangUp();
        ann.EndMatch(2);
        Server.Restart();

        // The login answer still shows the old count. The candy comes with the result that follows
        // it.
        Assert.Equal(candy, ann.LogIn().Items.Where(item => item.Id == Inventory.Candy).Sum(item => item.Count));
        CSNtfPvpStatus result = ann.Take<CSNtfPvpStatus>().Single();
        ann.LogIn();

        Assert.Empty(ann.Take<CSNtfPvpStatus>());
        // Rank counts from zero, so place 2 is rank 1.
        Assert.Equal(1u, result.CampResult.Camp.Single(camp => camp.PlayerStat[0].Id == ann.Id).Rank);
        // The lower bound matters: a result without candy would pass the comparison below.
        Assert.InRange(CandyOf(result), 1, 500);
        Assert.Equal(candy + CandyOf(result), Server.CountOf(ann.Id, "candy"));
    }

    [Fact]
    public void AnAwardThatTheTablesNoLongerHaveIsLeftOutOfTheResult()
    {
        using var server = new TestServer(new TestServerOptions
        {
            ChangeTables = tables => tables.Global.FirstWinAwards.Add(new Award { Id = 999_999, Count = 1 }),
        });
        ScriptedPlayer ann = server.Join();
        ann.Do(new CSReqPvp());
        ann.EnterMatch();
        ann.LogOut();
        ann.EndMatch(1);
        ann.LogIn();
        Assert.All(ann.Take<CSNtfPvpStatus>().Single().Award, award => Assert.Equal(Inventory.Candy, award.Id));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AResultThatCannotBeSavedIsPaidOnceWhenTheFaultIsGone(bool restarts)
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        long candy = Server.CountOf(ann.Id, "candy");
        string historyFolder = Path.Combine(Server.Get<PublicFiles>().Folder, "History");
        // A file with the folder's name makes saving the history fail. It must be written before
        // the first match, while no such folder exists.
        File.WriteAllText(historyFolder, "A file stands in the folder's place.");
        ulong id = ann.PlayMatch(1, PVPMODE.VEXMOOR_RANK);
        Server.Pass(10);
        Assert.Empty(ann.Take<CSNtfPvpStatus>());
        // These exceptions are expected and must be removed, or ServerTest.Dispose would fail the
        // test. The number removed also proves that saving was tried.
        Assert.NotEqual(0, Logged.Entries.RemoveAll(entry => entry.Type == LogType.Exception));

        File.Delete(historyFolder);
        if (restarts)
        {
            Server.Restart();
            ann.LogIn();
        }

        // The server tries again by itself as time passes, with or without a restart in between.
        Server.Pass(20);
        CSNtfPvpStatus result = Assert.Single(ann.Take<CSNtfPvpStatus>());
        Server.Restart();
        ann.LogIn();
        Server.Pass(1);

        Assert.Empty(ann.Take<CSNtfPvpStatus>());
        Assert.Equal((id, 8, "Ann"), (result.PvpId, result.CampResult.Camp.Count, result.CampResult.Camp[0].PlayerStat[0].UsrName));
        Assert.NotEmpty(result.CampResult.Camp[0].PlayerStat[0].CurShowItems);
        Assert.True(result is { MMRChangeOne: > 0, ChangeExp: > 0, DailyFirstWin: true });
        Assert.Equal(candy + CandyOf(result), Server.CountOf(ann.Id, "candy"));
    }

    [Fact]
    public void ADesertedMatchCostsRatingAndPaysNothing_AndItsTableSaysThatItIsOver()
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        Server.Change(ann.Id, player => player.SetRating(1000));
        ann.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK });
        ann.EnterMatch();
        Server.Pass(50);
        ann.LogOut();
        // Nobody calls EndMatch here. The match ends because she stays away, and it costs as much
        // as eighth place does at 1000: 42.
        Server.Pass(301);

        ann.LogIn();

        CSNtfPvpStatus result = ann.Take<CSNtfPvpStatus>().Single();
        Assert.Equal((-42, 0, 0u), (result.MMRChangeOne, result.Award.Count, result.ChangeExp));
        Assert.All(result.CampResult.Camp, camp => Assert.True(camp.PlayerStat.Single() is { IsDeath: true, Round: > 1 }));
    }

    [Fact]
    public void TheWeeksLimitCutsCandy_ACardComesOnTop_AndTheTopLevelStays()
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 30);
        uint full = Server.Tables.Get<AccountLevelInfo>().Datas[^1].NeedExp;
        Server.Change(ann.Id, player =>
        {
            player.Account.Experience = full - 10;
            // The latest possible end keeps the bonus running through all 26 matches.
            player.Get<Bonuses>().Ends[3051] = long.MaxValue;
        });

        for (int i = 0; i < 26; i++)
        {
            ann.PlayMatch(1);
        }

        List<CSNtfPvpStatus> results = ann.Take<CSNtfPvpStatus>();
        // Only 10 points were missing from the last level's full bar, so only 10 count as gained.
        Assert.Equal((30u, full, 10u), (results[0].Level, results[0].CurrencyExp, results[0].ChangeExp));
        // The bonus is paid on top and does not count toward the week's limit, so the award is
        // larger than the week's sum after this first match.
        Assert.InRange(results[0].Award[0].Count, results[0].EvalWeekMoney + 1, 200u);
        Assert.Equal((1500u, 0), (results[^1].EvalWeekMoney, results[^1].Award.Count));
        ICollection<string> kept = ann.LogIn().Extra.HistoryPvp.Values;
        // Of 26 tables 20 are kept, and the folder must hold the same files, so the other six are
        // gone from the disk too.
        Assert.Equal(20, kept.Count);
        Assert.Equal(kept.Select(Path.GetFileName).Order(),
            Directory.GetFiles(Path.Combine(Server.Get<PublicFiles>().Folder, "History")).Select(Path.GetFileName).Order());
        Server.MoveClock(TimeSpan.FromDays(7));
        Assert.Equal(0u, ann.LogIn().Extra.EvalWeekMoney);
    }

    [Fact]
    public void HistoryAndAwardFiguresSayWhatTheResultSaid()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        ulong id = ann.PlayMatch(1);
        CSNtfPvpStatus result = ann.Take<CSNtfPvpStatus>().Single();

        Assert.Equal(result.CampResult, TableAt(ann.Take<CSNtfPvpHistory>().Single().Path));
        CSRspGetEvalAward awards = ann.Ask<CSRspGetEvalAward>(new CSReqGetEvalAward { PvpId = id, RobotRankList = { 7, 99 } });
        Assert.Equal(result.Award[0].Count, awards.PlayerAwards[ann.Id].Awards[0].Count);
        Assert.Equal([7u], awards.RobotAwards.Keys);
        Assert.Equal(RESULT.FAIL, Server.Join("Bob").Try(new CSReqGetEvalAward { PvpId = id }));
    }

    [Fact]
    public void TheHistoryShowsEverybodyTheSameLastTable_AndTheOneBeforeItCanStillBeRead()
    {
        ScriptedPlayer[] people = [.. new[] { "Ann", "Bob", "Cid" }.Select(name => Server.Join(name, level: 4))];
        Array.ForEach(people, player => player.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK }));
        Array.ForEach(people, player => player.EnterMatch());
        // Ann falls while others still live, so the table she gets now is not the final one.
        people[0].Fall();
        string early = people[0].Take<CSNtfPvpHistory>().Single().Path;
        Assert.Contains(TableAt(early).Camp, camp => !camp.PlayerStat[0].IsDeath);

        Server.MoveClock(TimeSpan.FromMinutes(5));
        people[1].EndMatch(place: 4);
        string[] told = [.. people.Select(player => player.Take<CSNtfPvpHistory>()[^1].Path)];
        Server.Restart();
        Array.ForEach(people, player => player.LogIn());

        // Single shows that the last table replaced the early one in Ann's list instead of
        // becoming a second entry.
        Assert.Equal(told, people.Select(player => player.Login.Extra.HistoryPvp.Values.Single()));
        CSDTPvpCampResult table = TableAt(told[0]);
        Assert.All(told, path => Assert.Equal(table, TableAt(path)));
        Assert.All(table.Camp, camp => Assert.True(camp.PlayerStat[0].IsDeath));
        CSDTPvpPlayerStat[] lines = [.. table.Camp.Select(camp => camp.PlayerStat[0])];
        // The lines are in order of place: Ann fell first and is eighth (index 7), Bob ended
        // fourth (index 3) and Cid won (index 0).
        Assert.Equal([7, 3, 0], people.Select(player => Array.FindIndex(lines, line => line.Id == player.Id)));
        Assert.All(people, player => Assert.Contains(lines, line => line.Id == player.Id && line.MMR == player.Login.Stat.MMR));
        Assert.NotEqual(table, TableAt(early));
        Assert.Equal(people[0].Match.CreateTime, RecordAt(told[0]).CreateTime);
    }

    private CSDTPvpCampResult TableAt(string path) => RecordAt(path).CampResult;

    /// <summary>
    /// Reads the file straight from the disk, so it also works for a table that is no longer in a
    /// player's history.
    /// </summary>
    private PvpHistoryData RecordAt(string path) =>
        PvpHistoryData.Parser.ParseFrom(File.ReadAllBytes(Path.Combine(Server.Get<PublicFiles>().Folder, path)));

    /// <summary>
    /// Candy for the match and for a new level comes in two lists. Both must be added, or the sum
    /// would not match the inventory after a match that raises the level.
    /// </summary>
    private static long CandyOf(CSNtfPvpStatus result) =>
        result.Award.Concat(result.LevelUpAward).Where(award => award.Id == Inventory.Candy).Sum(award => award.Count);
}
