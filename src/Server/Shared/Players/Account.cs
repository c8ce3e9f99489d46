namespace Vexmoor.Server;

/// <summary>
/// What every feature may ask of a player. Name, level and rating change through <see cref="Player"/>, which tells the others.
/// </summary>
[Stored("account")]
public sealed class Account
{
    public string Name { get; set; } = "";

    public uint Level { get; set; } = 1;

    /// <summary>Gathered within the level.</summary>
    public uint Experience { get; set; }

    public uint Rating { get; set; }

    /// <summary>Seconds since 1970.</summary>
    public long RegisterTime { get; set; }

    /// <summary>The last day on which the account was seen; 0 before its first.</summary>
    public int LastDay { get; set; }

    /// <summary>The day up to which weeks and seasons have turned. It lies ahead of today when the machine's clock is or was wrong.</summary>
    public int TurnedDay { get; set; }
}
