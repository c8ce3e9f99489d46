namespace Vexmoor.Client;

/// <summary>The player's pass of the running season. Every record from the server replaces all of it.</summary>
public sealed partial class BattlePassportMgr : AccountManager<BattlePassportMgr>
{
    private int _passportFirstLock;

    /// <summary>Everything is new: after a login, and when a week has begun.</summary>
    public event Action? DataChgDlg;

    /// <summary>Something has become claimable, or was claimed.</summary>
    public event Action? BattlePassportChgDlg;

    /// <summary>Level, stars, the Golden Pass or what can be claimed has changed: all that headers and red points follow.</summary>
    public event Action? AnyChgDlg;

    public event Action? PassportPassDayDlg;

    public event Action? PassportPassWeekDlg;

    /// <summary>The season of the pass; 0 while none runs.</summary>
    public uint Period { get; private set; }

    /// <summary>The week of the pass, from 1.</summary>
    public uint CurWeek { get; private set; }

    /// <summary>What the server handed out when a pass closed. It is in the bag, and waits to be shown in the hall.</summary>
    public List<AppendAward> passportLevelAwards { get; } = [];

    private static CfgDataMgr Config => CfgDataMgr.Instance;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public override void Initialize()
    {
        base.Initialize();
        EmailDataMgr.Instance.AwardNtfDlg += MailAwardNtf;
        SelfPlayerInfo.Instance.WeekNtfDlg += WeekNtf;
        DataChgDlg += NotifyAnyChange;
        BattlePassportChgDlg += NotifyAnyChange;
        BPLvChgDlg += NotifyAnyChange;
        BPStarChgDlg += NotifyAnyChange;
        UnlockStateDlg += NotifyAnyChange;
        PassportPassDayDlg += NotifyAnyChange;
    }

    public override void Uninitialize()
    {
        EmailDataMgr.Instance.AwardNtfDlg -= MailAwardNtf;
        SelfPlayerInfo.Instance.WeekNtfDlg -= WeekNtf;
        base.Uninitialize();
    }

    public override void OnLogin(CSRspLogin login) => InitByLogin(login.Passport ?? new CSDTPassport(), seasonStart: false);

    public override void Clear()
    {
        passportLevelAwards.Clear();
        _isPlayUnlockBP = false;
        InitByLogin(new CSDTPassport(), seasonStart: true);
    }

    public void InitByLogin(CSDTPassport? bpdata, bool seasonStart)
    {
        if (bpdata == null)
        {
            return;
        }

        Period = bpdata.Period;
        CurWeek = bpdata.WeekIndex;
        _isCharge = bpdata.Type >= PASSPORTTYPE.PASSPORT_ADVANCE;
        _buyPassportActivity = bpdata.BuyPassportActivity;
        _passportFirstLock = 0;
        InitLevels(bpdata);
        InitTaskData(bpdata);
        InitShopData(bpdata.BuyData);
        if (bpdata.Type == PASSPORTTYPE.PASSPORT_UNACTIVATED && Period != 0)
        {
            _passportFirstLock++;
            ReqActiveBattlePassport();
        }

        if (!seasonStart)
        {
            Guarded.Call(DataChgDlg);
        }
    }

    /// <summary>The days of the running pass, in words.</summary>
    public string GetTimeDate() => Config.GetBattlePassportTimeDate(Period, SelfPlayerInfo.Instance.PlayerInfo.ServerRefreshTime);

    public void ReqActiveBattlePassport() =>
        HallRequest.Send(new(CSMsgID.REQ_ACTIVATE_PASSPORT) { Req = { ActivatePassport = new() } }, then: HallRequest.TellRefusal);

    private static ITEMTYPE? TypeOf(Award award) => Config.GetItemBaseData(award.Id)?.Type;

    private static uint StarsIn(IEnumerable<Award> awards) =>
        (uint)awards.Where(award => TypeOf(award) == ITEMTYPE.BATTLE_STAR).Sum(award => award.Count);

    private void NotifyAnyChange() => Guarded.Call(AnyChgDlg);

    private void MailAwardNtf(CSRspGetMailAward data)
    {
        if (StarsIn(data.Awards) is > 0 and var stars)
        {
            AddStarCnt(stars);
        }

        IsCharge |= data.Awards.Any(award => TypeOf(award) == ITEMTYPE.ADVANCED_PASSPORT);
    }

    private void WeekNtf(CSNtfBody msg)
    {
        InitByLogin(msg.PassWeek?.Passport, seasonStart: false);
        Guarded.Call(PassportPassWeekDlg);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASS_DAY)]
    private void NtfPassportPassDay(CSTcpMsg msg)
    {
        if (msg.Ntf.PassDay == null)
        {
            return;
        }

        _dailyTaskDatas.ForEach(task => task.IsGot = false);
        _passportShopDatas.FindAll(goods => goods.RefreshType == REFRESHTYPE.REFRESHTYPE_DAY).ForEach(goods => goods.BuyNumber = 0);
        Guarded.Call(PassportPassDayDlg);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASSPORT_OPEN)]
    private void NtfPassportOpen(CSTcpMsg msg)
    {
        if (msg.Ntf.PassportOpen is not { } opening)
        {
            return;
        }

        if (opening.Passport == null)
        {
            BattlePassportPopupShow();
            return;
        }

        InitByLogin(opening.Passport, seasonStart: true);
        Guarded.Call(BattlePassportChgDlg);
        PopupManager.Instance.OpenPopup();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASSPORT_CLOSE)]
    private void NtfPassportClose(CSTcpMsg msg)
    {
        if (msg.Ntf.PassportClose is not { } close)
        {
            return;
        }

        passportLevelAwards.AddRange(AwardConsumeHandler.AddAward([.. close.PassportLevelAwards, .. close.PassportTaskAwards]));
        Period = 0;
        Guarded.Call(BattlePassportChgDlg);
        BattlePassportPopupShow();
    }
}
