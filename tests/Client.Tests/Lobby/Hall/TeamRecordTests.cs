/*
 * Hands notices to the hall's network as if the server had sent them, and reads the result from
 * the team and match managers, with no server running. The constructor logs in as Me, which has to
 * come first because the managers tell the player's own entries from others by that id.
 */
namespace Vexmoor.Client.Tests;

/// <summary>The team and the result of a match, as the server's notices change them.</summary>
public sealed class TeamRecordTests : ClientTest
{
    private const string Me = "V1", Ann = "V2", Doll = "AI_1";

    public TeamRecordTests() => Logins.LogIn(Me);

    private static TeamInfoData Team => TeamManager.Instance.TeamInfo;

    [Fact]
    public void TheTeamFollowsItsOwnNoticesAndNoOthers()
    {
        JoinAnn();
        // Only this notice concerns the team: the next names team 6, and the one after it a player
        // who is no member.
        Hear(new CSNtfPlayerJoinTeam { TeamId = 7, Id = Doll, IsAI = true, Slot = 2 });
        Hear(new CSNtfPlayerJoinTeam { TeamId = 6, Id = "V9", Slot = 4 });
        Hear(new CSNtfTeamReady { Id = "V9", IsReady = true });
        Assert.Equal([Ann, Me, Doll], Team.MemberIds);
        Assert.Equal((false, 2, 3u), (Team.IsAllReady, Team.ReadyNumber, Team.GetPlayerSlot(Doll)));

        // Two of three were ready before. With Ann gone and Me as captain, everybody is, though no
        // notice of readiness has come.
        Hear(new CSNtfPlayerLeaveTeam { TeamId = 7, Id = Ann, Captain = Me });
        Assert.Equal([Me, Doll], Team.MemberIds);
        Assert.True(Team.GetSelfIsCaptain() && Team.IsAllReady);
    }

    [Fact]
    public void APlayerWhoIsPutOutOfARoomHasTheModeOfBefore()
    {
        // Joining Ann's room replaces this mode with CUSTOM, and being put out must bring it back.
        TeamManager.Instance.CurrentMode = PVPMODE.VEXMOOR;
        JoinAnn();
        Assert.Equal(PVPMODE.CUSTOM, TeamManager.Instance.CurrentMode);

        Hear(new CSNtfKickOffTeamPlayer { TeamId = 7, KickId = Me });

        Assert.Equal((false, 0u, PVPMODE.VEXMOOR), (Team.IsValid, Team.LastTeamId, TeamManager.Instance.CurrentMode));
    }

    [Fact]
    public void AResultIsBookedOnceAndAFinishedMatchHasEverybodyPlaced()
    {
        var status = new CSNtfPvpStatus
        {
            PvpId = 5, Status = 1, Level = 6, DailyFirstWin = true,
            Award = { new Award { Id = 1000, Count = 30 }, new Award { Id = 1000, Count = 50, Para = { 1 } } },
            CampResult = new()
            {
                Camp = { Camp(0, Doll, WINTYPE.WINTYPE_WIN, isOut: false), Camp(1, Me, WINTYPE.WINTYPE_FAIL, isOut: true) },
            },
        };
        // The same result is heard twice, yet the bag must hold 30 + 50 = 80 and not 160. The 50,
        // marked by its Para, is the daily first win and is kept apart from the 30 of the match.
        Hear(status);
        Hear(status);

        PvpStatusManager results = PvpStatusManager.Instance;
        Assert.True(results.GetListCampDatas(out List<CSDTCampData>? camps));
        PvpCombatSettlement record = results.CreatPvpCombatSettlement(camps, SelfPlayerInfo.Instance.PlayerInfo, normalPvpShow: true);
        Assert.Equal((80, 30, 50), (BagDataMgr.Instance.GetGoodsCount(1000), results.GetEvalAwardCount(Me), record.DailyFirstWinAward));
        Assert.Equal((1u, 6u), (record.SelfCampData!.Rank, SelfPlayerInfo.Instance.PlayerInfo.Level));
        Assert.Equal([0u], record.ListIsRobot);
    }

    private static CSDTCampData Camp(uint rank, string id, WINTYPE outcome, bool isOut) =>
        new() { Rank = rank, WinType = outcome, PlayerStat = { new CSDTPvpPlayerStat { Id = id, IsRobot = id == Doll, IsDeath = isOut } } };

    /// <summary>
    /// Only Ann is listed among the slots; the player's own slot comes from SelfSlot.
    /// </summary>
    private static void JoinAnn() => TeamManager.Instance.JoinTeam(new CSRspJoinTeam
    {
        TeamId = 7, Captain = Ann, Mode = PVPMODE.CUSTOM, SelfSlot = 2, Ids = { Ann, Me },
        SlotPlayers = { new CSDTTeamSlotPlayer { Id = Ann, Slot = 1 } },
    });

    private static void Hear(Google.Protobuf.IMessage notice) => HallConnector.Instance.Network.Deliver(Server.Notices.Of(notice));
}
