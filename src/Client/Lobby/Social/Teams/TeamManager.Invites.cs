namespace Vexmoor.Client;

// Invitations, sent and received. All times are real seconds since the game's start.
public sealed partial class TeamManager
{
    /// <summary>Seconds between two invitations to one player.</summary>
    public const float InviteInterval = 10;

    private readonly List<TeamInviteData> _inviteDatas = [];
    private readonly Dictionary<string, double> _inviteTimes = [];
    private readonly Dictionary<string, double> _rejectTimes = [];
    private double _lastInviteAllTime = double.NegativeInfinity;

    public event Action? InviteDataChangeDlg;

    /// <summary>The newest first, and at most one of each inviter.</summary>
    public IReadOnlyList<TeamInviteData> InviteDatas => _inviteDatas;

    public bool CanInviteAll => Time.Real - _lastInviteAllTime > InviteInterval;

    private static CommonInfo Limits => CfgDataMgr.Instance.CommonCfgInfo;

    public int GetInvitedCnt() => _inviteDatas.Count;

    /// <summary>Seconds until that player may be invited again.</summary>
    public float GetRemainInviteTime(string userId) =>
        _inviteTimes.TryGetValue(userId, out double time) ? (float)Math.Clamp(InviteInterval - (Time.Real - time), 0, InviteInterval) : 0;

    /// <summary>Whether to offer an Invite button for the player.</summary>
    public bool CanInvite(PlayerInfo player) =>
        player.CanInvite && player != Self.PlayerInfo && !TeamInfo.IsInTeam(player.UserId) && !IsMatching();

    /// <summary>What an Invite button does. In a mode without teams, and soon after the last invitation, it only says so.</summary>
    public void OnClickInvite(string id)
    {
        if (!CurrentModeTeamSupport)
        {
            UIPopupTips.Show(Localization.GetText("Team_24", ModeName(CurrentMode)));
        }
        else if (GetRemainInviteTime(id) > 0)
        {
            UIPopupTips.ShowLocalized("Team_21", negativeFeedbackAudio: true);
        }
        else
        {
            ReqInvite(id);
        }
    }

    /// <summary>False when nothing was sent. A player without a team gets one with the answer.</summary>
    public bool ReqInvite(string id)
    {
        if (TeamInfo.Mode == PVPMODE.CUSTOM && TeamInfo.MemberIds.Count >= MaxTeamMember)
        {
            UIPopupTips.ShowLocalized("Create_Room_Tips_9");
            return false;
        }

        if (GetRemainInviteTime(id) > 0 || !IsWithinReach())
        {
            return false;
        }

        SendInvites([id]);
        return true;
    }

    /// <summary>Invites those of the players who are in the hall and not in the team yet.</summary>
    public bool ReqInviteAllFriends(IEnumerable<string>? ids)
    {
        if (ids == null || !CanInviteAll || !FriendsDataMgr.Instance.HasFriends(FRIENDTYPE.FOLLOW))
        {
            return false;
        }

        string[] invited = [.. ids.Where(id => TeamInfoData.RecordOf(id) is { CanInvite: true } && !TeamInfo.IsInTeam(id))];
        if (invited.Length == 0 || !IsWithinReach())
        {
            return false;
        }

        _lastInviteAllTime = Time.Real;
        SendInvites(invited);
        return true;
    }

