namespace Vexmoor.Client.Tests;

internal static class AwardPopups
{
    private const int MostStages = 30;

    /// <summary>Waits for the award popup, and presses Escape through its stages.</summary>
    public static void PassThrough(Driver driver)
    {
        driver.WaitFor<UIPopupAward>();
        for (int i = 0; i < MostStages && UIPopupAward.HasInstance; i++)
        {
            driver.Back();
        }

        Assert.False(UIPopupAward.HasInstance);
    }
}
