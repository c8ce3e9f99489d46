namespace Vexmoor.Engine;

/// <summary>
/// Reads the markup of an animation controller; see content/controllers/README.md. A faulty element is reported and left out.
/// </summary>
public sealed class ControllerReader(Action<int, string> report)
{
    private AnimatorParameter[] _parameters = [];
    private AnimatorState[] _states = [];

    public AnimatorController Read(MarkupElement root)
    {
        string[] kinds = Enum.GetNames<AnimatorParameterKind>();
        Allow(root, [], [.. kinds, "State", "Transition"]);
        _parameters = [.. ReadAll(root, ReadParameter, kinds).DistinctBy(parameter => parameter.Name)];
        _states = [.. ReadAll(root, ReadState, "State").DistinctBy(state => state.Name)];
        return new AnimatorController(_states, _parameters, ReadAll(root, ReadTransition, "Transition"));
    }

    private static string Required(MarkupElement element, string name) =>
        element[name] ?? throw new FormatException($"<{element.Tag}> needs '{name}'.");

    private static T Optional<T>(MarkupElement element, string name, T fallback) =>
        element[name] is { } text ? ValueParser.Parse<T>(text) : fallback;

    private static string Known(string what, string name, IEnumerable<string> names) =>
        names.Contains(name) ? name : throw new FormatException(Spelling.Unknown(what, name, names));

    private static Vector4 ReadValue(string text, string field)
    {
        if (bool.TryParse(text, out bool flag))
        {
            return Numbers<bool>.Pack(flag);
        }

        if (text is [not ('-' or '.' or (>= '0' and <= '9')), ..])
        {
            return ValueParser.Parse<Color>(text).ToVector();
        }

        float[] numbers = ValueParser.Numbers(text, 1, 2, 3, 4);
        return numbers is not [float single] ? new Vector4([.. numbers, 0f, 0f])
            : field == "rotation" ? new Vector4(0f, 0f, single, 0f)
            : new Vector4(single);
    }

    private T[] ReadAll<T>(MarkupElement parent, Func<MarkupElement, T> read, params string[] tags)
    {
        var all = new List<T>();
        foreach (MarkupElement element in parent.Children.Where(child => tags.Contains(child.Tag)))
        {
            try
            {
                all.Add(read(element));
            }
            catch (FormatException exception)
            {
                report(element.Line, exception.Message);
            }
        }
        return [.. all];
    }

    private void Allow(MarkupElement element, string[] attributes, params string[] children)
    {
        foreach (MarkupAttribute attribute in element.Attributes.Where(attribute => !attributes.Contains(attribute.Name)))
        {
            report(attribute.Line, Spelling.Unknown("attribute", attribute.Name, attributes));
        }

        foreach (MarkupElement child in element.Children.Where(child => !children.Contains(child.Tag)))
        {
            report(child.Line, Spelling.Unknown("element", child.Tag, children));
        }
    }

    private string KnownParameter(string name) => Known("parameter", name, _parameters.Select(parameter => parameter.Name));

    private string KnownState(string name) => Known("state", name, _states.Select(state => state.Name));

    private AnimatorParameter ReadParameter(MarkupElement element)
    {
        Allow(element, ["name", "value"]);
        return new AnimatorParameter(Required(element, "name"), Enum.Parse<AnimatorParameterKind>(element.Tag),
            ReadValue(element["value"] ?? "0", "").X);
    }

    private AnimatorState ReadState(MarkupElement element)
    {
        Allow(element, ["name", "length", "loop", "speed", "speedParameter"], "Track", "Event");
        string name = Required(element, "name");
        float length = 0f;
        Track[] tracks = ReadAll(element, track => ReadTrack(track, ref length), "Track");
        var clip = new TrackClip(name, Optional(element, "length", length), Optional(element, "loop", false),
            ReadAll(element, ReadEvent, "Event"), tracks);
        return new AnimatorState(name, clip, Optional(element, "speed", 1f),
            element["speedParameter"] is { } speed ? KnownParameter(speed) : null);
    }

    private AnimationEvent ReadEvent(MarkupElement element)
    {
        Allow(element, ["time", "name"]);
        return new AnimationEvent(Optional(element, "time", 0f), Required(element, "name"));
    }

    private Track ReadTrack(MarkupElement element, ref float length)
    {
        Allow(element, ["target", "value"], "Key");
        if (Required(element, "target").Split('.') is not [['#', .. string path], string field])
        {
            throw new FormatException("A target is written '#Object.field', or '#.field' for the animator's own object.");
        }

        TrackKey ReadKey(MarkupElement key) =>
            new(Optional(key, "time", 0f), ReadValue(Required(key, "value"), field), Optional(key, "ease", Ease.InOutQuad));
        foreach (MarkupElement key in element.Children)
        {
            Allow(key, ["time", "value", "ease"]);
        }

        TrackKey[] keys = ReadAll(element, ReadKey, "Key") is [_, ..] written ? [.. written.OrderBy(key => key.Time)] : [ReadKey(element)];
        length = MathF.Max(length, keys[^1].Time);
        return new Track(path, field, keys);
    }

    private AnimatorTransition ReadTransition(MarkupElement element)
    {
        Allow(element, ["from", "to", "when", "exitTime", "seconds"]);
        AnimatorCondition[] conditions = [.. (element["when"]?.Split(',', StringSplitOptions.TrimEntries) ?? []).Select(ReadCondition)];
        return new AnimatorTransition(
            element["from"] is { } from ? KnownState(from) : null,
            KnownState(Required(element, "to")),
            conditions,
            element["exitTime"] == null && conditions.Length > 0 ? null : Optional(element, "exitTime", 1f),
            Optional(element, "seconds", 0f));
    }

    private AnimatorCondition ReadCondition(string text) => text.Split(' ') switch
    {
        [string flag] => AnimatorCondition.Is(KnownParameter(flag), true),
        ["not", string flag] => AnimatorCondition.Is(KnownParameter(flag), false),
        [string name, ("is" or "not" or "above" or "below") and string test, string value] => new AnimatorCondition(
            KnownParameter(name), test == "above" ? 1 : test == "below" ? -1 : 0, ValueParser.Parse<float>(value),
            IsNegated: test == "not"),
        _ => throw new FormatException($"'{text}' is no condition. Write 'Flag', 'not Flag' or 'Count is|not|above|below 2'."),
    };
}
