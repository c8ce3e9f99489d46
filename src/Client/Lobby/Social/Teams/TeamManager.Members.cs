/*
 * Applies the server's messages about the team to the one TeamInfo record. After a join, another
 * member's departure or a ready change, NotifyTeamStatusChange runs last, when the record is
 * complete. Leaving and being kicked share Remove, which clears the whole team if the one who goes
 * is the player. TellWhoIsLost changes no membership and only explains, in chat or by a tip, why a
 * search ended.
 */
namespace Vexmoor.Client;

// What the server says about the team. A late word about another team changes nothing.
public sealed partial class TeamManager
{
    /// <summary>Nobody has stopped the search: the connection of a member broke, who may be back by now.</summary>
    public void TellWhoIsLost()
    {
        string[] others = [.. TeamInfo.MemberIds.Where(id => id != Self.UserId && !TeamInfoData.GetManmberIsAi(id))];
        PlayerInfoManager.Instance.WithStatuses(others, () =>
        {
            // An empty result means that nobody is away now, so a general tip is shown. If only
            // one of three others is away, chat gets one line, for that member.
            if (Array.FindAll(others, TeamInfo.IsAway) is not [_, ..] lost)
            {
                UIPopupTips.ShowLocalized("Match_Ended", negativeFeedbackAudio: true);
                return;
            }

            Array.ForEach(lost, id => ChatMgr.Instance.AddTeamTipsMsgData(id, ETeamTipsMsgType.Lost));
        });
    }

    /// <summary>
    /// An id of 0 in the message fits whatever team the player is in. In team 7, messages for 0 and
    /// 7 pass and one for 8 is dropped.
    /// </summary>
    private bool IsOwnTeam(uint teamId) => TeamInfo.IsValid && (teamId == 0 || teamId == TeamInfo.TeamId);

    [CsTcpMsgCallback(CSMsgID.NTF_PLAYER_JOIN_TEAM)]
    private void NtfJoinTeam(CSTcpMsg msg)
    {
        if (msg.Ntf.PlayerJoinTeam is not { } news || !IsOwnTeam(news.TeamId))
        {
            return;
        }

        TeamInfo.AddMember(news.Id);
        TeamInfo.AddSlot(news.Id, news.Slot);
        if (!news.IsAI)
        {
            TeamInfoData.RecordOf(news.Id)?.Status = PLAYERSTATUS.PLAYERSTATUS_TEAM;
            TeamInfo.Status = eTeamStatus.Teaming;
            ChatMgr.Instance.AddTeamTipsMsgData(news.Id, ETeamTipsMsgType.Join);
            DelectInviteDataByUserId(news.Id);
        }

        NotifyTeamStatusChange();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PLAYER_LEAVE_TEAM)]
    private void NtfLeaveTeam(CSTcpMsg msg)
    {
        if (msg.Ntf.PlayerLeaveTeam is not { } news || !IsOwnTeam(news.TeamId))
        {
            return;
        }

        ChatMgr.Instance.AddTeamTipsMsgData(news.Id, ETeamTipsMsgType.Leave);
        Remove(news.Id, news.Captain);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_KICKOFF_TEAM_PLAYER)]
    private void NtfKickOffPlayer(CSTcpMsg msg)
    {
        if (msg.Ntf.KickOffTeamPlayer is not { } news || !IsOwnTeam(news.TeamId))
        {
            return;
        }

        ChatMgr.Instance.AddTeamTipsMsgData(news.KickId, ETeamTipsMsgType.Kick);
        Remove(news.KickId, newCaptainId: "");
    }

    [CsTcpMsgCallback(CSMsgID.NTF_SET_TEAM_MODE)]
    private void NtfSwitchMode(CSTcpMsg msg)
    {
        if (msg.Ntf.SetTeamMode is not { } news || !TeamInfo.IsValid)
        {
            return;
        }

        // TeamInfo.Mode is set first, then CurrentMode, whose setter also saves the choice to the
        // profile and marks the mode as seen.
        CurrentMode = TeamInfo.Mode = news.Mode;
        foreach (CSDTTeamSlotPlayer player in news.SlotPlayers)
        {
            TeamInfo.AddSlot(player.Id, player.Slot);
        }

        IsEnterRoom();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_TEAM_READY)]
    private void NtfTeamReady(CSTcpMsg msg)
    {
        if (msg.Ntf.TeamReady is { } news && TeamInfo.IsInTeam(news.Id))
        {
            // The captain stays in the ready list even when the message says not ready.
            TeamInfo.SetReady(news.Id, news.IsReady || TeamInfo.IsCaptain(news.Id));

            if (news.Id == Self.UserId)
            {
                _readyTime = Time.Real;
            }
            else
            {
                // The word also comes when a member's line breaks, and when they are back.
                PlayerInfoManager.Instance.ReqPlayerStatusInfo(news.Id);
            }

            NotifyTeamStatusChange();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_TEAM_PVP_END)]
    private void NtfTeamStatus(CSTcpMsg msg) => TeamInfo.Status = eTeamStatus.Teaming;

    private static void CheckHidePlayerMenu(string userId)
    {
        if (UIPopupPlayerMenu.HasInstance && (userId == Self.UserId || userId == UIPopupPlayerMenu.Instance.UserId))
        {
            UIPopupPlayerMenu.Hide();
        }
    }

    private void Remove(string userId, string newCaptainId)
    {
        CheckHidePlayerMenu(userId);
        TeamInfo.RemoveMember(userId, newCaptainId);
        TeamInfoData.RecordOf(userId)?.CheckUpdateStatus(true);
        if (userId == Self.UserId)
        {
            // A reconnection must not lead back into a team that has put the player out.
            ClearTeam();
            Remember(0);
            return;
        }

        // SetReady ignores an empty id, so this does nothing when the captain stays.
        TeamInfo.SetReady(newCaptainId, true);
        // RemoveMember leaves the departed member's ready mark in place. Without this line
        // ReadyNumber, which adds ReadyIds.Count, would still count them.
        TeamInfo.SetReady(userId, false);
        NotifyTeamStatusChange();
    }
}
