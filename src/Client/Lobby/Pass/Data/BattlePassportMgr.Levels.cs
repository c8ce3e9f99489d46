namespace Vexmoor.Client;

// Stars, levels and the awards of the levels.
public sealed partial class BattlePassportMgr
{
    private List<BattlePassportLvData> _allDatas = [];
    private PassLadder? _ladder;
    private uint _curLv;

    public event Action? BPLvChgDlg;

    public event Action? BPStarChgDlg;

    /// <summary>A level's award was claimed; true when it was the golden one alone.</summary>
    public event Action<uint, bool>? LvDataChgDlg;

    public uint CurLv
    {
        get => _curLv;
        set
        {
            if (_curLv != value)
            {
                _curLv = value;
                Guarded.Call(BPLvChgDlg);
            }
        }
    }

    /// <summary>Towards the next level.</summary>
    public uint CurStarCnt { get; private set; }

    /// <summary>The stars of this week's matches.</summary>
    public int WeekStar { get; private set; }

    /// <summary>The most that <see cref="WeekStar"/> can reach.</summary>
    public int WeekSraeLimir =>
        (int)(Config.CommonCfgInfo.BattleStarWeekBaseLimit + Config.CommonCfgInfo.BattleStarWeekReviseLimit * (Math.Max(1, CurWeek) - 1));

    public PassLadder Ladder => _ladder ??= new PassLadder([.. Config.GetAllBattlePassportLvData().Select(row => row.BattleStar)]);

    public uint MaxLv => Ladder.TopLevel;

    public bool IsMaxBPLv => _allDatas is [.., var last] && CurLv >= last.Lv;

    public PassportLevelData? CurLvData => GetBPLvData(CurLv);

    /// <summary>Lowest level first.</summary>
    public List<BattlePassportLvData> AllBPLvAwardDatas => _allDatas;

    public PassportLevelData? GetBPLvData(uint lv) => Config.GetBattlePassportLvData(lv);

    public BattlePassportLvData? GetBPLvAwardData(uint lv) => _allDatas.Find(level => level.Lv == lv);

    /// <summary>The first level with something to claim, else the player's.</summary>
    public uint GetSkipTagertLv() => _allDatas.Find(level => level.CanGetAwdsCnt > 0)?.Lv ?? CurLv;

    /// <summary>How many awards can be claimed: in all, or at the first level that has any.</summary>
    public int GetLvAwardsCnt(bool bAll) =>
        bAll ? _allDatas.Sum(level => level.CanGetAwdsCnt) : _allDatas.Find(level => level.CanGetAwdsCnt > 0)?.CanGetAwdsCnt ?? 0;

    public bool CheckCanGotAwards() => GetLvAwardsCnt(bAll: false) > 0 || _dailyTaskDatas.Exists(task => task.CanGot);

    /// <summary>The level that so many further stars would reach.</summary>
    public uint CanLvUpMaxLv(uint medalCnt) => Ladder.Climb(CurLv, CurStarCnt + medalCnt).Level;

    /// <summary>Keeps what is left after the levels that the stars pay for. The new level itself comes from the server.</summary>
    public void AddStarCnt(uint star)
    {
        CurStarCnt = Ladder.Climb(CurLv, CurStarCnt + star).Stars;
        NotifyBPMedalChange();
    }

    /// <summary>Where a player stood before gaining <paramref name="chgExp"/> stars.</summary>
    public void GetPassportStartData(uint endLv, uint endExp, uint chgExp, out uint startLv, out uint startExp) =>
        (startLv, startExp) = Ladder.Before(endLv, endExp, chgExp);

    public void TakeMatchResult(CSNtfPvpStatus result)
    {
        CurStarCnt = result.CurrencyStar;
        WeekStar = (int)result.WeekStar;
        CurLv = result.PassportLevel;
        NotifyBPMedalChange();
    }

    public void NotifyBPMedalChange() => Guarded.Call(BPStarChgDlg);

    /// <param name="callback">Gets the answer, also a refusal.</param>
    public void ReqGetBPLvAward(uint lv, PASSPORTLEVALAWARD getType, Action<CSTcpMsg>? callback = null) => HallRequest.Send(
        new(CSMsgID.REQ_GET_PASSPORT_LEVEL_AWARD) { Req = { GetPassportLevelAward = new() { Level = lv, GetType = getType } } },
        answer => OnLevelClaimed(lv, getType, answer.GetPassportLevelAward),
        answer =>
        {
            HallRequest.TellRefusal(answer);
            if (answer != null)
            {
                callback?.Invoke(answer);
            }
        },
        HallRequestOptions.Lock);

    private void InitLevels(CSDTPassport record)
    {
        _ladder = null;
        _curLv = record.Level;
        CurStarCnt = record.Star;
        WeekStar = (int)record.WeekBattleStar;
        _allDatas = Period == 0 ? [] : Config.GetBattlePassportAwardData(Period).ConvertAll(row => new BattlePassportLvData(row));
        foreach (uint level in record.LevelAwards)
        {
            GetBPLvAwardData(level)?.MarkTaken(PASSPORTLEVALAWARD.LEVELAWARD_FREE);
        }

        foreach (uint level in record.LevelChargeAwards)
        {
            GetBPLvAwardData(level)?.MarkTaken(PASSPORTLEVALAWARD.LEVELAWARD_CHARGE);
        }
    }

    private void OnLevelClaimed(uint lv, PASSPORTLEVALAWARD track, CSRspGetPassportLevelAward? claim)
    {
        if (claim == null)
        {
            return;
        }

        BattlePassportLvData? level = GetBPLvAwardData(lv);
        level?.MarkTaken(track);
        Guarded.Call(LvDataChgDlg, lv, track == PASSPORTLEVALAWARD.LEVELAWARD_CHARGE);
        Guarded.Call(BattlePassportChgDlg);
        UIPopupAward.Show(AwardConsumeHandler.AddAward(claim.Awards), bQueue: true);
        if (level is { BaseData.SpecialTip.Length: > 0 })
        {
            Scheduler.Instance.StartCoroutine(AdvertiseGoldenPass(level), ref _advertisement);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_UPGRADE_BATTLE_STAGE)]
    private void NtfBPLvChange(CSTcpMsg msg)
    {
        if (msg.Ntf.UpgradeBattleStage is { } stage)
        {
            CurLv = stage.Level;
            UISounds.Play("Sound/UI/battlepasslevelup");
        }
    }
}
