/*
 * Turns a quality number into a sprite or text colour. The names are built once, when the class is
 * first used, and each lookup goes through Pick before the asset or theme is asked.
 */
namespace Vexmoor.Client;

/// <summary>Sprites and colours of the five qualities, counted from 0. An item's quality counts from 1: subtract one.</summary>
public static class QualityLook
{
    private const int Count = 5;

    /// <summary>
    /// The first table holds "cell-q0" to "cell-q4"; each needs a matching asset.
    /// </summary>
    private static readonly string[] Cells = Names("cell-q{0}"), Cards = Names("card-q{0}"), Pennants = Names("pennant-q{0}");
    private static readonly string[] TextColors = Names("quality.{0}.text");

    public static Sprite? Cell(int quality) => Assets.Load<Sprite>(Pick(Cells, quality));

    public static Sprite? Card(int quality) => Assets.Load<Sprite>(Pick(Cards, quality));

    public static Sprite? Pennant(int quality) => Assets.Load<Sprite>(Pick(Pennants, quality));

    public static Color TextColor(int quality) => Theme.Color(Pick(TextColors, quality));

    /// <summary>
    /// Out-of-range qualities take the nearest end: -1 gives the entry for 0, and 7 the one for 4.
    /// </summary>
    private static string Pick(string[] names, int quality) => names[Math.Clamp(quality, 0, Count - 1)];

    private static string[] Names(string format) => [.. Enumerable.Range(0, Count).Select(quality => Text.Fill(format, [quality]))];
}
