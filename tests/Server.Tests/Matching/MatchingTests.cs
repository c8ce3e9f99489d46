/*
 * Tests the way from a CSReqPvp to a seat in a match: who waits, who is seated together, who is
 * refused and when a match lets its players go. Most tests drive scripted players and move the
 * server's clock with Pass, then look at the notices that arrived; one calls Seating directly to
 * check camps and rooms. ChangeTables shortens the first season, so that a rank search outside any
 * season can be tried.
 */
namespace Vexmoor.Server.Tests;

public sealed class MatchingTests() : ServerTest(new TestServerOptions { ChangeTables = EndFirstSeasonEarly })
{
    // Shared by the tests and by several players at once, so it must not be changed.
    private static readonly CSReqPvp Casual = new() { Mode = PVPMODE.VEXMOOR };

    [Fact]
    public void ALonePlayerWaitsThreeSecondsAndMeetsSevenDressedBots()
    {
        ScriptedPlayer ann = Server.Join();
        ann.Do(Casual);
        Assert.Equal(new CSNtfPvpMatch { ExceptSecs = 3, Captain = ann.Id }, ann.Take<CSNtfPvpMatch>().Single());
        Assert.Equal(RESULT.TEAM_MATCHING, ann.Try(Casual));
        // 2.9 and then 0.2 seconds step across the three-second limit, so a match that comes too
        // early fails as well as one that comes too late.
        Server.Pass(2.9);
        Assert.DoesNotContain(CSMsgID.NTF_PVP, ann.NoticeIds);
        Server.Pass(0.2);
        Assert.Contains(CSMsgID.NTF_PVP, ann.NoticeIds);

        IList<PvpPlayerData> seats = ann.EnterMatch().Players;
        Assert.Equal(RESULT.TEAM_PVPING, ann.Try(Casual));
        Assert.Equal((8, 8), (seats.DistinctBy(seat => seat.Id).Count(), seats.DistinctBy(seat => seat.Camp).Count()));
        // Bots are told by an id that begins with "AI_" and a name that ends with a bracket. The
        // eighth seat is Ann's.
        Assert.Equal(7, seats.Count(seat => seat is { IsRobot: true, Id: ['A', 'I', '_', ..], UsrName: [.., ')'] }));
        Assert.All(seats, seat => Assert.True(seat is { HeadPic: > 0, SceneSkin: > 0, ChessPlayerSkin: > 0, DamageEffect: > 0 }));
    }

    [Fact]
    public void TheQueueWaitsForOthersInTheHallUntilTheyJoinIt()
    {
        (ScriptedPlayer ann, ScriptedPlayer bob) = (Server.Join(), Server.Join());
        ann.Do(Casual);
        // Bob is in the hall but not searching. For his sake Ann waits far beyond the three
        // seconds that end a search when nobody else is there.
        Server.Pass(10);
        Assert.DoesNotContain(CSMsgID.NTF_PVP, ann.NoticeIds);

        bob.Do(Casual);
        Server.Pass(0.2);
        // The whole notices are compared, so both must have been sent to the same match.
        Assert.Equal(ann.Take<CSNtfPvp>().Single(), bob.Take<CSNtfPvp>().Single());

        // Who plays is no company.
        ScriptedPlayer cid = Server.Join();
        cid.Do(Casual);
        // Ann and Bob are now playing and no longer count as possible company, so Cid waits only
        // the usual three seconds.
        Server.Pass(3.1);
        Assert.Contains(CSMsgID.NTF_PVP, cid.NoticeIds);
    }

    [Fact]
    public void NinePeopleMakeTwoMatchesWithRisingIdsAlsoAcrossARestart()
    {
        ScriptedPlayer[] people = [.. Enumerable.Range(0, 9).Select(_ => Server.Join())];
        Array.ForEach(people, person => person.Do(Casual));
        ulong[] ids = [.. people.Select(person => person.EnterMatch().PvpId)];
        // The ids are sorted before counting, so this also says that the full match has the lower
        // id and the ninth person the higher one.
        Assert.Equal([8, 1], ids.Order().CountBy(id => id).Select(match => match.Value));

        Server.Restart();
        people[0].LogIn();
        // The new id must lie above all earlier ones although the server has started anew.
        Assert.True(people[0].PlayMatch(place: 1) > ids.Max());
    }

    [Theory]
    [InlineData("cancel")]
    [InlineData("leave")]
    [InlineData("log in anew")]
    public void ASearchEnds(string how)
    {
        ScriptedPlayer ann = Server.Join();
        ann.Do(Casual);
        if (how == "cancel")
        {
            ann.Do(CSMsgID.REQ_PVP_MATCH_CANCEL);
            Assert.Equal(ann.Id, ann.Take<CSNtfPvpMatchCancel>().Single().Id);
            Assert.Equal(RESULT.FAIL, ann.Try(CSMsgID.REQ_PVP_MATCH_CANCEL));
        }
        else if (how == "leave")
        {
            ann.LogOut();
        }
        else
        {
            ann.LogIn();
        }

        // Far longer than a lone search takes, so a search that had survived would have become a
        // match by now.
        Server.Pass(20);
        Assert.False(Server.Get<Matches>().IsPlaying(ann.Id));
    }

