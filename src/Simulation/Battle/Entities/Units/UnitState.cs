namespace Vexmoor.Simulation;

/// <summary>The life of a unit. It counts as alive in <see cref="Born"/> and <see cref="Alive"/>.</summary>
public enum UnitState
{
    Invalid,
    Born,
    Alive,
    Dying,
    Dead,
    DieEnd,
}

public enum DeathReason
{
    Logic,
    Hp,
    Terrain,
    Unknown,
}

/// <summary>The kinds of units.</summary>
[Flags]
public enum UnitTypeFlag : uint
{
    None = 0,

    /// <summary>A piece: what a ComChessmanUnit is when its record names no other kind.</summary>
    Chessman = 1,

    /// <summary>Free for special units, such as one whose killing brings gold.</summary>
    Hero = 1024,

    /// <summary>A beast of the rounds against beasts.</summary>
    WildMonster = 2048,

    /// <summary>Called by a skill.</summary>
    SummonMonster = 4096,

    /// <summary>Stored records rely on this being the same as <see cref="Chessman"/>, not the union of all.</summary>
    AllUnit = Chessman,
}
