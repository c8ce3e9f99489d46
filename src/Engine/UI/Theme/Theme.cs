/*
 * Turns the token file into lookup tables and answers queries by name. Load flattens the JSON tree
 * into dotted paths, sorted into numbers, colours and words, and then builds text styles and
 * motions out of those. The public lookups pass through Loaded, which reads the file the first
 * time one is needed. The tables are static and shared, and an unknown name throws an
 * ArgumentException that is given the known names, except in TryParseColor, which returns false.
 */
using System.Globalization;
using System.Text.Json;

namespace Vexmoor.Engine;

/// <summary>A named size, weight and line height of text.</summary>
public readonly record struct TextStyle(float Size, FontWeight Weight, float Line);

/// <summary>
/// The values of tokens.json by their dotted paths: "space.md", "quality.3.text". Colours drop a leading "color." or "role."
/// ("lantern.300", "text.soft"), and the bare name of a family means its shade 500.
/// </summary>
public static class Theme
{
    private static readonly Dictionary<string, Color> _colors = new() { ["white"] = Core.Color.White, ["clear"] = Core.Color.Clear };
    private static readonly Dictionary<string, float> _numbers = [];
    private static readonly Dictionary<string, string> _words = [];
    private static readonly Dictionary<string, TextStyle> _styles = [];
    private static readonly Dictionary<string, ThemeMotion> _motions = [];
    private static bool _isLoaded;

    public static IEnumerable<string> ColorNames => Loaded(_colors).Keys;

    public static IEnumerable<string> StyleNames => Loaded(_styles).Keys;

    public static Color Color(string name) =>
        TryParseColor(name, out Color color) ? color : throw new ArgumentException(Spelling.Unknown("colour", name, ColorNames));

    public static float Number(string path) => Find(_numbers, "theme value", path);

    public static TextStyle Style(string name) => Find(_styles, "text style", name);

    public static ThemeMotion Motion(string name) => Find(_motions, "motion", name);

    /// <summary>Reads "#rrggbb", "#rrggbbaa" or a colour's name, optionally with an opacity in percent: "ink/60".</summary>
    public static bool TryParseColor(ReadOnlySpan<char> text, out Color color)
    {
        // Only the first slash splits, so the part before it has none and the recursion below goes
        // one level deep. "ink/60" takes the colour "ink" and multiplies its alpha by 0.6.
        int slash = text.IndexOf('/');
        if (slash < 0)
        {
            // The lookup by span finds the name without making a string of it.
            return Core.Color.TryParse(text, out color)
                || Loaded(_colors).GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);
        }

        if (!TryParseColor(text[..slash], out color)
            || !float.TryParse(text[(slash + 1)..], CultureInfo.InvariantCulture, out float percent))
        {
            return false;
        }

        color.A *= percent / 100;
        return true;
    }

    /// <summary>Reads the tokens. The game never calls this: it finds them in the content folder on first use.</summary>
    public static void Load(string json)
    {
        // Set before any reading, because Number below goes through Loaded, which would otherwise
        // start Load again.
        _isLoaded = true;
        using var tokens = JsonDocument.Parse(json);
        foreach (JsonProperty group in tokens.RootElement.EnumerateObject())
        {
            // Both groups get an empty prefix and so share one set of names; where a path occurs
            // in both, the later one wins.
            Flatten(group.Name is "color" or "role" ? "" : group.Name, group.Value);
        }

        // Styles and motions come after the whole tree is flattened, since they look up finished
        // paths, and a motion also needs the "ease" group, wherever that stands in the file.
        foreach (string name in Members("type"))
        {
            _styles[name] = new TextStyle(Number($"type.{name}.size"), (FontWeight)Number($"type.{name}.weight"),
                Number($"type.{name}.line"));
        }

        foreach (string name in Members("motion"))
        {
            _motions[name] = ReadMotion($"motion.{name}");
        }
    }

    private static T Loaded<T>(T table)
    {
        if (!_isLoaded)
        {
            Load(File.ReadAllText(Path.Combine(Assets.ContentFolder, "tokens.json")));
        }

        return table;
    }

    /// <summary>
    /// The table is filled in place, so the reference passed in before loading already sees the new
    /// entries.
    /// </summary>
    private static T Find<T>(Dictionary<string, T> table, string what, string name) =>
        Loaded(table).TryGetValue(name, out T? value) ? value : throw new ArgumentException(Spelling.Unknown(what, name, table.Keys));

    /// <summary>
    /// The second part of each number's path, once per name: "type.body.size" and "type.body.line"
    /// both give "body". An entry is found only if it holds a number, and a number directly under
    /// the group would be taken for an entry.
    /// </summary>
    private static IEnumerable<string> Members(string group) =>
        _numbers.Keys.Select(path => path.Split('.')).Where(parts => parts[0] == group).Select(parts => parts[1]).Distinct();

    private static ThemeMotion ReadMotion(string path)
    {
        // The motion names its curve, whose four numbers lie at "ease.<name>.0" to
        // "ease.<name>.3": the first two are one control point, the last two the other. Times are
        // divided by 1000, so 250 becomes 0.25 seconds.
        string ease = "ease." + _words[path + ".ease"];
        return new ThemeMotion(Number(path + ".ms") / 1000, Pair(ease, 0, 0), Pair(ease, 2, 0))
        {
            Alpha = Pair(path + ".alpha", 0, 1),
            Scale = Pair(path + ".scale", 0, 1),
            MoveX = Pair(path + ".moveX", 0, 0),
            MoveY = Pair(path + ".moveY", 0, 0),
            Turn = _numbers.GetValueOrDefault(path + ".turn"),
            Stagger = _numbers.GetValueOrDefault(path + ".stagger") / 1000,
        };
    }

    /// <summary>
    /// Each half falls back on its own. The fallback is the value that changes nothing: 1 for alpha
    /// and scale, 0 for movement.
    /// </summary>
    private static Vector2 Pair(string path, int first, float absent) =>
        new(_numbers.GetValueOrDefault($"{path}.{first}", absent), _numbers.GetValueOrDefault($"{path}.{first + 1}", absent));

    private static void Flatten(string path, JsonElement value)
    {
        switch (value.ValueKind)
        {
            case JsonValueKind.Object:
                foreach (JsonProperty member in value.EnumerateObject())
                {
                    Flatten(path.Length == 0 ? member.Name : $"{path}.{member.Name}", member.Value);
                }

                break;
            case JsonValueKind.Array:
                foreach ((int index, JsonElement item) in value.EnumerateArray().Index())
                {
                    Flatten($"{path}.{index}", item);
                }

                break;
            case JsonValueKind.Number:
                _numbers[path] = value.GetSingle();
                break;
            // This case must stand before the plain string case, or colours would end up among the
            // words. "lantern.500" is stored under that path and as "lantern"; for other shades
            // both keys are the same.
            case JsonValueKind.String when Core.Color.TryParse(value.GetString(), out Color color):
                _colors[path] = _colors[path.EndsWith(".500", StringComparison.Ordinal) ? path[..^4] : path] = color;
                break;
            case JsonValueKind.String:
                _words[path] = value.GetString()!;
                break;
        }
    }
}
