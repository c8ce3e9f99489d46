namespace Vexmoor.Driving;

/// <summary>Whether the game takes any input at all.</summary>
public static class InputLock
{
    /// <summary>Longer than any time-out of a lock.</summary>
    private const double LongestSeconds = 90;

    public static bool IsHeld => UIScreenLock.IsVisable || !EventSystem.Enabled;

    public static void WaitUntilFree(Driver driver)
    {
        if (!driver.RunUntil(() => !IsHeld, LongestSeconds, framesBetweenLooks: 1))
        {
            throw new DriverException($"The screen is still locked after {LongestSeconds} s. {Targets.OpenWindows()}");
        }
    }
}
