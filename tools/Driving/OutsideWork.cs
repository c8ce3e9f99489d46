namespace Vexmoor.Driving;

/// <summary>What the game waits for that takes real time, however fast its own clock runs.</summary>
internal static class OutsideWork
{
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

    private static bool IsAwaited<T>(bool isServerStalled)
        where T : Connector<T>, new() => Connector<T>.HasInstance && Connector<T>.Instance.Network is var line
        && (isServerStalled ? line.State == NetworkState.Connecting : line.IsAwaitingServer);
}
