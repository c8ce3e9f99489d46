/*
 * Plays ranked matches in which the two people's games report different things, or one reports
 * nothing, and checks the rating changes and places that come out. The constructor seats both
 * players in one match, and each test then sends falls, rounds and ends through their battle
 * connections, passes time and reads the single final status of each player. Reports that disagree
 * leave "out of step" entries in the log, which the tests remove.
 */
namespace Vexmoor.Server.Tests;

/// <summary>Two people and six bots at a table. Whatever Bob does, Ann gets what she has earned, and within a minute.</summary>
public sealed class HostileTableTests : ServerTest
{
    private const uint Rating = 1000;
    /// <summary>
    /// The rating change for first place at the rating of 1000 that both players are given; Last is
    /// the one for eighth place.
    /// </summary>
    private const int First = 56;
    private const int Last = -42;

    private readonly ScriptedPlayer _ann;
    private readonly ScriptedPlayer _bob;

    public HostileTableTests()
    {
        (_ann, _bob) = (Server.Join("Ann", level: 4), Server.Join("Bob", level: 4));
        foreach (ScriptedPlayer player in new[] { _ann, _bob })
        {
            Server.Change(player.Id, account => account.SetRating(Rating));
            player.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK });
        }

        // Both must have asked for a match before either enters, and the tests mean nothing unless
        // they land in the same one.
        Assert.Equal(_ann.EnterMatch().PvpId, _bob.EnterMatch().PvpId);
    }

    public enum Hostility
    {
        Silent,
        Gone,
        BusyWithLoading,
        PretendsToPlay,
    }

    [Theory]
    [InlineData(Hostility.Silent, true)]
    [InlineData(Hostility.Silent, false)]
    [InlineData(Hostility.Gone, true)]
    [InlineData(Hostility.BusyWithLoading, true)]
    [InlineData(Hostility.PretendsToPlay, true)]
    [InlineData(Hostility.PretendsToPlay, false)]
    public void NobodyWaitsForTheOther(Hostility hostility, bool wins)
    {
        if (wins)
        {
            _ann.Battle!.Request(_ann.EndReport(1));
        }
        else
        {
            ReportFall(_ann, _ann.Id, deathIndex: 0);
        }

        // Ann leaves at once, so her result has to come without her connection and, in the cases
        // below, without any agreeing word from Bob.
        _ann.Battle!.HangUp();
        for (int i = 0; i < 20; i++)
        {
            Meddle(hostility, i);
            Server.Pass(1);
        }

        Assert.Equal(wins ? First : Last, ResultOf(_ann).MMRChangeOne);
        // A settled result also has to free Ann for the next match.
        Assert.Equal(RESULT.SUCCESS, _ann.Try(new CSReqPvp()));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void NobodyTalksThemselvesUp(bool liesFirst, bool takesTheirTime)
    {
        CSReqPvpEnd truth = _bob.EndReport(8), lie = _bob.EndReport(1);
        (liesFirst ? _bob : _ann).Battle!.Request(liesFirst ? lie : truth);
        // The long gap of 70 is used only when Ann has spoken first; a lie that comes first is
        // answered after 1.
        Server.Pass(takesTheirTime && !liesFirst ? 70 : 1);
        (liesFirst ? _ann : _bob).Battle!.Request(liesFirst ? truth : lie);

        Assert.Equal(Last, ResultOf(_bob).MMRChangeOne);
        Assert.Equal(PlaceIn(truth.CampResult, _ann), PlaceIn(ResultOf(_ann).CampResult, _ann));
        // RemoveAll returns the number of entries removed, so this line both demands that the
        // difference was logged and clears it.
        Assert.NotEqual(0, Logged.Entries.RemoveAll(entry => entry.Text.Contains("out of step")));
    }

    [Fact]
    public void NobodyTalksTheirOwnFallUp()
    {
        _ann.EndReport(1);
        ReportFall(_ann, _bob.Id, deathIndex: 0);
        // Death indexes count from the first to fall, so among eight camps index 7 claims place 8
        // - 7 = 1, while Ann's index 0 means place 8.
        ReportFall(_bob, _bob.Id, deathIndex: 7);

        Assert.Equal(Last, ResultOf(_bob).MMRChangeOne);
        Assert.NotEqual(0, Logged.Entries.RemoveAll(entry => entry.Text.Contains("out of step")));
    }

    [Theory]
    [InlineData(false, 1u, false)]
    [InlineData(false, 7u, true)]
    [InlineData(true, 1u, true)]
    [InlineData(true, 7u, false)]
    [InlineData(true, 7u, true)]
    public void AWinnerIsNotTalkedDownByWhoIsLongOut(bool hasFollowed, uint claimed, bool speaksFirst)
    {
        CSReqPvpEnd truth = _ann.EndReport(1), lie = _ann.EndReport(8);
        CSDTCampData own = lie.CampResult.Camp.Single(camp => camp.PlayerStat[0].Id == _bob.Id);
        lie.CampResult.Camp.Remove(own);
        // Moves Bob's camp to the claimed place in the list: 7 puts it at position 6, counted from
        // zero. It is removed first so that it is not listed twice.
        lie.CampResult.Camp.Insert((int)claimed - 1, own);
        // Bob's game last reports round 19, while Ann's goes on to report round 20 below.
        _bob.Battle!.Request(new CSReqRoundReport { Round = 19 });
        ReportFall(_ann, _bob.Id, deathIndex: 0);
        foreach ((int index, PvpPlayerData bot) in _ann.Match.Players.Where(seat => seat.IsRobot).Index())
        {
            Server.Pass(30);
            _ann.Battle!.Request(new CSReqRoundReport { Round = 20 });
            // Bob holds index 0, so the six bots take 1 to 6, and first place is the only one left
            // for Ann.
            ReportFall(_ann, bot.Id, (uint)index + 1);
            if (hasFollowed)
            {
                ReportFall(_bob, bot.Id, (uint)index + 1);
            }
        }

        // Bob now claims that Ann was the first to fall, against the order she has reported.
        ReportFall(_bob, _ann.Id, deathIndex: 0);
        (speaksFirst ? _bob : _ann).Battle!.Request(speaksFirst ? lie : truth);
        (speaksFirst ? _ann : _bob).Battle!.Request(speaksFirst ? truth : lie);

        Assert.Equal((First, Last), (ResultOf(_ann).MMRChangeOne, ResultOf(_bob).MMRChangeOne));
        Logged.Entries.RemoveAll(entry => entry.Text.Contains("out of step"));
    }

    [Theory]
    [InlineData(1u)]
    [InlineData(8u)]
    public void WhoPlaysOnIsNotTalkedOutOfTheMatch(uint place)
    {
        CSReqPvpEnd lie = _bob.EndReport(1);
        for (uint round = 16; round < 22; round++)
        {
            _ann.Battle!.Request(new CSReqRoundReport { Round = round });
            ReportFall(_bob, _ann.Id, deathIndex: 0);
            // The same false end is sent in six rounds, 40 apart, so that neither repetition nor
            // waiting can make it count while Ann's game still reports new rounds.
            _bob.Battle!.Request(lie);
            Server.Pass(40);
        }

        Assert.DoesNotContain(
            _ann.Battle!.Notices, notice => notice.Head.MsgId is CSMsgID.NTF_PLAYER_FINISH or CSMsgID.NTF_PVP_END);
        // Ann's own end decides, for the worse as well as for the better: place 8 costs her rating
        // although Bob's claims changed nothing.
        _ann.Battle.Request(_ann.EndReport(place));

        Assert.Equal(place == 1 ? First : Last, ResultOf(_ann).MMRChangeOne);
        Logged.Entries.RemoveAll(entry => entry.Text.Contains("out of step"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFallIsNotTalkedDownPastThoseWhoFellBefore(bool speaksFirst)
    {
        Server.Pass(130);
        foreach ((int index, PvpPlayerData bot) in _ann.Match.Players.Where(seat => seat.IsRobot).Take(3).Index())
        {
            ReportFall(_ann, bot.Id, (uint)index);
            ReportFall(_bob, bot.Id, (uint)index);
        }

        // Whoever speaks first, Ann's game says index 3 and Bob's says 0. Three bots already hold
        // 0 to 2, so Ann keeps the fifth place, which is rank 4 as ranks count from zero.
        ReportFall(speaksFirst ? _bob : _ann, _ann.Id, speaksFirst ? 0u : 3u);
        ReportFall(speaksFirst ? _ann : _bob, _ann.Id, speaksFirst ? 3u : 0u);

        Assert.Equal(4u, PlaceIn(ResultOf(_ann).CampResult, _ann));
        Assert.NotEqual(0, Logged.Entries.RemoveAll(entry => entry.Text.Contains("out of step")));
    }

    [Fact]
    public void AReportOutlivesItsMatch()
    {
        CSReqPvpEnd end = _ann.EndReport(1);
        _ann.Battle!.Request(end);
        _ann.LogOut();
        _bob.LogOut();
        // Both players are away for the whole wait, so the results have to be kept somewhere other
        // than in the running match.
        Server.Pass(301);
        _ann.LogIn();
        _bob.LogIn();

        Assert.Equal(First, ResultOf(_ann).MMRChangeOne);
        CSNtfPvpStatus other = ResultOf(_bob);
        Assert.Equal(PlaceIn(end.CampResult, _bob), PlaceIn(other.CampResult, _bob));
        Assert.NotEqual(0u, other.ChangeExp);
    }

    /// <summary>
    /// Returns the rank as the standings hold it, counted from zero, and throws unless exactly one
    /// camp contains the player.
    /// </summary>
    private static uint PlaceIn(CSDTPvpCampResult standings, ScriptedPlayer player) =>
        standings.Camp.Single(camp => camp.PlayerStat.Any(line => line.Id == player.Id)).Rank;

    /// <summary>
    /// Demands exactly one status other than zero, so a missing result fails the test just as a
    /// second one does.
    /// </summary>
    private static CSNtfPvpStatus ResultOf(ScriptedPlayer player) =>
        player.Take<CSNtfPvpStatus>().Single(status => status.Status != 0);

    /// <summary>
    /// Runs once before each second that passes. Silent has no case because doing nothing is its
    /// whole behaviour, and Gone acts only in the first second since a line is hung up once.
    /// </summary>
    private void Meddle(Hostility hostility, int second)
    {
        switch (hostility)
        {
            case Hostility.Gone when second == 0:
                _bob.Battle!.HangUp();
                break;
            case Hostility.BusyWithLoading:
                _bob.Battle!.Request(new CSReqLoadingProgress { Progress = 50 });
                break;
            case Hostility.PretendsToPlay:
                _bob.Battle!.Request(new CSReqRoundReport { Round = (uint)second });
                break;
        }
    }

    /// <summary>
    /// The seat is looked up in the reporter's own match, so the fallen may be the reporter, the
    /// other player or a bot.
    /// </summary>
    private static void ReportFall(ScriptedPlayer reporter, string fallenId, uint deathIndex)
    {
        uint index = reporter.Match.Players.Single(seat => seat.Id == fallenId).Index;
        reporter.Battle!.Request(new CSReqPlayerFinish
        {
            PvpId = reporter.Match.PvpId,
            PlayerFinish = new() { PlayerIndex = index, DeathIndex = deathIndex, CampResult = new(), Stat = new() },
        });
    }
}
