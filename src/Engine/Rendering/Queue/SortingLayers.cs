namespace Vexmoor.Engine;

/// <summary>The layers that come first in the order of drawing, from back to front.</summary>
public static class SortingLayers
{
    public const int BatchBack = -1;
    public const int Default = 0;
    public const int Ground = 1;
    public const int BatchFront = 2;
    public const int UI = 3;

    /// <summary>For a <see cref="NamesAttribute"/>.</summary>
    public const string NameKind = "sorting layer";

    private static readonly string[] Names = ["BatchBack", "Default", "Ground", "BatchFront", "UI"];

    public static IReadOnlySet<string> AllNames { get; } = Names.ToHashSet();

    /// <summary>An unknown name gives the default layer.</summary>
    public static int FromName(string name) => Array.IndexOf(Names, name) is >= 0 and var index ? index + BatchBack : Default;

    public static string NameOf(int layer) => layer is >= BatchBack and <= UI ? Names[layer - BatchBack] : Names[Default - BatchBack];
}
