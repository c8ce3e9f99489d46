namespace Vexmoor.Client;

/// <summary>Shows a player without the Golden Pass what it would have brought so far.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIPopupPassportEnhancedAward", true)]
public sealed class UIPopupPassportEnhancedAward : UIMenu<UIPopupPassportEnhancedAward>
{
    public ScrollViewFiller SVF = null!;

    /// <summary>Only over the pass screen.</summary>
    public static void Open(uint lv)
    {
        if (!HallBattlePassportState.IsInstanceActive)
        {
            return;
        }

        ShowWith(window => UIBPEnhancedPopupRowItem.Show(window.SVF, BattlePassportMgr.Instance.AllBPLvAwardDatas
            .Where(level => level.Lv <= lv)
            .SelectMany(level => level.BaseData.ChargeAwards)
            .Select(award => BPGoods.Of(award, donutsAsCandy: !PayManager.PayOpened))));
    }

    public void OnClickUpPassport()
    {
        Close();
        UIBuyBpPanel.OpenUI();
    }
}
