using System.Text.RegularExpressions;

namespace Vexmoor.Engine;

/// <summary>One template file while it is read: its parameters, its objects by name, and where its faults go.</summary>
internal sealed partial class TemplateScope(TemplateEnvironment environment, string template)
{
    public TemplateEnvironment Environment => environment;

    public Dictionary<string, string> Parameters { get; } = [];

    public SceneObject? Root { get; set; }

    /// <summary>The line of the value that is being read.</summary>
    public int Line { get; private set; }

    /// <summary>The object below <paramref name="holder"/> with that name or path.</summary>
    public static SceneObject RequireDescendant(SceneObject holder, string path) =>
        FindBelow(holder, path) ?? throw new FormatException(Spelling.Unknown("object", path, NamesIn(holder)));

    public void Report(int line, string message) => environment.Report(template, line, message);

    /// <summary>Reports a wrong value instead of giving up on the whole template.</summary>
    public void Try(int line, Action read)
    {
        try
        {
            Line = line;
            read();
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or ArgumentException)
        {
            Report(line, exception.Message);
        }
    }

    /// <summary>Puts in the values of the parameters written as {name}.</summary>
    public string Expand(string text) => Parameters.Count == 0 || !text.Contains('{')
        ? text
        : Parameter().Replace(text, match => Parameters.GetValueOrDefault(match.Groups[1].Value, match.Value));

    public Asset RequireAsset(string name, Type type) => environment.FindAsset(name, type)
        ?? throw new FormatException(Spelling.Unknown(type.Name.ToLowerInvariant(), name, environment.AssetNames(type)));

    /// <summary>The nearest object of that name or path: below <paramref name="from"/> first, then below each object above it.</summary>
    public SceneObject RequireObject(SceneObject from, string path)
    {
        if (path == ".." && from != Root && from.Transform.Parent is { } parent)
            return parent.SceneObject;

        for (SceneObject? holder = from; holder != null; holder = holder == Root ? null : holder.Transform.Parent?.SceneObject)
        {
            if (path is "" || holder.Name == path)
                return holder;
            if (FindBelow(holder, path) is { } found)
                return found;
        }
        throw new FormatException(Spelling.Unknown("object", path, NamesIn(Root ?? from)));
    }

    private static SceneObject? FindBelow(SceneObject holder, string path)
    {
        Transform? found = holder.Transform;
        foreach (string name in path.Split('/'))
            found = found?.Find(name) ?? found?.FindDescendant(name);
        return found?.SceneObject;
    }

    private static IEnumerable<string> NamesIn(SceneObject tree) =>
        tree.GetComponentsInChildren<Transform>(includeInactive: true).Select(transform => transform.Name);

    [GeneratedRegex(@"\{([A-Za-z]\w*)\}")]
    private static partial Regex Parameter();
}
