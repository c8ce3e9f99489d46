/*
 * Tests teams from invitation to match: who may join, start or change one, and how long an absent
 * member keeps the place. Ann leads and Bob follows in nearly all tests, and both act through
 * requests and read the notices sent to them. Join also serves as a question, because a member who
 * asks to join the own team gets its present state. Server.Pass lets seconds go by, and an absence
 * of 50 keeps a place while 70 loses it, unless a match is running.
 */
namespace Vexmoor.Server.Tests;

public class TeamTests : ServerTest
{
    private readonly ScriptedPlayer _ann;
    private readonly ScriptedPlayer _bob;

    /// <summary>
    /// Level 4 opens the modes used here. A player who joins at the default level is refused for
    /// MELEE.
    /// </summary>
    public TeamTests()
    {
        _ann = Server.Join("Ann", level: 4);
        _bob = Server.Join("Bob", level: 4);
    }

    [Fact]
    public void AnInvitationMakesATeamThatPlaysOnceAllAreReady()
    {
        uint id = _ann.Ask<CSRspInviteJoinTeam>(new CSReqInviteJoinTeam { Ids = { _bob.Id }, Mode = PVPMODE.VEXMOOR_RANK }).TeamId;
        Assert.Equal(id, _bob.Take<CSNtfInviteJoinTeam>().Single().TeamId);
        CSRspJoinTeam team = Join(_bob, id);
        Assert.Equal([(_ann.Id, 1u), (_bob.Id, 2u)], team.SlotPlayers.Select(member => (member.Id, member.Slot)));
        // Two players fill a ranked team, so a third is turned away.
        Assert.Equal(RESULT.TEAM_PLAYERS_FULL, Server.Join(level: 4).Try(new CSReqJoinTeam { TeamId = id }));

        var play = new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK };
        Assert.Equal(RESULT.TEAM_NOT_READY, _ann.Try(play));
        SetReady(_bob);
        // Bob is ready, so this refusal is about his not being the captain.
        Assert.Equal(RESULT.FAIL, _bob.Try(play));
        _ann.Do(play);
        Assert.Equal(RESULT.TEAM_MATCHING, _bob.Try(new CSReqTeamGame { Mode = PVPMODE.CUSTOM }));
        Assert.Equal(_ann.EnterMatch().PvpId, _bob.EnterMatch().PvpId);
        Assert.Equal(RESULT.TEAM_PVPING, Server.Join(level: 4).Try(new CSReqJoinTeam { TeamId = id }));

        // The place stays for a game that is started again, however long that takes, and the match says which team it is.
        _bob.LogOut();
        Server.Pass(70);
        _bob.LogIn();
        CSRspPvpLogin seat = _bob.EnterMatch(_ann.Match.PvpId);
        Assert.Equal([_ann.Id, _bob.Id], Join(_bob, seat.Players.Single(player => player.Id == _bob.Id).TeamId).Ids);
        Assert.Empty(_ann.Take<CSNtfPlayerLeaveTeam>());

        _ann.EndMatch(place: 1);
        Assert.Single(_bob.Take<CSNtfTeamPvpEnd>());
        // The end of a match takes back the members' readiness, so Bob has to confirm again.
        Assert.Equal(RESULT.TEAM_NOT_READY, _ann.Try(play));

