using System.Text.RegularExpressions;

namespace Vexmoor.Driving;

/// <summary>What the screen says at one moment, but for its clocks, to be compared with what it says later.</summary>
public sealed partial class PageWords
{
    private const int MostLines = 6;

    private readonly List<(string Path, string Words)> _texts =
    [
        .. from node in Shown.Nodes()
           where Canvas.RootOf(node) is { Mode: CanvasMode.Screen }
           let text = Shown.TextOf(node)
           where text != null
           select (Shown.PathOf(node), Clock().Replace(Shown.WordsOf(text), "…")),
    ];

    /// <summary>The texts that only one of the two has. Empty when they are equal.</summary>
    public string DifferenceTo(PageWords later) => string.Join("\n  ",
    [
        .. Without(_texts, later._texts).Take(MostLines).Select(text => $"- {text.Path}: {text.Words}"),
        .. Without(later._texts, _texts).Take(MostLines).Select(text => $"+ {text.Path}: {text.Words}"),
    ]);

    /// <summary>Whether only numbers differ. Other words may also mean that something else is chosen.</summary>
    public bool DiffersInNumbers(PageWords later) => DifferenceTo(later) != "" && WithoutNumbers().SequenceEqual(later.WithoutNumbers());

    private static List<(string Path, string Words)> Without(List<(string, string)> texts, List<(string, string)> others)
    {
        List<(string, string)> left = [.. texts];
        others.ForEach(other => left.Remove(other));
        return left;
    }

    [GeneratedRegex(@"\d{4}-\d\d-\d\d[-\d]*|\d+:\d\d(:\d\d)?|\d+\s?(d|h|min|s)\b|\d+(天|小时|分|秒)")]
    private static partial Regex Clock();

    [GeneratedRegex(@"\d+([,.]\d+)*")]
    private static partial Regex Number();

    private IEnumerable<(string Path, string Words)> WithoutNumbers() => _texts.Select(text => (text.Path, Number().Replace(text.Words, "#")));
}
