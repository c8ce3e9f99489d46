namespace Vexmoor.Simulation;

/// <summary>The flight of something that must land after a given time.</summary>
internal static class Leap
{
    /// <summary>One frame's step towards the height from which a fall would last just the time that is left.</summary>
    public static long NextHeight(long height, int leftMs, int msPerFrame)
    {
        long fallHeight = BattleConfig.Instance.Gravity * leftMs * leftMs / 2_000_000;
        long speed = (fallHeight - height) * 1000 / leftMs;
        return height + (msPerFrame * speed / 1000);
    }
}
