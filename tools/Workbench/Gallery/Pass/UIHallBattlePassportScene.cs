/*
 * Opens the pass panel at one tab per state, with PassScene's data. Golden asks for the advanced
 * type, so that the charge awards are partly listed, and then taps an award; LaterWeek taps
 * another week's button on the open panel.
 */
namespace Vexmoor.Workbench;

/// <summary>The four tabs of the season pass.</summary>
public sealed class UIHallBattlePassportScene : PassScene
{
    public void Free() => ShowPass();

    public void Golden()
    {
        ShowPass(type: PASSPORTTYPE.PASSPORT_ADVANCE);
        Driver.Tap("UIHallBattlePassport/Item/Golden1/Awd");
    }

    public void Week() => ShowPass(EBattlePassportType.WeekTask);

    public void LaterWeek()
    {
        Week();
        Driver.Tap("UIHallBattlePassport/WeekBtns/item_7/Tab");
    }

    public void Season() => ShowPass(EBattlePassportType.SeasonTask);

    public void Shop() => ShowPass(EBattlePassportType.Shop);
}
