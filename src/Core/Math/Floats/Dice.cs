namespace Vexmoor.Core;

/// <summary>Deterministic random numbers for recipes.</summary>
public static class Dice
{
    /// <summary>From 0 up to 1, always the same for the same three numbers.</summary>
    public static float Hash(int a, int b, int c)
    {
        uint hash = (uint)(a * 374761393 + b * 668265263 + c * 974634777);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) >> 8) / 16777216f;
    }
}
