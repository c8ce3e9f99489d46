namespace Vexmoor.Driving;

/// <summary>What the game waits for that takes real time, however fast its own clock runs.</summary>
internal static class OutsideWork
{
    private const int LongestWaitMs = 2000;

    /// <summary>Names one such thing; none when nothing is on its way.</summary>
    public static string? Pending(bool isServerStalled)
    {
        if (AsyncOperation.IsAnyPending)
        {
            return "work on another thread";
        }

        if ((FileDownloadMgr.HasInstance && FileDownloadMgr.Instance.IsBusy)
            || (DownloadManager.HasInstance && DownloadManager.Instance.IsBusy))
        {
            return "a download";
        }

        if (IsAwaited<HallConnector>(isServerStalled))
        {
            return "the hall server";
        }

        if (IsAwaited<ChatConnector>(isServerStalled))
        {
            return "the chat server";
        }

        return IsAwaited<BattleConnector>(isServerStalled) ? "the battle server" : null;
    }

    /// <summary>Waits without frames where it can, so that their number does not depend on the machine's speed.</summary>
    public static void GiveTime()
    {
        int milliseconds = 0;
        do
        {
            Thread.Sleep(1);
        }
        while (AsyncOperation.IsAnyAtWork && ++milliseconds < LongestWaitMs);
    }

    private static bool IsAwaited<T>(bool isServerStalled)
        where T : Connector<T>, new() => Connector<T>.HasInstance && Connector<T>.Instance.Network is var line
        && (isServerStalled ? line.State == NetworkState.Connecting : line.IsAwaitingServer);
}
