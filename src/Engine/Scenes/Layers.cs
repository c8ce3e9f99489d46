/*
 * Gives layers by name, either as a number or as a mask in which bit n stands for layer n.
 */
namespace Vexmoor.Engine;

/// <summary>The 32 layers by which cameras and rays choose objects.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int IgnoreRays = 2;
    public const int UI = 5;
    public const int Hidden = 8;
    public const int OutLine = 10;

    public const int AllMask = ~0;
    /// <summary>
    /// The shift gives 4, and its complement clears bit 2 alone.
    /// </summary>
    public const int DefaultRayMask = ~(1 << IgnoreRays);

    private static readonly Dictionary<string, int> ByName = new()
    {
        ["Default"] = Default,
        ["IgnoreRays"] = IgnoreRays,
        ["UI"] = UI,
        ["Hidden"] = Hidden,
        ["UIChess"] = 9,
        ["OutLine"] = OutLine,
        ["MainScene"] = 11,
    };

    public static IEnumerable<string> Names => ByName.Keys;

    /// <summary>-1 for an unknown name.</summary>
    public static int NameToLayer(string name) => ByName.GetValueOrDefault(name, -1);

    public static int MaskOf(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
        {
            // An unknown name adds no bit. NameToLayer would not do here, since shifting by its -1
            // sets bit 31. "UI" and "Hidden" give 32 | 256 = 288.
            mask |= ByName.TryGetValue(name, out int layer) ? 1 << layer : 0;
        }

        return mask;
    }
}
