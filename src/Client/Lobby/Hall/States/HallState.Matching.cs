using System.Collections;

namespace Vexmoor.Client;

// Asking for a match, stopping the search, and handing a match that was found to the battle line.
public sealed partial class HallState
{
    private const float MatchLockSeconds = 8;

    private Routine? _matchFound;

    public bool IsReqCancelMatching => HallConnector.Instance.Network.IsWaittingMsg(CSMsgID.RSP_PVP_MATCH_CANCEL);

    /// <summary>The search begins when the server says so.</summary>
    public void ReqPvpMatch(PVPMODE mode)
    {
        var request = new CSReqPvp { Mode = mode, ApkVersion = AppUtil.GetAppVersion(), ResourceVersion = ResManager.TellBuild() };
        HallRequest.Send(new(CSMsgID.REQ_PVP) { Req = { Pvp = request } },
            then: OnPvpMatchRsp, options: HallRequestOptions.Lock, lockSeconds: MatchLockSeconds);
    }

    public void ReqCancelMatching() => HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_PVP_MATCH_CANCEL));

    private static void OnPvpMatchRsp(CSTcpMsg? answer)
    {
        switch (answer?.Rsp.ErrCode)
        {
            case RESULT.SUCCESS:
                break;
            case null:
                UIPopupTips.ShowLocalized("Common_TimeOut");
                break;
            case RESULT.RESOURCEVERSION_NOT_MATCH or RESULT.APKVERSION_NOT_MATCH when answer.Rsp.ErrMsg is { Length: > 0 } member:
                UIPopupTips.Show(Localization.GetText("MatchFail_MemberNeedsUpdate", member));
                break;
            case RESULT.RESOURCEVERSION_NOT_MATCH or RESULT.APKVERSION_NOT_MATCH:
                UpdateOffer.Show("MatchFail_NeedUpdate");
                break;
            case RESULT.OFF_SEASON:
                UIPopupTips.ShowLocalized("Mode_Tips_5");
                break;
            case RESULT.TEAM_PVPING:
                UIPopupTips.ShowLocalized("Match_3");
                break;
            case { } refusal:
                UIPopupTips.Show(GameUtil.GetErrorCodeMsg((uint)refusal));
                break;
        }
    }

    private static IEnumerator MatchingSuccessCoroutine(CSNtfPvp match)
    {
        if (UIHallMain.HasInstance)
        {
            UIHallMain.Instance.PauseMatchiTime();
        }

        yield return UIHallMatching.PlayMatchingAnim();
        MatchEntry.Join(match.PvpId, match.PvpTCPSvrAddr);
    }

    // The server forgets a search with its line.
    private void OnConnectionChanged(ConnectionState old, ConnectionState state)
    {
        if (old == ConnectionState.Online && Self.MatchingInfo.IsMatching && _matchFound is not { IsRunning: true })
        {
            Self.MatchingInfo.StopMatching();
            UIPopupTips.ShowLocalized("Match_Interrupted");
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_MATCH)]
    private void OnNtfStartMatching(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpMatch is { } search)
        {
            Self.MatchingInfo.StartMatching((int)search.ExceptSecs, search.Captain);
        }
    }

    [CsTcpMsgCallback(CSMsgID.RSP_PVP_MATCH_CANCEL)]
    private void RspCancelMatching(CSTcpMsg msg)
    {
        if (msg.Rsp.ErrCode != RESULT.SUCCESS)
        {
            Self.MatchingInfo.StopMatching();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_MATCH_CANCEL)]
    private void OnNtfMatchingCancel(CSTcpMsg msg)
    {
        string id = msg.Ntf.PvpMatchCancel?.Id ?? "";
        if (id == Self.UserId)
        {
            UIPopupTips.ShowLocalized("Match_2");
        }
        else if (TeamManager.Instance.IsInTeam() && TeamInfoData.RecordOf(id) is { } member)
        {
            ChatMgr.Instance.AddTeamTipsMsgData(id, ETeamTipsMsgType.Cancel);
            UIPopupTips.Show(Localization.GetText("Match_1", member.UserName is "" ? id : member.UserName), negativeFeedbackAudio: true);
        }

        Self.MatchingInfo.StopMatching();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP)]
    private void OnPvpNtf(CSTcpMsg msg)
    {
        if (msg.Ntf.Pvp is not { } match)
        {
            return;
        }

        if (match.Result != RESULT.SUCCESS)
        {
            Log.Info("匹配失败");
            Self.MatchingInfo.StopMatching();
            if (match.Result == RESULT.RESOURCEVERSION_NOT_MATCH)
            {
                UpdateOffer.Show("MatchFail_NewVersion");
            }
            else
            {
                UIPopupTips.Show(GameUtil.GetErrorCodeMsg((uint)match.Result));
            }

            return;
        }

        TeamInfoData team = TeamManager.Instance.TeamInfo;
        team.ReadyIds.Clear();
        team.MemberIds.ForEach(id => TeamInfoData.RecordOf(id)?.Status = PLAYERSTATUS.PLAYERSTATUS_PVP);
        Scheduler.Instance.StartCoroutine(MatchingSuccessCoroutine(match), ref _matchFound);
    }
}
