using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

/// <summary>
/// What the server says about the player's match. It leads back into one that still runs, books what a finished one brought,
/// and keeps its result until the hall has shown it.
/// </summary>
public sealed partial class PvpStatusManager : AccountManager<PvpStatusManager>
{
    private const float ResultMusicShare = 0.8f;

    private BattleResultData? _battleResult;
    private ulong _bookedPvpId;
    private bool _hasLostMatch;

    public event Action? OnClearBufferState;

    /// <summary>A record of the history or the other players' awards have come, or failed to.</summary>
    public event Action? OnPvpDataDlg;

    /// <summary>The last word of a finished match; none once its result has been shown.</summary>
    public CSNtfPvpStatus? PvpStatuDatas { get; private set; }

    public CSNtfPvpEnd? PvpEndDatas { get; private set; }

    public CSRspGetEvalAward? EvalAward { get; private set; }

    public PvpCombatSettlement PvpCombatSettlement { get; set; } = new();

    public bool IsPvpCombatSettlement => PvpStatuDatas != null;

    protected override TcpNetwork[] OtherLines => [BattleConnector.Instance.Network];

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    private ModeData? FinishedMode => PvpStatuDatas is { } status ? CfgDataMgr.Instance.GetModeDataCfgInfo(status.Mode) : null;

    /// <summary>After each login the server names the match that still runs, if any. One that it has lost would hold up the next.</summary>
    public override void OnLogin(CSRspLogin login) => MatchEntry.Forget();

    public override void Clear()
    {
        _bookedPvpId = 0;
        _hasLostMatch = false;
        ClearPvpStatusData();
        ClearHistoryPvp();
    }

    public void ClearPvpStatusData()
    {
        PvpStatuDatas = null;
        PvpEndDatas = null;
        EvalAward = null;
        _battleResult = null;
        PvpCombatSettlement = new PvpCombatSettlement();
    }

    public void ClearBufferState() => OnClearBufferState?.Invoke();

    /// <summary>Whether the finished match changed the rating.</summary>
    public bool ShowSettlement() => FinishedMode?.ChangeMmr == true;

    /// <summary>Whether the finished match brought experience.</summary>
    public bool ShowLevelUp() => FinishedMode?.ChangeExp == true;

    /// <summary>Takes the standings of a match that is being left, unless they are empty.</summary>
    public void SetBattleContext(BattleResultData? result)
    {
        if (result is { TeamResult.Count: > 0 })
        {
            _battleResult = result;
        }
    }

    /// <summary>The server's verdict if there is one, else the client's own standings, else those of the status.</summary>
    public bool GetListCampDatas([NotNullWhen(true)] out List<CSDTCampData>? listCampData)
    {
        CSNtfPvpEnd? end = PvpStatuDatas == null || PvpEndDatas?.PvpId == PvpStatuDatas.PvpId ? PvpEndDatas : null;
        IList<CSDTCampData>?[] sources = [end?.CampResult.Camp, _battleResult?.TeamResult, PvpStatuDatas?.CampResult?.Camp];
        listCampData = Array.Find(sources, camps => camps is { Count: > 0 })?.ToList();
        return listCampData != null;
    }

    /// <summary>Fills <see cref="PvpCombatSettlement"/>. The player's own line gets the present rating.</summary>
    public PvpCombatSettlement CreatPvpCombatSettlement(List<CSDTCampData> listCampData, PlayerInfo playerInfo, bool normalPvpShow)
    {
        PvpCombatSettlement record = PvpCombatSettlement;
        record.Fill(listCampData, playerInfo.UserId);
        record.SelfCampData?.PlayerStat.MMR = Self.PlayerInfo.MMR;
        record.PvpId = PvpStatuDatas?.PvpId ?? PvpEndDatas?.PvpId ?? 0;
        record.MeleeRule = PvpStatuDatas?.MeleeRule ?? 0;
        record.NormalPvpShow = normalPvpShow;
        return record;
    }

    /// <summary>The server has no way back into a match for a game that would compute another one.</summary>
    public IEnumerator TellOfLostMatch()
    {
        if (_hasLostMatch)
        {
            _hasLostMatch = false;
            UIPopupDialog.Open1(Localization.GetText("Common_Prompt"), Localization.GetText("PvpLogin_21"), Localization.GetText("Common_Ok"));
            yield return Wait.Until(() => !UIPopupDialog.IsVisable);
        }
    }

    /// <summary>The screens after a match, one after another. However it ends, the music and the hall come back.</summary>
    public IEnumerator ShowPvpSettlementTips()
    {
        CSNtfPvpStatus? shown = PvpStatuDatas;
        if (Self.MatchingInfo.IsMatching && !HallState.Instance.IsReqCancelMatching)
        {
            HallState.Instance.ReqCancelMatching();
        }

        if (TeamManager.Instance.IsInTeam())
        {
            TeamManager.Instance.ReqTeamReady(false);
        }

        float volume = AudioManager.Instance.BgmVolume;
        AudioManager.Instance.BgmVolume = ResultMusicShare * volume;
        ShowHall(false);
        try
        {
            yield return ShowResultWindows();
        }
        finally
        {
            AudioManager.Instance?.BgmVolume = volume;
            ShowHall(true);
        }

        // Without camps no window has done this.
        if (PvpStatuDatas == shown)
        {
            ClearPvpStatusData();
        }
    }

