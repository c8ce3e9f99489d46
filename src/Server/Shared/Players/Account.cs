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

    /// <summary>The last day whose events the account has had; 0 before its first.</summary>
    public int LastDay { get; set; }
}
