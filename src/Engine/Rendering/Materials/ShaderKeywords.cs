namespace Vexmoor.Engine;

/// <summary>Gives each keyword that a shader declares one bit of a set.</summary>
internal static class ShaderKeywords
{
    private static readonly List<string> Names = [];

    /// <summary>Set when a mesh is drawn, and not when geometry comes ready in world space.</summary>
    public static readonly ulong Mesh = Declare("MESH");

    public static readonly ulong LowDetail = Declare("LOW_DETAIL");

    /// <summary>0 for a keyword that no shader declares.</summary>
    public static ulong Bit(string keyword)
    {
        Shader.LoadBuiltIn();
        return Names.IndexOf(keyword) is >= 0 and var index ? 1UL << index : 0;
    }

    public static ulong With(ulong set, string keyword, bool on) => on ? set | Bit(keyword) : set & ~Bit(keyword);

    public static ulong Declare(string keyword)
    {
        if (!Names.Contains(keyword))
        {
            Names.Add(Names.Count < 64 ? keyword : throw new InvalidOperationException($"'{keyword}' is the 65th shader keyword."));
        }

        return 1UL << Names.IndexOf(keyword);
    }

    public static string Defines(ulong set) =>
        string.Concat(Names.Where((_, i) => (set >> i & 1) != 0).Select(name => $"#define {name}\n"));
}
