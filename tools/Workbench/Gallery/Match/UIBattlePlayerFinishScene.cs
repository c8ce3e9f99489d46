/*
 * Shows how a match ends for the player, out or placed, by calling the panel over the start of
 * round 1 and letting a second pass.
 */
namespace Vexmoor.Workbench;

public sealed class UIBattlePlayerFinishScene : SeatedScene
{
    public void Out() => Show(() => UIBattlePlayerFinish.ShowSelfFinish(5));

    public void OutByDusk()
    {
        Out();
        Host.IsTiredOut = true;
        // The flag changes after the panel has opened, so a little more time must run.
        Application.AdvanceUnseen(0.1);
    }

    public void Placed() => Show(() => UIBattlePlayerFinish.ShowAllFinish(2));

    public void Won() => Show(() => UIBattlePlayerFinish.ShowAllFinish(1));

    private void Show(Action finish)
    {
        Sit(round: 1, RoundPhase.RoundStart);
        finish();
        Application.AdvanceUnseen(1);
    }
}
