/*
 * Shows the rules popup with a short and a long body; the title is looked up here, the body goes
 * in as a key.
 */
namespace Vexmoor.Workbench;

public sealed class UIPopupRulesScene : WindowScene
{
    public void Short() => UIPopupRules.ShowLocalized(Localization.GetText("HallStore_DesTitle"), "HallStore_DesComment");

    public void Long() => UIPopupRules.ShowLocalized(Localization.GetText("Prompt"), "Loading_Tips");
}
