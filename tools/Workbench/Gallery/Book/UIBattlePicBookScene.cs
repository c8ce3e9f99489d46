/*
 * Seats a match in round 4, opens the book with its button and taps on to one page; the states
 * differ only in the mode and in those taps, which run in order, each on the screen the last one
 * left.
 */
namespace Vexmoor.Workbench;

/// <summary>The book over a match.</summary>
public sealed class UIBattlePicBookScene : SeatedScene
{
    public void Pieces() => Show(mode: 0);

    public void Team() => Show(WatchedMatch.TeamMode, "item_1/Skill");

    public void Equipment() => Show(mode: 0, "btnPicBookEquip/clickArea");

    public void Manual() => Show(mode: 0, "btnPicGameManual/clickArea");

    public void Guide() => Show(mode: 0, "btnPicOperation/clickArea", "UIGameOperationBtn(Clone)[3]");

    public void Strategy() => Show(mode: 0, "btnPicLineUp/clickArea", "item_0/Right", "picBack/item_0");

    private void Show(int mode, params string[] taps)
    {
        Sit(round: 4, mode: mode);
        Driver.Tap("Button_BaiKe");
        Array.ForEach(taps, Driver.Tap);
    }
}
