namespace Vexmoor.Client;

/// <summary>
/// What this client shows of the running match: whose it is, who is watched, and at which frame. Monitors hear of a new value in
/// the order of their registration, and of its going in the reverse order.
/// </summary>
public static class BattleStuff
{
    private static readonly List<IHostPlayerMonitor> HostMonitors = [];
    private static readonly List<ILockPlayerMonitor> PlayerMonitors = [];
    private static readonly List<ILockAreaMonitor> AreaMonitors = [];

    public static event Action<BattlePlayer?>? HostPlayerChangeCallback;

    public static event Action<BattlePlayer?>? LockPlayerChangeCallback;

    public static event Action<BattleArea?>? LockAreaChangeCallback;

    public static event Action<bool>? SpeedUpModeChangeCallback;

    public static BattleCreateInfo? BattleCreateInfo => BattleContext?.CreateInfo;

    public static BattleContext? BattleContext => BattleContext.Current;

    public static BattleStage? BattleStage { get; set; }

    public static IFrameSynchr? FrameSynchr => BattleContext?.FrameSynchr;

    public static uint HostCamp { get; private set; } = 1;

    public static uint LockCamp => LockPlayer?.CampId ?? HostCamp;

    /// <summary>The simulation has moved on since the last drawn frame.</summary>
    public static bool FrameChanged { get; private set; }

    /// <summary>The smoothed frame of the match that is being drawn.</summary>
    public static int CurrentFrame { get; private set; }

    /// <summary>The share that this drawn frame has in the time from the last one to the next simulated frame.</summary>
    public static float FrameShare { get; private set; }

    public static BattlePlayer? LastLockPlayer { get; private set; }

    /// <summary>Registrations of all kinds; none outlives its match.</summary>
    public static int MonitorCount => HostMonitors.Count + PlayerMonitors.Count + AreaMonitors.Count;

    public static BattlePlayer? HostPlayer
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            if (field is { } old)
            {
                Array.ForEach(Reversed(HostMonitors), monitor => monitor.OnUninitHostPlayer(old));
            }

            field = value;
            if (value != null)
            {
                Array.ForEach([.. HostMonitors], monitor => monitor.OnInitHostPlayer(value));
            }

            HostPlayerChangeCallback?.Invoke(value);
        }
    }

    /// <summary>The player who is watched.</summary>
    public static BattlePlayer? LockPlayer
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            if (field is { } old)
            {
                Unlock(old, isLast: value == null);
            }

            LastLockPlayer = field;
            field = value;
            if (value != null)
            {
                Lock(value);
            }

            LockPlayerChangeCallback?.Invoke(value);
        }
    }

    /// <summary>The watched player's board; none while the match catches up.</summary>
    public static BattleArea? LockArea
    {
        get;
        private set
        {
            if (value == field)
            {
                return;
            }

            if (field is { } old)
            {
                Array.ForEach(Reversed(AreaMonitors), monitor => monitor.OnUnlockArea(old, value));
            }

            field = value;
            if (value != null)
            {
                Array.ForEach([.. AreaMonitors], monitor => monitor.OnLockArea(value, LastLockPlayer?.BattleArea));
            }

            LockAreaChangeCallback?.Invoke(value);
        }
    }

    /// <summary>While it is on, the match catches up: no board is shown and no sound is heard.</summary>
    public static bool IsSpeedUpMode
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            FollowLockPlayer();
            AudioManager.Instance.AudioEnable = !value && GameSettings.Instance.AudioOn;
            SpeedUpModeChangeCallback?.Invoke(value);
        }
    }

    public static void Init(BattleCreateInfo info)
    {
        Reset();
        HostCamp = info.PlayerList.Find(player => player.UserId == info.HostPlayerId)?.CampId ?? 1;
    }

    public static void Init(BattleContext context) => LockPlayer = HostPlayer = context.HostPlayer;

    /// <summary>Monitors hear that the players go, and stay registered.</summary>
    public static void Reset()
    {
        HostPlayerChangeCallback = null;
        LockPlayerChangeCallback = null;
        LockAreaChangeCallback = null;
        SpeedUpModeChangeCallback = null;
        BattleStage = null;
        HostPlayer = null;
        LockPlayer = null;
        IsSpeedUpMode = false;
        LastLockPlayer = null;
        HostCamp = 1;
        FrameChanged = false;
        CurrentFrame = 0;
    }

    /// <summary>
    /// Registers the object for each kind of monitor that it is. With <paramref name="trigger"/> it hears the present values.
    /// </summary>
    public static void AddMonitor(object monitor, bool trigger = true)
    {
        if (monitor is IHostPlayerMonitor host && Join(HostMonitors, host) && trigger && HostPlayer != null)
        {
            host.OnInitHostPlayer(HostPlayer);
        }

        if (monitor is ILockAreaMonitor area && Join(AreaMonitors, area) && trigger && LockArea != null)
        {
            area.OnLockArea(LockArea, null);
        }

        if (monitor is ILockPlayerMonitor player && Join(PlayerMonitors, player) && trigger && LockPlayer != null)
        {
            player.OnLockPlayer(LockPlayer);
        }
    }

    /// <summary>With <paramref name="trigger"/> the object hears that the present values go.</summary>
    public static void RemoveMonitor(object monitor, bool trigger = true)
    {
        if (monitor is ILockPlayerMonitor player && PlayerMonitors.Remove(player) && trigger && LockPlayer != null)
        {
            player.OnUnlockPlayer(LockPlayer);
        }

        if (monitor is ILockAreaMonitor area && AreaMonitors.Remove(area) && trigger && LockArea != null)
        {
            area.OnUnlockArea(LockArea, null);
        }

        if (monitor is IHostPlayerMonitor host && HostMonitors.Remove(host) && trigger && HostPlayer != null)
        {
            host.OnUninitHostPlayer(HostPlayer);
        }
    }

    public static void RefreshTimeInfo()
    {
        if (FrameSynchr is not { } clock)
        {
            return;
        }

        FrameChanged = clock.SmoothCurFrame != CurrentFrame;
        CurrentFrame = clock.SmoothCurFrame;
        float untilNext = Math.Max(0, (CurrentFrame + 1) * clock.SecondPerFrame - clock.SmoothTime);
        FrameShare = Time.Delta > 0 ? Time.Delta / (Time.Delta + untilNext) : 0;
    }

    private static void Lock(BattlePlayer player)
    {
        player.AreaChangeCallback += OnAreaChange;
        Array.ForEach([.. PlayerMonitors], monitor => Guarded.Call(monitor.OnLockPlayer, player));
        FollowLockPlayer();
    }

    private static void Unlock(BattlePlayer player, bool isLast)
    {
        if (isLast)
        {
            LockArea = null;
        }

        player.AreaChangeCallback -= OnAreaChange;
        Array.ForEach(Reversed(PlayerMonitors), monitor => monitor.OnUnlockPlayer(player));
    }

    private static void OnAreaChange(BattlePlayer player, BattleArea area) => LockArea = IsSpeedUpMode ? null : area;

    private static void FollowLockPlayer() => LockArea = IsSpeedUpMode ? null : LockPlayer?.BattleArea;

    private static T[] Reversed<T>(List<T> monitors) => [.. Enumerable.Reverse(monitors)];

    private static bool Join<T>(List<T> monitors, T monitor)
    {
        if (monitors.Contains(monitor))
        {
            return false;
        }

        monitors.Add(monitor);
        return true;
    }
}