        // After the match it stays no longer than after any other lost connection.
        _bob.LogOut();
        Server.Pass(70);
        Assert.Single(_ann.Take<CSNtfPlayerLeaveTeam>());
    }

    [Fact]
    public void OnlyTheCaptainRunsARoomAndAPersonFollowsThem()
    {
        uint id = OpenRoom();
        Assert.Equal(RESULT.FAIL, _bob.Try(new CSReqAddAiToTeam()));
        Assert.Equal(RESULT.FAIL, _bob.Try(new CSReqKickOffTeamPlayer { Id = "AI_1" }));
        Assert.Equal(RESULT.FAIL, _bob.Try(new CSReqTeamReady { Id = _ann.Id }));
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqKickOffTeamPlayer { Id = _ann.Id }));

        // Opening another room takes Ann out of this one. Bob becomes captain although AI_1 sits
        // before him, because only a person can lead.
        _ann.Do(new CSReqTeamGame { Mode = PVPMODE.CUSTOM });
        Assert.Equal(_bob.Id, _bob.Take<CSNtfPlayerLeaveTeam>().Single().Captain);
        _bob.Do(new CSReqAddAiToTeam());
        // The new AI gets a new name but takes slot 1, which Ann left free.
        Assert.Equal(("AI_2", 1u), _bob.Take<CSNtfPlayerJoinTeam>().Select(news => (news.Id, news.Slot)).Single());
        Assert.Equal(3u, Search(id).PlayerNum);
        _bob.Do(CSMsgID.REQ_LEAVE_TEAM);
        // An AI does not keep a room alive: once the last person has left, it has no captain.
        Assert.Equal("", Search(id).Captain);
    }

    [Theory]
    [InlineData("leaves")]
    [InlineData("is kicked")]
    [InlineData("drops")]
    [InlineData("logs in anew")]
    [InlineData("reconnects and never asks")]
    public void AMemberWhoGoesEndsTheSearchAndLeavesNoGhost(string how)
    {
        uint id = _ann.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.VEXMOOR }).TeamId;
        Join(_bob, id);
        SetReady(_bob);
        _ann.Do(new CSReqPvp());
        // An empty session id makes the login a new one, while the old id continues the session.
        // The id must be set before the login below.
        _bob.LoginRequest.SessionId = how == "logs in anew" ? "" : _bob.Login.SessionId;
        Action go = how switch
        {
            "leaves" => () => _bob.Do(CSMsgID.REQ_LEAVE_TEAM),
            "is kicked" => () => _ann.Do(new CSReqKickOffTeamPlayer { Id = _bob.Id }),
            "drops" => _bob.LogOut,
            _ => () => _bob.LogIn(),
        };
        go();
        // Leaving and kicking work at once. The others only lose the place when the wait is over,
        // and a reconnected player loses it too if no request for the team follows.
        Server.Pass(61);

        // The notice names the one whose request stopped the search. It is empty when a lost
        // connection did.
        string stoppedBy = how switch { "leaves" => _bob.Id, "is kicked" => _ann.Id, _ => "" };
        Assert.Equal(stoppedBy, _ann.Take<CSNtfPvpMatchCancel>().Single().Id);
        // The two kinds of notice are added up, so that exactly one of them may come, whichever
        // way he went.
        Assert.Equal(1, _ann.Take<CSNtfPlayerLeaveTeam>().Count + _ann.Take<CSNtfKickOffTeamPlayer>().Count);
        Assert.Equal([_ann.Id], Join(_ann, id).Ids);
        _ann.Do(new CSReqPvp());
    }

    [Fact]
    public void ACaptainWhoReconnectsFindsTheRoomAsItWas()
    {
        uint id = OpenRoom();
        _ann.LogOut();
        Server.Pass(50);
        _ann.LoginRequest.SessionId = _ann.Login.SessionId;
        _ann.LogIn();
        // Asking for the team after the reconnect is what keeps her place. That is why Bob hears
        // nothing in the 70 seconds that follow.
        Assert.Equal([_ann.Id, "AI_1", _bob.Id], Join(_ann, id).SlotPlayers.Select(member => member.Id));
        Server.Pass(70);
        Assert.Empty(_bob.Take<CSNtfPlayerLeaveTeam>());
    }

    [Fact]
    public void TheCaptainIsToldWhoMissedAnUpdate()
    {
        Server.Publish("2.0");
        // Only Ann reports the new build at her login. Bob logs in with the version he had, so the
        // match must not start and the answer names him.
        _ann.LoginRequest.ResourceVersion = Server.Get<GameContent>().Build;
        _ann.LogIn();
        _bob.LogIn();
        OpenRoom();
        SetReady(_bob);

        CSRspBody answer = _ann.Hall.Request(new CSReqPvp { Mode = PVPMODE.CUSTOM });
        Assert.Equal((RESULT.RESOURCEVERSION_NOT_MATCH, "Bob"), (answer.ErrCode, answer.ErrMsg));
    }

    [Fact]
    public void WhoLostTheAnswerToAJoinFindsTheNewTeamByAskingForTheOld()
    {
        uint old = _bob.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.CUSTOM }).TeamId;
        uint id = OpenRoom();
        // In the same session the old team is simply gone. After a reconnect the same question
        // leads to the team he is in now.
        Assert.Equal(RESULT.TEAM_DISMISSED, _bob.Try(new CSReqJoinTeam { TeamId = old }));

        _bob.LoginRequest.SessionId = _bob.Login.SessionId;
        _bob.LogIn();
        Assert.Equal(id, Join(_bob, old).TeamId);
    }

    [Fact]
    public void InvitationsReachOnlyThoseWhoCanAndWantToCome()
    {
        // The block is not shown to Ann: her invitation below is accepted and makes a team, but
        // Bob never gets it.
        _bob.Do(new CSReqAddBlacklist { Id = _ann.Id });
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqInviteJoinTeam { Ids = { "NPC1", "nobody", _ann.Id } }));
        Assert.Equal(RESULT.PVP_MODE_ILLEGAL, _ann.Try(new CSReqInviteJoinTeam { Ids = { _bob.Id }, Mode = PVPMODE.NEW_PLAYER }));
        // A refused invitation must not leave an empty team behind.
        Assert.Null(Server.Get<Teams>().Of(_ann.Id));

        uint id = _ann.Ask<CSRspInviteJoinTeam>(new CSReqInviteJoinTeam { Ids = { _bob.Id }, Mode = PVPMODE.MELEE }).TeamId;
        Assert.Empty(_bob.Take<CSNtfInviteJoinTeam>());
        Assert.Equal(RESULT.PVP_MODE_LEVEL_LIMIT, Server.Join().Try(new CSReqJoinTeam { TeamId = id }));
    }

    private static CSRspJoinTeam Join(ScriptedPlayer player, uint id) => player.Ask<CSRspJoinTeam>(new CSReqJoinTeam { TeamId = id });

    private static void SetReady(ScriptedPlayer player) => player.Do(new CSReqTeamReady { Id = player.Id, IsReady = true });

    private CSRspSearchTeam Search(uint id) => _ann.Ask<CSRspSearchTeam>(new CSReqSearchTeam { TeamId = id });

    /// <summary>
    /// The order of the calls fixes the slots that the tests rely on: Ann, then AI_1, then Bob.
    /// </summary>
    private uint OpenRoom()
    {
        uint id = _ann.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.CUSTOM }).TeamId;
        _ann.Do(new CSReqAddAiToTeam());
        Join(_bob, id);
        return id;
    }
}
