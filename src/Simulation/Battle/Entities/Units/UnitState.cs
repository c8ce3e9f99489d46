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

[Flags]
public enum UnitTypeFlag : uint
{
    None = 0,
    Chessman = 1,
    Hero = 1024,
    WildMonster = 2048,
    SummonMonster = 4096,

    /// <summary>Stored records rely on this being the same as <see cref="Chessman"/>, not the union of all.</summary>
    AllUnit = Chessman,
}
