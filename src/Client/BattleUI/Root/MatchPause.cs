namespace Vexmoor.Client;

/// <summary>Holds the clock of the tutorial match for as long as anybody wants it held. Other matches never pause.</summary>
public static class MatchPause
{
    private static readonly HashSet<object> Holders = [];

    public static void Hold(object holder)
    {
        if (GuideManager.IsGuide && Holders.Add(holder))
        {
            BattleStuff.FrameSynchr?.IsPaused = true;
        }
    }

    public static void Release(object holder)
    {
        if (Holders.Remove(holder) && Holders.Count == 0)
        {
            BattleStuff.FrameSynchr?.IsPaused = false;
        }
    }

    internal static void Clear() => Holders.Clear();
}
