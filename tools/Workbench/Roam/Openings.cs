namespace Vexmoor.Workbench;

/// <summary>Remembers which taps have opened the pages that are open now.</summary>
internal sealed class Openings
{
    private const string PathMark = "  # ";

    private readonly Stack<(string Tap, HashSet<string> Windows)> _taps = [];
    private Sight? _before;
    private string[] _step = [];

    /// <param name="sight">What is seen before the step.</param>
    public void Note(Sight sight, string[] step)
    {
        _before = sight;
        _step = step;
    }

    /// <summary>The tap that has opened the foremost page, if it can be taken back and tried again. What it opens holds no form.</summary>
    public string? Last(Sight sight)
    {
        while (_taps.TryPeek(out (string Tap, HashSet<string> Windows) last) && !last.Windows.IsSubsetOf(sight.Windows))
        {
            _taps.Pop();
        }

        if (_before != null && _step is [var tap, ..] && tap.StartsWith("tap at:", StringComparison.Ordinal) && tap.Contains(PathMark)
            && sight.Windows.Except(_before.Windows).ToHashSet() is { Count: > 0 } opened)
        {
            _taps.Push((tap, opened));
        }

        // A row may stand for something else by now.
        return _taps.TryPeek(out (string Tap, HashSet<string>) opening) && !opening.Tap.Contains("/Viewport/", StringComparison.Ordinal)
            && !sight.Handles.Exists(handle => handle.Kind is HandleKind.Field or HandleKind.Slider)
            ? opening.Tap
            : null;
    }

    /// <summary>Whether the same tap would reach the same control.</summary>
    public static bool CanRepeat(string tap, Sight sight) =>
        sight.Handles.Exists(handle => tap == $"tap {handle.Target}{PathMark}{handle.Path}");
}
