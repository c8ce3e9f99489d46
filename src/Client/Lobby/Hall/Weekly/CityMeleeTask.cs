/*
 * Shows how far the player has come in the weekly game's task, as text and as a bar, with a mark
 * for an award not yet taken. The values are read anew at each Refresh, and a press opens the
 * task's popup.
 */
namespace Vexmoor.Client;

/// <summary>The week's task beside the chosen mode, while that is the open weekly game.</summary>
public sealed class CityMeleeTask : Component
{
    public Image MeleeIcon = null!;
    public Image ProgressIcon = null!;
    public Text TxtTaskProgress = null!;

    /// <summary>Shown while the award waits.</summary>
    public SceneObject FinishObj = null!;

    private static TeamManager Teams => TeamManager.Instance;

    public void Refresh()
    {
        bool isShown = Teams.CurrentMode == PVPMODE.MELEE && Teams.CheckModeIsOpen(PVPMODE.MELEE);
        SceneObject.SetActive(isShown);
        if (!isShown)
        {
            return;
        }

        SelfPlayerInfo self = SelfPlayerInfo.Instance;
        Teams.SetRedByType(PVPMODE.MELEE);
        // Reached only while the weekly game is open, for which WeekMelee has to be set.
        MeleeIcon.Sprite = UIAtlasManager.Instance.LoadSprite($"MeleeIcon_{Teams.WeekMelee!.Rule}");
        TxtTaskProgress.Value = $"({self.MeleeProgress}/{Teams.MeleeTarget})";
        // The cast keeps the fraction, and Max prevents a division by zero: 3 of 4 fills 0.75, 0
        // of 0 fills nothing.
        ProgressIcon.FillAmount = self.MeleeProgress / (float)Math.Max(1, Teams.MeleeTarget);
        FinishObj.SetActive(Teams.CheckMeleeTaskIsFinish() && !self.MeleeIsAlreadyGet);
    }

    public void OnModeTaskBtnClick() => UIPopupTaskMode.Open(Teams.WeekMelee);
}
