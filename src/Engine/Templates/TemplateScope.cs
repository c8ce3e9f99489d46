using System.Text.RegularExpressions;

namespace Vexmoor.Engine;

/// <summary>One template file while it is read: its parameters, its objects by name, and where its faults go.</summary>
internal sealed partial class TemplateScope(TemplateEnvironment environment, string template)
{
    private readonly Dictionary<string, (string Value, Origin? GivenAt)> _parameters = [];

    // Where the value that is being read was written, when a use of this template gave a part of it.
    private Origin? _givenAt;
    private int _line;

    public TemplateEnvironment Environment => environment;

    public SceneObject? Root { get; set; }

    /// <summary>The object below <paramref name="holder"/> with that name or path.</summary>
    public static SceneObject RequireDescendant(SceneObject holder, string path) =>
        FindBelow(holder, path) ?? throw new FormatException(Spelling.Unknown("object", path, NamesIn(holder)));

    public void Report(int line, string message) => environment.Report(template, line, message);

    /// <summary>Reports a wrong value instead of giving up on the whole template.</summary>
    public void Try(int line, Action read)
    {
        try
        {
            (_line, _givenAt) = (line, null);
            read();
        }
        catch (Exception exception)
        {
            ReportValue(exception.Message);
        }
    }

    /// <summary>Reports a fault of the current value at the file and line where that value was written.</summary>
    public void ReportValue(string message)
    {
        if (_givenAt is { } origin)
        {
            environment.Report(origin.Template, origin.Line, $"{message} It comes from '{origin.Parameter}', given to {template}.");
        }
        else
        {
            Report(_line, message);
        }
    }

    /// <summary>Sets a parameter to the text of an attribute that stands in the file of <paramref name="writer"/>.</summary>
    public void SetParameter(MarkupAttribute attribute, TemplateScope writer)
    {
        string value = "";
        writer.Try(attribute.Line, () => value = writer.Expand(attribute.Value));
        _parameters[attribute.Name] = (value, writer._givenAt ?? (writer == this ? null : writer.OriginOf(attribute)));
    }

    /// <summary>Puts in the values of the parameters written as {name}.</summary>
    public string Expand(string text) =>
        _parameters.Count == 0 || !text.Contains('{') ? text : Parameter().Replace(text, match => ValueOf(match.Groups[1].Value));

    public Asset RequireAsset(string name, Type type) => environment.FindAsset(name, type)
        ?? throw new FormatException(Spelling.Unknown(type.Name.ToLowerInvariant(), name, environment.AssetNames(type)));

    /// <summary>The nearest object of that name or path: below <paramref name="from"/> first, then below each object above it.</summary>
    public SceneObject RequireObject(SceneObject from, string path)
    {
        if (path == ".." && from != Root && from.Transform.Parent is { } parent)
        {
            return parent.SceneObject;
        }

        for (SceneObject? holder = from; holder != null; holder = holder == Root ? null : holder.Transform.Parent?.SceneObject)
        {
            if (path is "" || holder.Name == path)
            {
                return holder;
            }

            if (FindBelow(holder, path) is { } found)
            {
                return found;
            }
        }
        throw new FormatException(Spelling.Unknown("object", path, NamesIn(Root ?? from)));
    }

    private Origin OriginOf(MarkupAttribute attribute) => new(template, attribute.Line, attribute.Name);

    private string ValueOf(string name)
    {
        if (!_parameters.TryGetValue(name, out (string Value, Origin? GivenAt) parameter))
        {
            _givenAt = null;
            throw new FormatException(Spelling.Unknown("parameter", name, _parameters.Keys));
        }

        _givenAt ??= parameter.GivenAt;
        return parameter.Value;
    }

    private static SceneObject? FindBelow(SceneObject holder, string path)
    {
        Transform? found = holder.Transform;
        foreach (string name in path.Split('/'))
        {
            found = found?.Find(name) ?? found?.FindDescendant(name);
        }

        return found?.SceneObject;
    }

    private static IEnumerable<string> NamesIn(SceneObject tree) =>
        tree.GetComponentsInChildren<Transform>(includeInactive: true).Select(transform => transform.Name);

    [GeneratedRegex(@"\{([A-Za-z]\w*)\}")]
    private static partial Regex Parameter();

    private sealed record Origin(string Template, int Line, string Parameter);
}
