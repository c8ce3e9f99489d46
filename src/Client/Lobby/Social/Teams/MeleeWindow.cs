namespace Vexmoor.Client;

/// <summary>The days of one Monday-to-Sunday week on which the weekly game is open, as seen at one moment. All times are UTC.</summary>
/// <param name="BeginDay">1 is Monday and 7 Sunday.</param>
/// <param name="RefreshSeconds">The time of day at which it opens and closes.</param>
public readonly record struct MeleeWindow(DateTime Now, int BeginDay, int EndDay, long RefreshSeconds)
{
    public DateTime Begin => On(BeginDay);

    /// <summary>Next week's beginning, once this week's first day is over.</summary>
    public DateTime NextBegin => BeginDay < Today ? Begin.AddDays(7) : Begin;

    public DateTime End => On(EndDay);

    public bool IsOpen => Now > Begin && Now < End;

    private int Today => Now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)Now.DayOfWeek;

    private DateTime On(int weekDay) => Now.Date.AddDays(weekDay - Today).AddSeconds(RefreshSeconds);
}
