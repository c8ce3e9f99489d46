namespace Vexmoor.Server;

/// <summary>An event that may advance a task. A feature with tasks hears this base and asks <see cref="Conditions"/>.</summary>
public abstract record Deed;

/// <summary>Once for each day on which the player is there or a match of theirs ends, after the turns of the calendar.</summary>
public sealed record DayVisited : Deed;

public sealed record LevelChanged(uint Level) : Deed;

public sealed record RatingChanged(uint Rating) : Deed;

public sealed record PictureShared : Deed;

/// <summary>The player opened a screen that reports it, by the number that tasks lead to it with.</summary>
public sealed record ScreenVisited(uint Screen) : Deed;

public sealed record WheelTurned(uint Turns) : Deed;

/// <summary>How many tasks are finished now, of those that conditions of this type count.</summary>
public sealed record TasksFinished(CONDTYPE CountedBy, uint Count) : Deed;
