using System.Collections;

namespace Vexmoor.Client;

// What the pass shows by itself.
public sealed partial class BattlePassportMgr
{
    public const string CommonSpecialTip = "specialtip_common";

    private Routine? _advertisement;

    /// <summary>A step of the hall's popups: the awards of a pass that has closed, then the one that has opened.</summary>
    public IEnumerator ShowHallPopups()
    {
        if (passportLevelAwards is not [])
        {
            UIPopupAward.Show(passportLevelAwards.ToArray(), Localization.GetText("BattlePassport_Tips_15"));
            passportLevelAwards.Clear();
            yield return PopupManager.WaitFor<UIPopupAward>();
        }

        if (_passportFirstLock > 0)
        {
            yield return UIPopupAward.Closed;
        }

        if (_passportFirstLock > 0)
        {
            _passportFirstLock--;
            UIPopupPassportOpen.ShowPopup();
        }

        yield return PopupManager.WaitFor<UIPopupPassportOpen>();
    }

    /// <summary>The pass is over: ends its purchases, and leads the player out of its screen.</summary>
    public void BattlePassportPopupShow()
    {
        if (!HallBattlePassportState.IsInstanceActive)
        {
            return;
        }

        UIPopupCandyTips.DestroyInstance();
        UIBuyBpPanel.DestroyInstance();
        UIBPBuyLVPanel.DestroyInstance();
        TellPassIsOver();
    }

    /// <summary>Leads the player out of the pass screen if that stands although no pass runs.</summary>
    public void BattleSeasonDlg()
    {
        if (UIHallBattlePassport.HasInstance && Period == 0)
        {
            TellPassIsOver();
        }
    }

    private static void TellPassIsOver() => UIPopupDialog.Open1(
        Localization.GetText("BattlePassport_Tips_14"),
        Localization.GetText("BattlePassport_Tips_13"),
        Localization.GetText("Common_Ok"),
        _ =>
        {
            LateAnswers.Instance.KeepUnseen();
            UIHallBattlePassport.CloseUI();
        });

    // It would hide the award that was just claimed, so it waits for that.
    private IEnumerator AdvertiseGoldenPass(BattlePassportLvData level)
    {
        yield return UIPopupAward.Closed;
        if (IsCharge)
        {
            yield break;
        }

        if (level.BaseData.SpecialTip == CommonSpecialTip)
        {
            UIPopupPassportEnhancedAward.Open(level.Lv);
        }
        else
        {
            UIPopupPassportLvAward.OpenUI(level.BaseData.SpecialTip);
        }
    }
}
