/*
 * Turns scene nodes into lines that pair a verb with a target name. Lines walks the nodes,
 * Describe decides whether each one earns a line and which verb fits, and Line formats it.
 * Controls that are board places are skipped there; the taken places come last, and only when the
 * whole screen is listed.
 */
namespace Vexmoor.Driving;

/// <summary>Describes the screen in lines of text. What is covered or out of view is left out.</summary>
internal static class Listing
{
    public static IEnumerable<string> Lines(Transform? within)
    {
        List<string> lines = within == null ? [Targets.OpenWindows()] : [];
        foreach (Transform node in Shown.Nodes(within))
        {
            if (Describe(node) is { } line)
            {
                lines.Add(line);
            }
        }

        return within == null ? lines.Concat(Places.Taken().Select(place => $"drag    {place}")) : lines;
    }

    private static string? Describe(Transform node)
    {
        var target = Target.Of(node);
        if (Shown.IsControl(node))
        {
            bool isOff = target is WidgetTarget { IsSwitchedOff: true, IsInView: true, IsCovered: false };
            return isOff ? Line("off", node) : !Places.IsPlace(node) && target.Aim().IsPossible ? Line(VerbFor(node), node) : null;
        }

        // Text whose target has a Control gets no "read" line of its own.
        bool isLabel = Shown.TextOf(node) != null && target.Control == null;
        if (!(isLabel || node.GetComponent<ScrollView>() != null) || target is not WidgetTarget { IsInView: true, IsCovered: false })
        {
            return null;
        }

        return isLabel ? Line("read", node) : $"scroll  {Targets.NameOf(node)}";
    }

    private static string VerbFor(Transform node) => node.GetComponent<Selectable>() switch
    {
        InputField => "type",
        Slider or Scrollbar => "drag",
        _ => "tap",
    };

    private static string Line(string verb, Transform node)
    {
        string words = Shown.WordsIn(node) is { Length: > 0 } text ? $"  \"{text}\"" : "";
        string state = node.GetComponent<Toggle>() is { Value: true } ? "  (on)" : "";
        // Padding to eight columns matches the literal "drag" and "scroll" prefixes above: "tap"
        // gets five spaces, as "scroll" has two.
        return $"{verb,-8}{Targets.NameOf(node)}{words}{state}";
    }
}