    public void ReqSettleMentAwards(ulong pvpId, IEnumerable<uint> robotRankList) =>
        HallRequest.Send(
            new CSTcpMsg(CSMsgID.REQ_GET_EVAL_AWARD)
            {
                Req = { GetEvalAward = new() { PvpId = pvpId, RobotRankList = { robotRankList } } },
            },
            then: answer =>
            {
                if (answer?.Rsp is { ErrCode: RESULT.SUCCESS, GetEvalAward: { } awards })
                {
                    EvalAward = awards;
                }

                Guarded.Call(OnPvpDataDlg);
            });

    public int GetAwardByRabot(uint rank) => FirstCount(EvalAward?.RobotAwards.GetValueOrDefault(rank));

    /// <summary>Without what the first win of the day brought.</summary>
    public int GetEvalAwardCount(string playerId) => playerId == Self.UserId
        ? PvpStatuDatas?.Award.Where(award => award.Para.Count == 0).Sum(award => (int)award.Count) ?? 0
        : FirstCount(EvalAward?.PlayerAwards.GetValueOrDefault(playerId));

    private static int FirstCount(CSDTEvalAward? awards) => awards?.Awards is [var first, ..] ? (int)first.Count : 0;

    private static void ShowHall(bool shown)
    {
        CityMain.BackModel?.SceneObject.SetActive(shown);
        if (UIHallMain.HasInstance)
        {
            UIHallMain.IsVisable = shown;
        }
    }

    private IEnumerator ShowResultWindows()
    {
        if (ShowSettlement())
        {
            UIHallSettlement.OpenUI();
            yield return PopupManager.WaitFor<UIHallSettlement>();
        }

        if (ShowLevelUp())
        {
            UIHallLevelUp.OpenUI();
            yield return PopupManager.WaitFor<UIHallLevelUp>();
        }

        if (GetListCampDatas(out List<CSDTCampData>? camps))
        {
            UIHallCombatSettlement.OpneUI(CreatPvpCombatSettlement(camps, Self.PlayerInfo, normalPvpShow: true));
            yield return PopupManager.WaitFor<UIHallCombatSettlement>();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_STATUS)]
    private void OnNtfPvpSatats(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpStatus is not { } status)
        {
            return;
        }

        if (status is { Status: 0, PvpTCPSvrAddr: "" })
        {
            _hasLostMatch = true;
            PopupManager.Instance.OpenPopup();
        }
        else if (status.Status == 0)
        {
            MatchEntry.Rejoin(status.PvpId, status.PvpTCPSvrAddr);
        }
        else if (status.PvpId == 0 || status.PvpId != _bookedPvpId)
        {
            // Both lines are listened to, and awards must not count twice.
            _bookedPvpId = status.PvpId;
            MatchEntry.Forget();
            Book(status);
            PopupManager.Instance.OpenPopup();
        }
    }

    /// <summary>Takes over what a finished match brought, and keeps its result for the hall.</summary>
    public void Book(CSNtfPvpStatus status)
    {
        PvpStatuDatas = status;
        EvalAward = null;
        PvpCombatSettlement.Mode = status.Mode;
        PvpCombatSettlement.DailyFirstWin = status.DailyFirstWin;
        PvpCombatSettlement.DailyFirstWinAward = status.Award.Where(award => award.Para.Count > 0).Sum(award => (int)award.Count);
        PlayerInfo player = Self.PlayerInfo;
        player.IsDailyFirstWin |= status.DailyFirstWin;
        AwardConsumeHandler.AddAward(status.Award);
        AwardConsumeHandler.AddAward(status.LevelUpAward);
        if (status.Stat != null)
        {
            player.FillStat(status.Stat);
            Self.DailyBattleCnt = status.Stat.CompetitionCntDaily;
        }

        Self.playerProperty.SetProperty(PropertyType.PROPERTY_WEEKCANDYCOUNT, status.EvalWeekMoney);
        Self.playerProperty.SetProperty(PropertyType.PROPERTY_MAXWEEKCANDYCOUNT, status.EvalWeekMoneyLimit);
        player.Level = status.Level;
        player.CurExp = status.CurrencyExp;
        Self.playerProperty.SetProperty(PropertyType.PROPERTY_LEVEL, player.Level);
        Self.playerProperty.SetProperty(PropertyType.PROPERTY_WEEKEXPCOUNT, status.WeekExp);
        BattlePassportMgr.Instance.TakeMatchResult(status);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_END)]
    private void OnNtfPvpEnd(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpEnd is { CampResult: not null } end)
        {
            PvpEndDatas = end;
            PvpCombatSettlement.Mode = end.Mode;
            _battleResult = null;
        }
    }
}
