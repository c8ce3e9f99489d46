/*
 * Opens the battle settings by tapping through a seated match; Sound and Picture start from the
 * page that Match opens.
 */
namespace Vexmoor.Workbench;

public sealed class UIBattleSettingsScene : SeatedScene
{
    public void Match()
    {
        Sit(round: 1, RoundPhase.RoundStart);
        Driver.Tap("Button_Set");
    }

    public void Sound()
    {
        Match();
        Driver.Tap("@BattleSettings_Sound");
    }

    public void Picture()
    {
        Match();
        Driver.Tap("@BattleSettings_Picture");
    }
}
