/*
 * Opens each popup over the state it needs: most stand on the pass panel, while Opening fills only
 * the data. Bought and HowItWorks go one step on from another state, so a change to Offers or
 * Opening changes them too.
 */
namespace Vexmoor.Workbench;

/// <summary>The purchases and the popups of the season pass.</summary>
public sealed class PassPopupsScene : PassScene
{
    public void Offers()
    {
        ShowPass();
        UIBuyBpPanel.OpenUI();
    }

    public void Bought()
    {
        Offers();
        Pass.NotifiBuyChargeSucceed();
    }

    public void Levels()
    {
        ShowPass(type: PASSPORTTYPE.PASSPORT_ADVANCE);
        UIBPBuyLVPanel.ShowPopup();
        Driver.Tap("UIBPBuyLVPanel/Most");
    }

    public void Opening()
    {
        FillPass();
        UIPopupPassportOpen.ShowPopup();
    }

    public void HowItWorks()
    {
        Opening();
        UIPopupPassportOpen.Instance.OnClickNext();
    }

    public void Missed()
    {
        ShowPass();
        UIPopupPassportEnhancedAward.Open(10);
    }

    public void Special()
    {
        ShowPass();
        UIPopupPassportLvAward.OpenUI("specialtip_top");
    }

    public void TaskCard()
    {
        ShowPass(EBattlePassportType.WeekTask);
        // The id must be among the tasks that FillPass hands out; 1162 is a weekly one.
        UIPopupTaskCard.OpenUI(Pass.GetTaskData(1162));
    }
}
