using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Vexmoor.Client;

public sealed partial class Localization
{
    /// <summary>Empty for a missing key. Servers may send "key|argument|…", each argument in Base64.</summary>
    [return: NotNullIfNotNull(nameof(key))]
    public static string? GetText(string? key)
    {
        if (string.IsNullOrEmpty(key))
        {
            return key;
        }

        int bar = key.IndexOf('|');
        return bar <= 0 ? GetTextSimple(key) : FillFromBase64(GetTextSimple(key[..bar]), key[(bar + 1)..].Split('|'));
    }

    /// <summary>A text whose placeholders do not fit the arguments comes as it is written.</summary>
    public static string GetText(string? formatKey, params ReadOnlySpan<object?> args) => Text.Fill(GetTextSimple(formatKey), args);

    /// <summary>The note stands in brackets, unless it is empty.</summary>
    public static string WithNote(string text, string note) => note == "" ? text : GetText("Common_WithNote", text, note);

    /// <summary>Empty for a missing key, which is reported once.</summary>
    public static string GetTextSimple(string? key)
    {
        if (GetTextSimple(key, out string? text))
        {
            return text;
        }

        Missing.Report("text key", key);
        return "";
    }

    /// <summary>Asks the extensions, then the tables, then the language file. An empty text counts; a miss is not reported.</summary>
    public static bool GetTextSimple(string? key, [NotNullWhen(true)] out string? text)
    {
        text = string.IsNullOrEmpty(key) ? null : Instance.Find(key);
        return text != null;
    }

    /// <summary>From the tables' texts only.</summary>
    public static string GetCfgText(string? key) => key == null ? "" : Instance._cfgColumn.GetValueOrDefault(key, "");

    /// <summary>Appends the texts of the language file whose keys match, in its order.</summary>
    public static void QueryTextByRegex(string pattern, List<string> result, bool ignoreEmpty = true) =>
        result.AddRange(Query(new Regex(pattern).IsMatch, ignoreEmpty));

    public static void QueryTextByPrefix(string prefix, List<string> result, bool ignoreEmpty = true) =>
        result.AddRange(Query(key => key.StartsWith(prefix, StringComparison.Ordinal), ignoreEmpty));

    public static List<string> FilterKeys(string pattern) => [.. Instance._textDict.Keys.Where(key => key.Contains(pattern))];

    /// <summary>Lines for a menu: the key as a path, and the start of its text.</summary>
    public static List<string> FilterKeyValues(string pattern) =>
    [
        .. Instance._textDict.Where(entry => entry.Key.Contains(pattern, StringComparison.OrdinalIgnoreCase))
            .Select(entry => $"{entry.Key.Replace('_', '/')}: {Utility.GetShortString(entry.Value, 30).Replace('/', '|')}"),
    ];

    public static Texture2D? GetTexture(string key) => Assets.Load<Texture2D>(PictureName(key));

    public static Sprite? GetSprite(string key) => Assets.Load<Sprite>(PictureName(key));

    /// <summary>
    /// The label for a price factor such as 0.85, as the language's shops write it; <paramref name="size"/> is that of its unit.
    /// </summary>
    public static string GetDiscountText(float dis, bool br = false, int size = 0)
    {
        string Sized(string unit) => size == 0 ? unit : $"<size={size}>{unit}</size>";
        string tenths = (dis * 10f).ToString("0.0", CultureInfo.InvariantCulture), lineBreak = br ? "\n" : "";
        return Instance.CurrentLanguage switch
        {
            "Chinese" => tenths + lineBreak + Sized(GetText("Mall_Discount")),
            "Japanese" => ((1f - dis) * 100f).ToString("0.#", CultureInfo.InvariantCulture) + Sized($"%{lineBreak}off"),
            _ => tenths,
        };
    }

    private static string PictureName(string key) => $"LocalizationTex/{Instance.CurrentLanguage}/{key}";

    private static IEnumerable<string> Query(Func<string, bool> matches, bool ignoreEmpty) =>
        Instance._textList.Where(entry => matches(entry.Key) && !(ignoreEmpty && entry.Value.Length == 0))
            .Select(entry => Instance._textDict[entry.Key]);

    private static string FillFromBase64(string text, string[] encoded)
    {
        try
        {
            return Text.Fill(text, [.. encoded.Select(argument => Encoding.UTF8.GetString(Convert.FromBase64String(argument)))]);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    private string? Find(string key)
    {
        foreach (ILocalizationExt extension in _extensions)
        {
            if (extension.GetText(_curLanguage, key, out string? sent))
            {
                return sent;
            }
        }

        return _cfgColumn.TryGetValue(key, out string? text) || _textDict.TryGetValue(key, out text) ? text : null;
    }
}
