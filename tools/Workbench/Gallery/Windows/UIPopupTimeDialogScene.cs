/*
 * Shows the time dialog before the stage with an end time in seconds, counted from the server's
 * clock.
 */
namespace Vexmoor.Workbench;

public sealed class UIPopupTimeDialogScene : WindowScene
{
    public void Minutes() => CountDown(TimeSpan.FromSeconds(272));

    public void Days() => CountDown(TimeSpan.FromHours(51));

    /// <summary>
    /// The end lies five seconds back, for a countdown that has already run out.
    /// </summary>
    public void Over() => CountDown(TimeSpan.FromSeconds(-5));

    private static void CountDown(TimeSpan left) => UIPopupTimeDialog.Open(
        "The fair is resting",
        "The gates open again in\n<size=40><b><color=mark.number>{0}</color></b></size>",
        Util.GetSvrUtcTime() + (long)left.TotalSeconds,
        "Wait");
}
