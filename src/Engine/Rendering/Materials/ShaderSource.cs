using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;

namespace Vexmoor.Engine;

/// <summary>
/// A shader file: GLSL 3.30 with these lines of our own.
/// <code>
/// #pragma name Sprites/Default
/// #pragma queue 3000            (2000)
/// #pragma blend Premultiplied   (Opaque; see BlendMode)
/// #pragma depth test            (test write; or write, or none)
/// #pragma cull None             (Back)
/// #pragma keywords FOG GRAIN
/// #include "View.glsl"          (an embedded file by its name alone; once for each stage)
/// #pragma vertex                (what stands before belongs to both stages)
/// #pragma fragment
/// </code>
/// "varying" is an output of the vertex stage and an input of the fragment stage. "uniform vec4 _Color = vec4(1);" gives a default.
/// </summary>
internal sealed partial class ShaderSource
{
    private static readonly Dictionary<string, string> Includes = [];

    /// <summary>
    /// Text for both stages, for the vertex stage and for the fragment stage, in that order. _part
    /// picks the one being filled and never goes back to 0.
    /// </summary>
    private readonly StringBuilder[] _parts = [new(), new(), new()];
    private int _part;

    private ShaderSource(string file, string text)
    {
        Name = file;
        Read(text, []);
        foreach (Match match in UniformPattern().Matches(string.Concat(_parts.AsEnumerable())))
        {
            foreach (Match declared in DeclaratorPattern().Matches(match.Groups[1].Value))
            {
                Declare(declared.Groups[1].Value, declared.Groups[2].Value);
            }
        }
    }

    public string Name { get; private set; }

    public int RenderQueue { get; private set; } = RenderQueues.Solid;

    public RenderState State { get; private set; } = RenderState.Solid;

    public ulong Keywords { get; private set; } = ShaderKeywords.Mesh;

    public HashSet<int> Properties { get; } = [];

    public PropertyBlock Defaults { get; } = new();

    public static List<ShaderSource> ReadAll(Assembly assembly)
    {
        string[] files = assembly.GetManifestResourceNames();
        foreach (string? file in files.Where(file => file.EndsWith(".glsl", StringComparison.Ordinal)))
        {
            // The last piece before the extension makes the key: "Some.Folder.View.glsl" becomes
            // "View.glsl". Of two files with the same piece, the later one wins.
            Includes[file.Split('.')[^2] + ".glsl"] = ReadText(assembly, file);
        }

        IEnumerable<string> shaders = files.Where(file => file.EndsWith(".shader", StringComparison.Ordinal));
        return [.. shaders.Select(file => new ShaderSource(file, ReadText(assembly, file)))];
    }

    /// <summary>
    /// GLSL wants #version ahead of all other code, and the defines must end with a line break, as
    /// the shader's text follows directly.
    /// </summary>
    public string VertexText(string defines) => $"#version 330 core\n#define VERTEX\n#define varying out\n{defines}{_parts[0]}{_parts[1]}";

    public string FragmentText(string defines) =>
        $"#version 330 core\n#define FRAGMENT\n#define varying in\n{defines}{_parts[0]}{_parts[2]}";

    private static string ReadText(Assembly assembly, string file)
    {
        using var reader = new StreamReader(assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }

    [GeneratedRegex(@"\buniform\s+\w+\s+([^;{]+);")]
    private static partial Regex UniformPattern();

    /// <summary>
    /// Group 1 is the name, group 2 the default. The vec form is tried first, since its commas
    /// would otherwise end the value: "_A = vec2(1, 2), _B = 3" gives _A with "1, 2" and _B with
    /// "3".
    /// </summary>
    [GeneratedRegex(@"(\w+)\s*(?:\[[^\]]*\])?\s*(?:=\s*(?:vec\d\s*\((?<2>[^)]*)\)|(?<2>[^,]+)))?\s*(?:,|$)")]
    private static partial Regex DeclaratorPattern();

    private void Declare(string name, string start)
    {
        Properties.Add(ShaderIds.Of(name));
        if (start.Length > 0)
        {
            float[] numbers = Array.ConvertAll(start.Split(','), number => float.Parse(number, CultureInfo.InvariantCulture));
            // A lone number fills four places, so that vec4(1) becomes 1, 1, 1, 1; a float or vec2
            // is sent only the first of them. Anything but plain numbers, such as 1.0 / 3.0, has
            // already made the parse throw.
            Defaults.SetFloats(name, numbers.Length == 1 ? [numbers[0], numbers[0], numbers[0], numbers[0]] : numbers);
        }
    }

    private void Read(string text, HashSet<(int Part, string File)> included)
    {
        foreach (string line in text.Split('\n'))
        {
            switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                case ["#pragma", var setting, .. var words]:
                    Set(setting, words);
                    break;
                case ["#include", var quoted]:
                    string file = quoted.Trim('"');
                    // A file in the shared part reaches both stages, so a stage skips it;
                    // otherwise each stage gets one copy. Noting the file before it is read also
                    // ends a circle of includes.
                    if (!included.Contains((0, file)) && included.Add((_part, file)))
                    {
                        Read(Includes.GetValueOrDefault(file) ?? throw new InvalidDataException($"{Name}: no file {quoted}."), included);
                    }

                    break;
                default:
                    _parts[_part].Append(line).Append('\n');
                    break;
            }
        }
    }

    private void Set(string setting, string[] words)
    {
        switch (setting)
        {
            case "name":
                Name = string.Join(' ', words);
                break;
            case "queue":
                RenderQueue = int.Parse(words[0], CultureInfo.InvariantCulture);
                break;
            case "blend":
                State = State with { Blend = Enum.Parse<BlendMode>(words[0], ignoreCase: true) };
                break;
            case "cull":
                State = State with { Cull = Enum.Parse<CullMode>(words[0], ignoreCase: true) };
                break;
            case "depth":
                // Both flags are set anew: "write" alone turns the test off, and "none" turns both
                // off because it is neither word.
                State = State with { DepthTest = words.Contains("test"), DepthWrite = words.Contains("write") };
                break;
            case "keywords":
                // A word has the same bit in all shaders. MESH has 1 and LOW_DETAIL 2, so FOG, if
                // declared next, gets 4, and this set becomes 1 | 4 = 5.
                Keywords = words.Aggregate(Keywords, (set, word) => set | ShaderKeywords.Declare(word));
                break;
            case "vertex" or "fragment":
                _part = setting == "vertex" ? 1 : 2;
                break;
            default:
                throw new InvalidDataException(
                    $"{Name}: '{setting}' is none of name, queue, blend, cull, depth, keywords, vertex, fragment.");
        }
    }
}
