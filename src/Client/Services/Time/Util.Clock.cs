using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The server's clock, and texts that are made of times, of conditions or of what players type.</summary>
public static partial class Util
{
    // The start of the year 9999, which leaves room for any time zone.
    private const long LastTimestamp = 253_370_764_800;

    private static readonly DateTime Epoch = new(1970, 1, 1);

    // Until the first login the device's own clock stands in for the server's.
    private static long _svrSyncUtcTime;
    private static DateTimeOffset _clientSyncTime = DateTimeOffset.UnixEpoch;
    private static TimeSpan _zoneOffset;

    /// <summary>The device's clock and time zone.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>The moment from which timestamps count.</summary>
    public static DateTime SvrStartDateTime { get; private set; } = DateTime.UnixEpoch.ToLocalTime();

    /// <summary>Seconds since the last sync, in UTC, so that a change of zone or of summer time moves no countdown.</summary>
    public static double LastSyncPassTime => (Clock.GetUtcNow() - _clientSyncTime).TotalSeconds;

    public static long LastSyncPassSec => (long)LastSyncPassTime;

    /// <summary>Milliseconds since the start.</summary>
    public static int mtime => (int)(long)(Time.Real * 1000.0);

    /// <summary>Takes the server's time, in seconds since 1970.</summary>
    public static void SetSvrUtcTime(long svrUtcTime)
    {
        _svrSyncUtcTime = svrUtcTime;
        _clientSyncTime = Clock.GetUtcNow();
        _zoneOffset = Clock.GetLocalNow().Offset;
        SvrStartDateTime = Epoch;
    }

    public static long GetSvrUtcTime() => _svrSyncUtcTime + LastSyncPassSec;

    public static DateTime GetSvrUtcDate() => Epoch.AddSeconds(Math.Clamp(GetSvrUtcTime(), 0, LastTimestamp));

    /// <summary>One less than the seconds that have passed; its callers count on that.</summary>
    public static int GetSvrPassUtcTime(long oldUtcTime) => (int)(GetSvrUtcTime() - oldUtcTime - 1);

    /// <summary>A server's timestamp in local time; one before 1970 or after 9998 gives that limit.</summary>
    public static DateTime GetSvrDateTime(long utcTime) => SvrStartDateTime.AddSeconds(Math.Clamp(utcTime, 0, LastTimestamp)) + _zoneOffset;

    /// <summary>The server's present moment in local time.</summary>
    public static DateTime GetSvrDateTime() =>
        GetSvrDateTime(_svrSyncUtcTime).AddTicks((long)Math.Round(LastSyncPassTime * 1000.0) * TimeSpan.TicksPerMillisecond);

    public static TimeSpan GetSvrTimeOfDay() => GetSvrDateTime().TimeOfDay;

    public static string GetTimeDateFormat(long timeStamp, string format = "HH:mm") =>
        GetSvrDateTime(timeStamp).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Today at "HH:mm:ss"; <see cref="SvrStartDateTime"/> for any other text.</summary>
    public static DateTime ToDateTime(string? timeStr) =>
        TimeOnly.TryParseExact(timeStr, "HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out TimeOnly time)
            ? Clock.GetLocalNow().Date + time.ToTimeSpan()
            : SvrStartDateTime;

    public static long ToUnixTime(string? timeStr) => ToUnixTime(ToDateTime(timeStr));

    public static long ToUnixTime(DateTime dt) => (long)(dt - SvrStartDateTime).TotalSeconds;
}
