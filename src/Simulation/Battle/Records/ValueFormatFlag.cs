namespace Vexmoor.Simulation;

/// <summary>How a description writes a number. A member path begins with the sum of these between two percent signs.</summary>
[Flags]
public enum ValueFormatFlag : uint
{
    Abs = 1,
    Percent = 2,
    Permillage = 4,
    Floor = 8,
    Ceil = 16,
    MulThousand = 32,
    DivThousand = 64,
    RemoveEndZero = 128,

    /// <summary>With F0 to F3: commas between thousands.</summary>
    Commas = 256,

    F0 = 1024,
    F1 = 2048,
    F2 = 4096,
    F3 = 8192,
    FX = F0 | F1 | F2 | F3,
}
