namespace Vexmoor.Client;

/// <summary>A running sale of the Golden Pass for money. Times are the server's, in seconds.</summary>
public sealed record PassportChargeData(long BeginTime, long EndTime, ChargeData ChargeData)
{
    public bool IsNever => EndTime == 0;
}

// Buying the Golden Pass and levels.
public sealed partial class BattlePassportMgr
{
    private IList<CSDTBuyPassportActivity> _buyPassportActivity = [];
    private bool _isCharge;
    private bool _isPlayUnlockBP;

    /// <summary>The Golden Pass or levels were bought.</summary>
    public event Action? UnlockStateDlg;

    public event Action? BuyPassportSucceedNtf;

    /// <summary>The player has the Golden Pass.</summary>
    public bool IsCharge
    {
        get => _isCharge;
        set
        {
            if (_isCharge != value)
            {
                _isCharge = value;
                _isPlayUnlockBP = value;
                Guarded.Call(UnlockStateDlg);
            }
        }
    }

    public PURCHASETYPE GetBuyType =>
        Util.IsChina(SelfPlayerInfo.Instance.UserId) ? PURCHASETYPE.PURCHASE_INLAND : PURCHASETYPE.PURCHASE_INTERNATIONAL;

    public int CanBuyMaxLv => _allDatas is [.., var last] && last.Lv > CurLv ? (int)(last.Lv - CurLv) : 0;

    /// <summary>What an offer costs: on its button, in the question and on the server.</summary>
    public static uint PriceOf(PassportData offer) => offer.Consumes switch
    {
        [{ Para: [> 0 and var reduced, ..] }, ..] => (uint)reduced,
        [var price, ..] => price.Count,
        _ => 0,
    };

    /// <summary>True for the first call after the Golden Pass has come.</summary>
    public bool TakeUnlockAnim()
    {
        bool isDue = _isPlayUnlockBP && _isCharge;
        _isPlayUnlockBP &= !isDue;
        return isDue;
    }

    public bool CheckBuyLvDiamondConsume(uint consume) => Bag.DonutsShowValue >= consume;

    public bool CheckBuyLvMoneyConsume(uint consume) => Bag.CandyShowValue >= consume;

    public bool CheckBPDataIsDis(PassportData? data) => data is { OnSaleBeginTime.Length: > 0 };

    /// <summary>The last offer of a Golden Pass for that kind of account.</summary>
    public PassportData? GetAdvanceStageByType(PURCHASETYPE type) =>
        Config.GetBattlePassportList().FindLast(offer => offer.PurchaseType == type && offer.Type >= PASSPORTTYPE.PASSPORT_ADVANCE);

    /// <summary>How many awards the levels up to <paramref name="targetLv"/> would open.</summary>
    public int CanGetAwardMaxCnt(uint targetLv, out List<BattlePassportLvData> showDatas)
    {
        showDatas = _allDatas.FindAll(level => level.Lv > CurLv && level.Lv <= targetLv);
        return showDatas.Sum(level => level.BaseData.Awards.Count + (IsCharge ? level.BaseData.ChargeAwards.Count : 0));
    }

    public int GetChargeAWardMaxCnt() => _allDatas.Where(level => level.Lv <= MaxLv).Sum(level => level.BaseData.ChargeAwards.Count);

    /// <summary>Null unless that sale runs and is open to the player.</summary>
    public PassportChargeData? GetPassportChargeDataByType(ACTIVITYTYPE type)
    {
        if (IsCharge || !PayManager.PayOpened || GetBuyType == PURCHASETYPE.PURCHASE_INLAND
            || _buyPassportActivity.FirstOrDefault(sale => sale.Type == type) is not { } offer)
        {
            return null;
        }

        long now = Util.GetSvrUtcTime();
        bool isRunning = offer.BeginTime < now && (offer.EndTime == 0 || now < offer.EndTime);
        return isRunning && ShopMgr.Instance.GetPassportChargeDatas((int)type).Find(row => (uint)row.Type == offer.GroupId) is { } sold
            ? new PassportChargeData(offer.BeginTime, offer.EndTime, sold)
            : null;
    }

    public void ReqBuyBP(uint buyId) => HallRequest.Send(
        new(CSMsgID.REQ_UPGRADE_PASSPORT) { Req = { UpgradePassport = new() { Id = buyId } } },
        answer => OnPassBought(answer.UpgradePassport), options: HallRequestOptions.Lock);

    /// <param name="count">Of levels, not the level to reach.</param>
    /// <param name="callback">Runs after a success.</param>
    public void ReqBuyBPLv(uint count, Action? callback = null) => HallRequest.Send(
        new(CSMsgID.REQ_BUY_PASSPORT_LEVEL) { Req = { BuyPassportLevel = new() { Level = count } } },
        answer => OnLevelsBought(answer.BuyPassportLevel, callback), options: HallRequestOptions.Lock);

    /// <summary>The store has delivered the Golden Pass.</summary>
    public void NotifiBuyChargeSucceed()
    {
        IsCharge = true;
        Guarded.Call(BuyPassportSucceedNtf);
    }

    private void OnPassBought(CSRspUpgradePassport? purchase)
    {
        if (purchase == null)
        {
            return;
        }

        AwardConsumeHandler.Consume(purchase.Consumes);
        AwardConsumeHandler.AddAward(purchase.Awards);
        UISounds.Play("Sound/UI/battlepassbuy");
        NotifiBuyChargeSucceed();
    }

    private void OnLevelsBought(CSRspBuyPassportLevel? purchase, Action? callback)
    {
        if (purchase == null)
        {
            return;
        }

        AwardConsumeHandler.Consume(purchase.Consumes);
        CurLv = purchase.NewLevel;
        NotifyBPMedalChange();
        Guarded.Call(UnlockStateDlg);
        callback?.Invoke();
    }
}
