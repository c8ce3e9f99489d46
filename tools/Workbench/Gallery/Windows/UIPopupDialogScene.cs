/*
 * Opens the popup dialog with one, two and differently styled buttons, and stacks it with other
 * popups. The texts are written here or taken from the game's own, and no answer changes anything
 * in a match or a shop. Most dialogs pass their answer to Tell, which names the button in a toast.
 */
namespace Vexmoor.Workbench;

public sealed class UIPopupDialogScene : WindowScene
{
    public void Question() =>
        UIPopupDialog.Open2("Leave the match?", "You keep 5th place and 18 season points.\nYour party goes on without you.",
            "Stay", "Leave", Tell);

    public void Message() =>
        UIPopupDialog.Open1(title: null, Localization.GetText("Common_TimeOut"), Localization.GetText("Common_Ok"), Tell);

    public void SecondMessage() =>
        UIPopupDialog.OpenYesNo("Sell these goods?", "Sold goods cannot be bought back.", Tell, msg2: "You get 1,200 <icon=candy>");

    /// <summary>
    /// Joins eleven loading tips into one text, long enough to try the dialog's limits in each
    /// language.
    /// </summary>
    public void LongText() => UIPopupDialog.Open1(
        "A title that fills its ribbon",
        string.Join(' ', Enumerable.Range(1, 11).Select(tip => Localization.GetText($"Loading_Tips_{tip}"))),
        Localization.GetText("Common_Ok"));

    public void Burst() => UIPopupDialog.Open1("Well played", "You have reached Lantern II.", "Claim", Tell, isShowBoom: true);

    /// <summary>The first of three popups is raised again; a toast waits until all are closed.</summary>
    public void Stacked()
    {
        SecondMessage();
        UIPopupTimeDialog.Open("The fair is resting", "The gates open again in {0}", Util.GetSvrUtcTime() + 300, "Wait");
        UIPopupRating.Show(callback: null);
        UIPopupDialog.ShowPopup();
        // Registered last, when the three popups are already open, so the wait covers them.
        UIPopupManager.Instance.WaitAllPopupClose(() => UIPopupTips.Show("All popups are closed"));
    }

    /// <summary>
    /// ButtonType.None means that no button was chosen, so it gives no toast.
    /// </summary>
    private static void Tell(ButtonType answer)
    {
        if (answer != ButtonType.None)
        {
            UIPopupTips.Show($"Button {(int)answer}");
        }
    }
}
