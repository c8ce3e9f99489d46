using System.Globalization;

namespace Vexmoor.Server;

/// <summary>The server's time: the machine's, plus what the console has added. Days turn at 00:00 UTC and weeks on Monday.</summary>
public sealed class Calendar(TimeProvider time, Tables tables, World world)
{
    private readonly long _started = time.GetTimestamp();
    private readonly int _firstMonday = DayOf(tables.Global.BaseWeekDate);
    private TimeSpan _offset;

    public DateTimeOffset Now => time.GetUtcNow() + _offset;

    /// <summary>Since 1970, as messages carry it.</summary>
    public long Seconds => Now.ToUnixTimeSeconds();

    /// <summary>Days since 1970.</summary>
    public int Day => (int)(Seconds / TimeSpan.SecondsPerDay);

    /// <summary>Monday is 1, Sunday 7.</summary>
    public int Weekday => Now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)Now.DayOfWeek;

    public uint Week => WeekOf(Day);

    /// <summary>The running rank season; 0 in an off season.</summary>
    public uint Season => SeasonOf(Day);

    /// <summary>The running season of the pass, or 0.</summary>
    public uint PassSeason => PassSeasonOf(Day);

    public bool IsWeeklyGameOpen => Weekday >= tables.Global.MeleeBeginWeekDay && Weekday < tables.Global.MeleeEndWeekDay;

    /// <summary>Since the server's start, for time-outs. It never jumps.</summary>
    public long UptimeMs => (long)time.GetElapsedTime(_started).TotalMilliseconds;

    /// <summary>A table's "2026-01-01" or "2026-01-01 05:00:00", in seconds since 1970.</summary>
    public static long SecondsOf(string date) =>
        DateTimeOffset.Parse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToUnixTimeSeconds();

    public static int DayOf(string date) => (int)(SecondsOf(date) / TimeSpan.SecondsPerDay);

    /// <summary>Counts from 1.</summary>
    public uint WeekOf(int day) => (uint)(Math.Max(0, day - _firstMonday) / 7 + 1);

    public uint SeasonOf(int day) => SeasonOf(day, season => (season.BeginDate, season.EndDate));

    /// <summary>The rank season that the player's rating is from: for one who has been away, maybe an earlier one.</summary>
    public uint SeasonOf(Player player) => player.IsResident ? Season : SeasonOf(TurnedDayOf(player.Account));

    /// <summary>Whether so many seconds have passed. A moment in the future is past too: the machine's clock was wrong then.</summary>
    public bool HavePassed(long seconds, long since) => since > Seconds || since + seconds <= Seconds;

    public uint PassSeasonOf(int day) => SeasonOf(day, season => (season.PassportBeginDate, season.PassportEndDate));

    internal void Load() => _offset = TimeSpan.FromSeconds(world.Get<Clock>().OffsetSeconds);

    internal void MoveForward(TimeSpan span)
    {
        long offset = world.Get<Clock>().OffsetSeconds += (long)span.TotalSeconds;
        world.AfterCommit(() => _offset = TimeSpan.FromSeconds(offset));
    }

    /// <summary>Raises what the player has missed since the last day that they saw.</summary>
    internal void CatchUp(Player player)
    {
        Account account = player.Account;
        int seen = account.LastDay;
        int today = Day;

        // A clock that is put right around midnight makes no new day.
        if (today == seen || today == seen - 1)
        {
            return;
        }

        // While the clock is behind, nothing turns. Once it has gone on for a day there, it is right now, and was ahead before.
        int turned = TurnedDayOf(account);
        turned = today < turned && seen < today ? seen : turned;
        account.LastDay = today;
        account.TurnedDay = Math.Max(turned, today);
        if (seen != 0)
        {
            player.Raise(new DayBegan(today));
            RaiseTurns(player, turned, account.TurnedDay);
        }

        player.Raise(new DayVisited());
    }

    // Accounts of older servers have only the one day.
    private static int TurnedDayOf(Account account) => account.TurnedDay == 0 ? account.LastDay : account.TurnedDay;

    private void RaiseTurns(Player player, int seen, int today)
    {
        if (WeekOf(seen) != WeekOf(today))
        {
            player.Raise(new WeekBegan(WeekOf(today), WeekOf(seen)));
        }

        if (SeasonOf(seen) != SeasonOf(today))
        {
            player.Raise(new SeasonBegan(SeasonOf(today), SeasonOf(seen)));
        }

        if (PassSeasonOf(seen) != PassSeasonOf(today))
        {
            player.Raise(new PassSeasonBegan(PassSeasonOf(today), PassSeasonOf(seen)));
        }
    }

    // Dates of this form sort like the days that they name.
    private uint SeasonOf(int day, Func<SeasonData, (string First, string Last)> datesOf)
    {
        string date = DateTime.UnixEpoch.AddDays(day).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        return tables.Get<SeasonInfo>().Datas.FirstOrDefault(season =>
            string.CompareOrdinal(datesOf(season).First, date) <= 0 && string.CompareOrdinal(date, datesOf(season).Last) <= 0)?.Id ?? 0;
    }

    [Stored("clock")]
    private sealed class Clock
    {
        public long OffsetSeconds { get; set; }
    }
}
