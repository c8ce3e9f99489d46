/*
 * Lets the player choose a number of levels with a stepper and pay for them in donuts.
 * RefreshConsume recomputes range, target level, price and awards whenever the stepper or the pass
 * changes, and leaves the awards in _awards for the question that OnClickBuyBtn asks. A confirmed
 * purchase goes to ReqBuyBPLv, whose callback BuySucceed destroys the panel.
 */
namespace Vexmoor.Client;

/// <summary>Sells levels of the pass for donuts, and shows what they would bring.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIBPBuyLVPanel", true)]
public sealed class UIBPBuyLVPanel : UIMenu<UIBPBuyLVPanel>
{
    public Text AwardNumText = null!;
    public Text CurBPLvText = null!;
    public Text Tips_1 = null!;
    public Stepper Count = null!;
    public ButtonView BuyBtn = null!;
    public ScrollViewFiller SVF = null!;

    private List<Award> _awards = [];

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    /// <summary>
    /// Takes in the current level and stars, so a price worked out earlier may be stale once these
    /// change; the click therefore computes it again.
    /// </summary>
    public static uint GetBuyLvConsume(uint n) =>
        Pass.Ladder.PriceOf(n, Pass.CurLv, Pass.CurStarCnt, CfgDataMgr.Instance.CommonCfgInfo.BattleStarPriceCount);

    public void OnClickBuyBtn()
    {
        uint count = (uint)Count.Value;
        uint cost = GetBuyLvConsume(count);
        if (!Pass.CheckBuyLvDiamondConsume(cost))
        {
            UIPopupTips.ShowLocalized("HallCandy_DiamondBuyComment");
            return;
        }

        string question = ShopPayment.QuestionFor(_awards, Localization.GetText("BattlePassport_Tips_3"));
        UIPopupCandyTips.OpenUI(0, cost, () => Pass.ReqBuyBPLv(count, BuySucceed),
            Localization.GetText("BattlePassport_UPLv"), question, UIPopupCandyTips.DonutsOnly);
    }

    protected override void OnInitialize()
    {
        Count.OnValueChanged.Add(_ => RefreshConsume());
        Pass.AnyChgDlg += RefreshConsume;
        BagDataMgr.Instance.LoginDlg += Close;
    }

    protected override void OnStart() => RefreshConsume();

    protected override void OnUninitialize()
    {
        // The managers are reached through static instances and can outlive the panel, so each
        // subscription to them has to be taken back.
        Pass.AnyChgDlg -= RefreshConsume;
        BagDataMgr.Instance.LoginDlg -= Close;
    }

    private static void BuySucceed()
    {
        UIPopupTips.ShowLocalized("BattlePassport_Tips_6", positiveFeedbackAudio: true);
        DestroyInstance();
    }

    private void RefreshConsume()
    {
        Count.SetRange(1, Pass.CanBuyMaxLv);
        // At the top CanBuyMaxLv is 0 while the range still starts at 1; Min then keeps the target
        // at CurLv.
        uint target = Pass.CurLv + (uint)Math.Min(Count.Value, Pass.CanBuyMaxLv);
        uint cost = GetBuyLvConsume((uint)Count.Value);
        CurBPLvText.SetKey("BattlePassport_CurLv", Pass.CurLv);
        Tips_1.SetKey("BattlePassport_Tips_31", target);
        AwardNumText.SetKey("BattlePassport_UPLvTips", target, Pass.CanGetAwardMaxCnt(target, out List<BattlePassportLvData> levels));
        BuyBtn.ShowPrice(cost, isAffordable: Pass.CheckBuyLvDiamondConsume(cost));
        BuyBtn.Interactable = Pass.CanBuyMaxLv > 0;
        // ChargeAwards join the list only while IsCharge holds.
        _awards = [.. levels.SelectMany(level => level.BaseData.Awards.Concat(Pass.IsCharge ? level.BaseData.ChargeAwards : []))];
        UIBPEnhancedPopupRowItem.Show(SVF, _awards.Select(award => BPGoods.Of(award)));
    }
}