    public void ReqReject(string id) =>
        HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_REJECT_JOIN_TEAM) { Req = { RejectJoinTeam = new() { Id = id } } }, canRepeat: true);

    /// <summary>Dropped while its inviter is being kept quiet.</summary>
    public void AddInviteData(TeamInviteData inviteData)
    {
        if (_rejectTimes.TryGetValue(inviteData.InviteUserId, out double time) && Time.Real - time < Limits.NotReceiveInviteInterval)
        {
            return;
        }

        bool isAnnounced = _inviteDatas.Find(old => old.InviteUserId == inviteData.InviteUserId) is { InviteTime: null };
        _inviteDatas.RemoveAll(old => old.InviteUserId == inviteData.InviteUserId);
        _inviteDatas.Insert(0, inviteData);
        if (_inviteDatas.Count > Limits.InviteListMaxCount)
        {
            _inviteDatas.RemoveAt(_inviteDatas.Count - 1);
        }

        NotifyInviteDataChange();
        OpenInviteUI();
        if (inviteData.InviteTime == null && !isAnnounced && TeamInfoData.RecordOf(inviteData.InviteUserId) is { } inviter)
        {
            PlayerInfoManager.Instance.WithName(inviter, name => UIPopupTips.Show(Localization.GetText("Invite_Waits", name)));
        }
    }

    /// <summary>
    /// Shows what has not been shown yet. In a match, in the shop and on the pages before the town, which may lead into the tutorial,
    /// that waits for the town. Who has company in their team is not disturbed and finds it behind the team panel's badge.
    /// </summary>
    public void OpenInviteUI()
    {
        bool isAnyNew = _inviteDatas.Exists(static invite => invite.InviteTime == null);
        if (!isAnyNew || !HallState.IsInstanceActive || HallState.IsBeforeTown || HallShopState.IsInstanceActive)
        {
            return;
        }

        _inviteDatas.ForEach(static invite => invite.InviteTime ??= Time.Real);
        if (TeamInfo.MemberIds.Count < 2)
        {
            UIPopupTeamInvites.OpenUI();
        }
    }

    /// <param name="isRejected">Tells the inviter.</param>
    /// <param name="rejectedTog">Drops that inviter's invitations for a while.</param>
    /// <returns>How many were removed.</returns>
    public int DeleteInviteData(string userId, bool isRejected, bool rejectedTog)
    {
        if (rejectedTog)
        {
            _rejectTimes[userId] = Time.Real;
        }

        if (isRejected)
        {
            ReqReject(userId);
        }

        return DeleteInvites(invite => invite.InviteUserId == userId);
    }

    public void DelectInviteDataByTeamId(uint teamId) => DeleteInvites(invite => invite.TeamId == teamId);

    public void DelectInviteDataByUserId(string userid) => DeleteInvites(invite => invite.InviteUserId == userid);

    public void NotifyInviteDataChange() => Guarded.Call(InviteDataChangeDlg);

    private static bool WantsInvitesOf(string id) =>
        !FriendsDataMgr.Instance.IsPlayerInBlacklist(id) && GameSettings.Instance.AllowInviteOption switch
    {
        AllowInviteOptionType.None => false,
        AllowInviteOptionType.Friends => FriendsDataMgr.Instance.CheckFriendStatuByIdByType(id, FRIENDTYPE.FOLLOW_EACH_OTHER),
        _ => true,
    };

    private void SendInvites(string[] ids)
    {
        Array.ForEach(ids, id => _inviteTimes[id] = Time.Real);
        HallRequest.Send(
            new CSTcpMsg(CSMsgID.REQ_INVITE_JOIN_TEAM) { Req = { InviteJoinTeam = new() { Ids = { ids }, Mode = CurrentMode } } },
            options: HallRequestOptions.TimeOutTip | HallRequestOptions.CanRepeat);
    }

    private int DeleteInvites(Predicate<TeamInviteData> which)
    {
        int count = _inviteDatas.RemoveAll(which);
        if (count > 0)
        {
            NotifyInviteDataChange();
        }

        return count;
    }

    private void ExpireOneInvite()
    {
        if (_inviteDatas.Find(static invite => !invite.IsValid(Limits.AutoRemoveInviteInterval)) is { } old)
        {
            DelectInviteDataByUserId(old.InviteUserId);
        }
    }

    private void ClearInvites()
    {
        _inviteDatas.Clear();
        _inviteTimes.Clear();
        _rejectTimes.Clear();
        _lastInviteAllTime = double.NegativeInfinity;
    }

    [CsTcpMsgCallback(CSMsgID.RSP_INVITE_JOIN_TEAM)]
    private void RspInvite(CSTcpMsg msg)
    {
        if (msg.Rsp.ErrCode == RESULT.FAIL)
        {
            UIPopupTips.ShowLocalized("Invite_NobodyThere");
        }
        else if (Succeeded(msg.Rsp) && msg.Rsp.InviteJoinTeam is { } team)
        {
            TellInHall(Localization.GetText("Team_20"));
            if (!TeamInfo.IsValid)
            {
                CreateTeam(team.TeamId, team.Mode);
            }
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_INVITE_JOIN_TEAM)]
    private void NtfInvite(CSTcpMsg msg)
    {
        if (msg.Ntf.InviteJoinTeam is { } news && WantsInvitesOf(news.Id) && TeamInfoData.RecordOf(news.Id) != null)
        {
            AddInviteData(new TeamInviteData(news.Id, news.TeamId, news.Mode));
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_REJECT_JOIN_TEAM)]
    private void NtfReject(CSTcpMsg msg)
    {
        if (TeamInfoData.RecordOf(msg.Ntf.RejectJoinTeam?.Id ?? "") is { } player)
        {
            PlayerInfoManager.Instance.WithName(player, name => UIPopupTips.Show(Localization.GetText("Invite_Tips_3", name)));
        }
    }
}
