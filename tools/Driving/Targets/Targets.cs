/*
 * Turns a written target into nodes of the scene, a node into a short target, and a failed target
 * into a message. A target is either a place, looked up through Places, or a path of steps split
 * at slashes. Each step is matched by name or shown text at any depth below the matches of the
 * step before, and a step may end in an index. NameOf writes names and indexes that Match has to
 * read back, so the two must keep to the same names and order.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Vexmoor.Driving;

/// <summary>Between the way a target is written and what it names in the scene.</summary>
internal static partial class Targets
{
    public static List<Target> FindAll(string target)
    {
        // A target of this form is settled here. When there is no such place the result is empty,
        // and it is not tried as a name.
        if (Place().Match(target) is { Success: true } place)
        {
            // The pattern uses the group twice, so its captures hold one or both numbers:
            // "at:120,45" gives [120, 45]. At most five digits each keeps them within an int.
            int[] numbers = [.. place.Groups["number"].Captures.Select(number => int.Parse(number.Value, CultureInfo.InvariantCulture))];
            return Places.Find(place.Groups["kind"].Value, numbers) is { } found ? [found] : [];
        }

        List<Transform> all = Shown.Nodes();
        // A text such as "3/5" is first sought as a "5" below a "3", and matched whole only when
        // that finds nothing.
        List<Transform> nodes = Follow(target, all);

        // A shown text may have a slash in it.
        return [.. (nodes is [] && target.Contains('/') ? Match(target, all) : nodes).Select(Target.Of)];
    }

    /// <summary>A short target that names this node and no other.</summary>
    public static string NameOf(Transform node)
    {
        if (Shown.WindowOf(node) is not { } window || window == node)
        {
            return Shown.NameOf(node);
        }

        List<Transform> namesakes = Named(Shown.NameOf(node), Shown.Nodes(window));
        if (namesakes.Count == 1)
        {
            return $"{Shown.NameOf(window)}/{Shown.NameOf(node)}";
        }

        // The widest part of the window that holds no namesake tells them apart: a row, or a widget.
        Transform part = Shown.Upwards(node).TakeWhile(above => namesakes.Count(other => other.IsChildOf(above)) <= 1).LastOrDefault(node);
        // Each further call names a node higher up, so the recursion ends at the window. The
        // button in the second of three like rows may become "Shop/List/Row[1]/Buy".
        if (part != node)
        {
            return $"{NameOf(part)}/{Shown.NameOf(node)}";
        }

        Transform parent = node.Parent!;
        // Here the parent holds another namesake, or the node has one inside it. The index counts
        // from 0 over the namesakes at any depth below the parent, not just its children.
        List<Transform> siblings = InReadingOrder(Named(Shown.NameOf(node), Shown.Nodes(parent)));
        return $"{NameOf(parent)}/{Shown.NameOf(node)}[{siblings.IndexOf(node)}]";
    }

    /// <summary>Says where the path was lost, and what is near.</summary>
    public static string Miss(string target)
    {
        List<Transform> scope = Shown.Nodes();
        // FindAll returns nodes outside the view too, so a match rules out a wrong name.
        if (FindAll(target) is [_, ..])
        {
            return $"'{target}' is off screen or scrolled out of view.";
        }

        if (Place().IsMatch(target))
        {
            return $"There is no '{target}'. {OpenWindows()}";
        }

        string[] steps = target.Split('/');
        int found = 0;
        // The last step is not tried, as the whole path has already failed, and so steps[found]
        // always exists. "Shop/Lst/Buy" stops at found = 1, with the scope below Shop, and "Lst"
        // is reported.
        while (found < steps.Length - 1 && Match(steps[found], scope) is [_, ..] nodes)
        {
            scope = Below(nodes);
            found++;
        }

        List<string> names = [.. scope.Where(node => node is RectTransform || node.GetComponent<Collider>() != null).Select(Shown.NameOf)
            .Concat(scope.Select(Shown.TextOf).OfType<Text>().Select(Shown.WordsOf)).Distinct()];
        List<string> near = [];
        // Names already chosen are taken out, so each round gives the next nearest.
        while (near.Count < 4 && Spelling.Nearest(steps[found], names.Except(near)) is { } nearest)
        {
            near.Add(nearest);
        }

        string where = found == 0 ? "" : $" in '{string.Join('/', steps[..found])}'";
        string hint = near is [] ? "" : $" Near: {string.Join(", ", near.Select(name => $"'{name}'"))}.";
        return $"No '{steps[found]}' is shown{where}.{hint} {OpenWindows()}";
    }

    public static string OpenWindows() => "Open windows: "
        + string.Join(", ", Shown.Nodes().Where(node => node.GetComponent<IUIMenu>() != null).Select(Shown.NameOf).DefaultIfEmpty("none"))
        + ".";

    private static List<Transform> Follow(string path, List<Transform> all)
    {
        List<Transform>? nodes = null;
        foreach (string step in path.Split('/'))
        {
            nodes = Match(step, nodes == null ? all : Below(nodes));
        }

        return nodes!;
    }

    /// <summary>
    /// Matches can lie inside one another. Without Distinct a shared descendant would be listed
    /// twice and shift the indexes.
    /// </summary>
    private static List<Transform> Below(List<Transform> nodes) => [.. nodes.SelectMany(node => Shown.Nodes(node)).Distinct()];

    private static List<Transform> Match(string step, List<Transform> scope)
    {
        // The index applies to what the rest of the step matches in this scope. One past the end
        // gives an empty list, not an error.
        if (Numbered().Match(step) is { Success: true } numbered)
        {
            int index = int.Parse(numbered.Groups[2].Value, CultureInfo.InvariantCulture);
            return [.. InReadingOrder(Match(numbered.Groups[1].Value, scope)).Skip(index).Take(1)];
        }

        if (step.StartsWith('@'))
        {
            return Saying(Localization.GetText(step[1..]), scope);
        }

        // Names come before texts, and Union keeps a node that fits both ways from counting twice.
        return [.. Named(step, scope).Union(Saying(step, scope))];
    }

    private static List<Transform> Named(string name, List<Transform> scope) =>
        scope.FindAll(node => node.Name == name || Shown.NameOf(node) == name);

    /// <summary>A star at either end stands for any text.</summary>
    private static List<Transform> Saying(string pattern, List<Transform> scope)
    {
        // "Buy*" fits "Buy now". Stars work on texts only, since Named compares whole names.
        string core = pattern.Trim('*');
        Func<string, bool> fits = (pattern.StartsWith('*'), pattern.EndsWith('*')) switch
        {
            (true, true) => words => words.Contains(core, StringComparison.Ordinal),
            (true, false) => words => words.EndsWith(core, StringComparison.Ordinal),
            (false, true) => words => words.StartsWith(core, StringComparison.Ordinal),
            _ => words => words == core,
        };
        return scope.FindAll(node => Shown.TextOf(node) is { } text && fits(Shown.WordsOf(text)));
    }

    // A long list uses its rows again, so their order in the tree means nothing.
    private static List<Transform> InReadingOrder(List<Transform> nodes) =>
    [
        .. from node in nodes
           let target = Target.Of(node)
           let middle = target.Middle
           orderby !target.IsInView, MathF.Round(-middle.Y), middle.X
           select node,
    ];

    [GeneratedRegex(@"^(?<kind>at|cell|piece|hand|share):(?<number>\d{1,5})(,(?<number>\d{1,5}))?$")]
    private static partial Regex Place();

    [GeneratedRegex(@"^(.+)\[(\d{1,5})\]$")]
    private static partial Regex Numbered();
}
