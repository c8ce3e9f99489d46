/*
 * Opens the pass screen from the hall and reports news while an award or a task can be claimed;
 * with Period 0 it reports none and answers a click with a tip.
 */
namespace Vexmoor.Client;

/// <summary>The hall's way to the season pass.</summary>
public sealed class CityBattlePassPortButton : CityCenterButton
{
    protected override bool HasNews =>
        Pass.Period != 0 && (Pass.CheckCanGotAwards() || Pass.CheckCanGotWeekTask() || Pass.CheckCanGotSeasonTask());

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    protected override void Open()
    {
        if (Pass.Period == 0)
        {
            UIPopupTips.ShowLocalized("BattlePassport_Tips_9");
            return;
        }

        UIHallBattlePassport.OpenUI(null);
    }

    protected override void Listen() => Pass.AnyChgDlg += Refresh;

    protected override void StopListening() => Pass.AnyChgDlg -= Refresh;
}