    // Rank opens at level 3 and is closed 30 days on, after the shortened season. MELEE is open on
    // day 3 and closed on day 4. The last two are refused whatever the level: one is no mode, the
    // other needs a room.
    [Theory]
    [InlineData(PVPMODE.VEXMOOR_RANK, 2, 0, RESULT.PVP_MODE_LEVEL_LIMIT)]
    [InlineData(PVPMODE.VEXMOOR_RANK, 3, 0, RESULT.SUCCESS)]
    [InlineData(PVPMODE.VEXMOOR_RANK, 3, 30, RESULT.OFF_SEASON)]
    [InlineData(PVPMODE.MELEE, 4, 3, RESULT.SUCCESS)]
    [InlineData(PVPMODE.MELEE, 4, 4, RESULT.PVP_MODE_ILLEGAL)]
    [InlineData(PVPMODE.MODE_MAX, 30, 0, RESULT.PVP_MODE_ILLEGAL)]
    [InlineData(PVPMODE.CUSTOM, 30, 0, RESULT.TEAM_NOT_READY)]
    public void AModeMustBeOpen(PVPMODE mode, uint level, int daysLater, RESULT expected)
    {
        Server.MoveClock(TimeSpan.FromDays(daysLater));
        Assert.Equal(expected, Server.Join(level: level).Try(new CSReqPvp { Mode = mode }));
    }

    [Fact]
    public void APartyOfTwoSharesACampAndARoomPlaysAsItStands()
    {
        string[] ids = [.. Enumerable.Range(0, 3).Select(_ => Server.Join().Id)];
        Seating seating = Server.Get<Seating>();

        // The members include the party's leader. The pair is listed second but gets camp 1, and
        // the lone player camp 2, whose free seat is filled so that every camp has two.
        RelayMatch weekly = Server.Run(_ =>
            seating.Arrange([new Party(PVPMODE.MELEE, ids[0]), new Party(PVPMODE.MELEE, ids[1]) { Members = [ids[1], ids[2]] }]));
        Assert.Equal(6u, weekly.MeleeRule);
        Assert.Equal([2u, 1, 1], ids.Select(id => weekly.Players.Single(seat => seat.Id == id).Camp));
        Assert.All(weekly.Players.CountBy(seat => seat.Camp), camp => Assert.Equal(2, camp.Value));

        // Three members and one bot give four seats, people first. A room is not filled up to
        // eight.
        RelayMatch room = Server.Run(_ => seating.Arrange([new Party(PVPMODE.CUSTOM, ids[0]) { Members = [.. ids], Bots = 1 }]));
        Assert.Equal([false, false, false, true], room.Players.Select(seat => seat.IsRobot));
    }

    [Fact]
    public void ASeatTakesOnlyItsOwnDeviceAndCallsItsPlayerBack()
    {
        (ScriptedPlayer ann, ScriptedPlayer bob) = (Server.Join(), Server.Join());
        ann.Do(Casual);
        bob.Do(Casual);
        CSRspPvpLogin match = ann.EnterMatch();
        // ToString writes out the message's fields, so this finds Ann's device id wherever it
        // might be sent to another player.
        Assert.DoesNotContain(ann.LoginRequest.DeviceId, bob.EnterMatch().ToString());

        // Tries no device and then one that is valid but belongs to Bob. Each try uses a new
        // battle line, and Ann's own must stay open.
        foreach (string device in new[] { "", bob.LoginRequest.DeviceId })
        {
            var theft = new CSReqPvpLogin { PvpId = match.PvpId, Id = ann.Id, DeviceId = device };
            Assert.Equal(RESULT.AUTHENTIC_FAIL, Server.Connect(LineKind.Battle).Request(theft).ErrCode);
        }

        Assert.False(ann.Battle!.IsClosed);
        ann.LogOut();
        Assert.Equal(PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE, Server.Read(ann.Id, player => player.DescribeStatus().PlayerStatus));

        // The seat follows the latest login: after logging in from another device, Ann must be
        // able to enter the same match with that one.
        ann.LoginRequest.DeviceId = "another machine";
        ann.LogIn();
        CSNtfPvpStatus running = ann.Take<CSNtfPvpStatus>().Single();
        Assert.Equal((0u, match.PvpId), (running.Status, running.PvpId));
        // Not zero, so she comes back to a match that has moved on and not to a fresh one.
        Assert.NotEqual(0u, ann.EnterMatch(running.PvpId).CurSeq);
    }

    [Fact]
    public void AnEndOrADesertionFreesThePlayer()
    {
        ScriptedPlayer ann = Server.Join();
        ann.PlayMatch(place: 3);
        Assert.Empty(Server.Get<Matches>().Ids);
        ann.Do(Casual);
        ann.EnterMatch();
        ann.LogOut();
        ulong left = Assert.Single(Server.Get<Matches>().Ids);

        // A match that its only person has left is gone after five minutes, here with one second
        // to spare.
        Server.Pass(301);
        Assert.Null(Server.Get<Matches>().Find(left));
        ann.LogIn();
        // Status 0 is what calls a player back to a running match, so it must not be sent for one
        // that is gone.
        Assert.DoesNotContain(ann.Take<CSNtfPvpStatus>(), status => status.Status == 0);
        Assert.Equal((0, RESULT.SUCCESS), (Server.Get<Matches>().Ids.Count, ann.Try(Casual)));
    }

    // With this end, 30 days after the start lies outside any season, which the OFF_SEASON case
    // needs.
    private static void EndFirstSeasonEarly(Tables tables) => tables.Get<SeasonInfo>().Datas[0].EndDate = "2026-02-28";
}
