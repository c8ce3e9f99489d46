/*
 * Runs the search for a match as an exchange with the hall server, whose notification, not the
 * answer to the request, starts the search. ReqPvpMatch asks, OnNtfStartMatching begins the search
 * in Self.MatchingInfo, and OnPvpNtf either stops it with a message or starts the coroutine that
 * plays the animation and joins the battle. When a request gets no answer, _isTakenBack links the
 * handlers: a late start is ignored, and its cancellation passes without a tip. OnEnterState
 * registers the handlers; OnLeaveState stops the search and the coroutine before it removes them.
 */
using System.Collections;

namespace Vexmoor.Client;

// Asking for a match, stopping the search, and handing a match that was found to the battle line.
public sealed partial class HallState
{
    private const float MatchLockSeconds = 8;

    /// <summary>
    /// Runs from the moment a match is found until it is joined. Meanwhile a lost connection does
    /// not interrupt the search, but leaving the hall stops the coroutine.
    /// </summary>
    private Routine? _matchFound;

    /// <summary>The player was told that a search has no answer. If it begins all the same, its end is on the way.</summary>
    private bool _isTakenBack;

    public bool IsReqCancelMatching => HallConnector.Instance.Network.IsWaittingMsg(CSMsgID.RSP_PVP_MATCH_CANCEL);

    /// <summary>The search begins when the server says so.</summary>
    public void ReqPvpMatch(PVPMODE mode)
    {
        if (!TeamManager.Instance.IsWithinReach())
        {
            return;
        }

        var request = new CSReqPvp { Mode = mode, ApkVersion = AppUtil.GetAppVersion(), ResourceVersion = ResManager.TellBuild() };
        HallRequest.Send(new(CSMsgID.REQ_PVP) { Req = { Pvp = request } },
            then: OnPvpMatchRsp, options: HallRequestOptions.Lock, lockSeconds: MatchLockSeconds);
    }

    /// <summary>The player stops the search. In its first moment that may be the second press of a double click.</summary>
    public void StopSearch()
    {
        if (!Self.MatchingInfo.HasJustChanged)
        {
            ReqCancelMatching();
        }
    }

    public void ReqCancelMatching() => CancelMatching(HallRequestOptions.TimeOutTip);

    private static void CancelMatching(HallRequestOptions options) =>
        HallRequest.Send(new CSTcpMsg(CSMsgID.REQ_PVP_MATCH_CANCEL), options: options);

    private void OnPvpMatchRsp(CSTcpMsg? answer)
    {
        switch (answer?.Rsp.ErrCode)
        {
            case RESULT.SUCCESS:
                break;
            // No answer does not prove that the server missed the request, so the search is
            // withdrawn as well as reported.
            case null:
                UIPopupTips.ShowLocalized("Common_TimeOut");
                TakeBack();
                break;
            // A non-empty ErrMsg is put into the text as the member who needs the update, so this
            // player is not offered one. The case must stand before the next, which matches the
            // same codes.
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

    // With its line, the server has forgotten the search too.
    private void TakeBack()
    {
        if (HallConnector.Instance.Network.State == NetworkState.Active)
        {
            // Set before the cancel goes out, so that a start arriving meanwhile is already
            // ignored. The cancel itself asks for no time-out tip, as the player has just seen
            // one.
            _isTakenBack = true;
            CancelMatching(HallRequestOptions.None);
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
        // Every change of the connection drops the flag. If it stayed set after the search was
        // forgotten, it would swallow the start of the next one.
        _isTakenBack = false;
        if (old == ConnectionState.Online && Self.MatchingInfo.IsMatching && _matchFound is not { IsRunning: true })
        {
            Self.MatchingInfo.StopMatching();
            UIPopupTips.ShowLocalized("Match_Interrupted");
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_MATCH)]
    private void OnNtfStartMatching(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpMatch is { } search && !_isTakenBack)
        {
            Self.MatchingInfo.StartMatching((int)search.ExceptSecs, search.Captain);
        }
    }

    [CsTcpMsgCallback(CSMsgID.RSP_PVP_MATCH_CANCEL)]
    private void RspCancelMatching(CSTcpMsg msg)
    {
        // A refused cancel ends the search here. After a success nothing is done yet:
        // NTF_PVP_MATCH_CANCEL ends the search, and it still needs the flag to know whether to
        // show a tip.
        if (msg.Rsp.ErrCode != RESULT.SUCCESS)
        {
            _isTakenBack = false;
            Self.MatchingInfo.StopMatching();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_MATCH_CANCEL)]
    private void OnNtfMatchingCancel(CSTcpMsg msg)
    {
        // A notification without its payload counts as an empty id. In a team, another player's id
        // becomes a line in the team chat, while an empty one leads to TellWhoIsLost. Outside a
        // team both just stop the search.
        string id = msg.Ntf.PvpMatchCancel?.Id ?? "";
        if (id == Self.UserId && _isTakenBack)
        {
            _isTakenBack = false;
        }
        else if (id == Self.UserId)
        {
            UIPopupTips.ShowLocalized("Match_2");
        }
        else if (id != "" && TeamManager.Instance.IsInTeam())
        {
            ChatMgr.Instance.AddTeamTipsMsgData(id, ETeamTipsMsgType.Cancel);
        }
        else if (TeamManager.Instance.IsInTeam())
        {
            TeamManager.Instance.TellWhoIsLost();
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
        // Members without a record are passed over.
        team.MemberIds.ForEach(id => TeamInfoData.RecordOf(id)?.Status = PLAYERSTATUS.PLAYERSTATUS_PVP);
        Scheduler.Instance.StartCoroutine(MatchingSuccessCoroutine(match), ref _matchFound);
    }
}
