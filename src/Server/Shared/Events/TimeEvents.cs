namespace Vexmoor.Server;

// A player's turns of the calendar come once each, in this order, however long the player was away.

public sealed record DayBegan(int Day);

public sealed record WeekBegan(uint Week, uint Previous);

/// <summary>The rank season changed; 0 stands for an off season.</summary>
public sealed record SeasonBegan(uint Season, uint Previous);

/// <summary>The season of the pass changed; 0 stands for none.</summary>
public sealed record PassSeasonBegan(uint Season, uint Previous);

/// <summary>For the world: at the server's start, and whenever the day has changed.</summary>
public sealed record WorldDayBegan(int Day);

/// <summary>For the world, about ten times a second. <c>NowMs</c> counts from the server's start and ignores the console's clock.</summary>
public sealed record Tick(long NowMs);

/// <summary>After the listeners of <see cref="DayBegan"/>: each feature fills its own fields of the notice.</summary>
public sealed record TellingDay(CSNtfPassDayBody Notice);

/// <summary>After the listeners of <see cref="WeekBegan"/>: each feature fills its own fields of the notice.</summary>
public sealed record TellingWeek(CSNtfPassWeekBody Notice);
