namespace Vexmoor.Client;

/// <summary>
/// A language that the game can speak. <c>Name</c> names its file, its column of the tables and, in any case, its word in lists.
/// </summary>
public sealed record GameLanguage(SystemLanguage Type, string Name, string DisplayName, string Code)
{
    /// <summary>In the order of the menus.</summary>
    public static IReadOnlyList<GameLanguage> All { get; } =
    [
        new(SystemLanguage.ChineseSimplified, "Chinese", "简体中文", "zh_CN"),
        new(SystemLanguage.ChineseTraditional, "ChineseTraditional", "繁體中文", "zh_TW"),
        new(SystemLanguage.Japanese, "Japanese", "日本語", "ja"),
        new(SystemLanguage.English, "English", "English", "en"),
        new(SystemLanguage.French, "French", "Français", "fr"),
        new(SystemLanguage.Spanish, "Spanish", "Español", "es"),
        new(SystemLanguage.Russian, "Russian", "Русский", "ru"),
        new(SystemLanguage.Korean, "Korean", "한국어", "ko"),
        new(SystemLanguage.German, "German", "Deutsch", "de"),
        new(SystemLanguage.Portuguese, "Portuguese", "Português", "pt"),
        new(SystemLanguage.Vietnamese, "Vietnamese", "Tiếng Việt", "vi"),
        new(SystemLanguage.Thai, "Thai", "ไทย", "th"),
        new(SystemLanguage.Indonesian, "Indonesian", "Bahasa Indonesia", "id"),
    ];

    public static GameLanguage English { get; } = All.First(language => language.Type == SystemLanguage.English);

    /// <summary>The languages of a list such as "english, japanese": all for an empty list, and English for one that names none.</summary>
    public static GameLanguage[] Parse(string? list)
    {
        string[] words = (list ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        GameLanguage[] named = [.. All.Where(language => words is [] || words.Contains(language.Name, StringComparer.OrdinalIgnoreCase))];
        return named is [] ? [English] : named;
    }

    /// <summary>By its name or the start of its code: "English", "zh".</summary>
    public static GameLanguage? Find(string name) => All.FirstOrDefault(language =>
        name.Equals(language.Name, StringComparison.OrdinalIgnoreCase) || name == language.Code || name == language.Code.Split('_')[0]);
}
