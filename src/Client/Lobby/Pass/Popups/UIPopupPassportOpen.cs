/*
 * Names the season and its days when it is set up, then leads from the first page to the second or
 * into the pass screen.
 */
namespace Vexmoor.Client;

/// <summary>Announces a new pass in the hall, on two pages.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIPopupPassportOpen", true)]
public sealed class UIPopupPassportOpen : UIMenu<UIPopupPassportOpen>
{
    public SceneObject Panel_1 = null!;
    public SceneObject Panel_2 = null!;
    public Text SeasonText = null!;
    public Text AcitvitTimeText = null!;

    public void OnClickNext()
    {
        Panel_1.SetActive(false);
        Panel_2.SetActive(true);
    }

    public void OnClickSkipPassport()
    {
        Close();
        UIHallBattlePassport.OpenUI(null);
    }

    protected override void OnInitialize()
    {
        // Read once, so the manager must already hold the new pass; ShowHallPopups opens this
        // after InitByLogin.
        SeasonText.SetKey("BattlePassport_Season", BattlePassportMgr.Instance.Period);
        AcitvitTimeText.Value = BattlePassportMgr.Instance.GetTimeDate();
    }
}
