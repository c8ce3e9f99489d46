/*
 * Turns the texts of shared options into checked values, so that the commands accept and refuse
 * the same input. The methods that end in From read an option from the arguments; those that end
 * in Of check a bare text and can be used without any. A language passes only if it is known and
 * the running localization gives back the same one. Wrong input is a UsageException.
 */
namespace Vexmoor.Workbench;

/// <summary>The options of the commands that show the game off screen.</summary>
public static class ScreenOptions
{
    private const int LargestSide = 8192;

    public static (int Width, int Height) UsualSize => (1334, 750);

    /// <summary>
    /// The last text is only the example shown for the value. Without the option, SizeFrom gives
    /// null and the caller chooses.
    /// </summary>
    public static Option Size { get; } = new("size", "Width and height in pixels.", "1334x750");

    public static Option Language { get; } = new("language", "The language of the texts.", "en");

    public static (int Width, int Height)? SizeFrom(Arguments arguments) => arguments.Text(Size.Name) is { } text ? SizeOf(text) : null;

    public static (int Width, int Height) SizeOf(string text) =>
        text.Split('x') is [var across, var up] && int.TryParse(across, out int width) && int.TryParse(up, out int height)
        && width is > 0 and <= LargestSide && height is > 0 and <= LargestSide
            ? (width, height)
            : throw new UsageException($"A size is written like 1334x750, each side up to {LargestSide}; not '{text}'.");

    /// <summary>The services must be running.</summary>
    public static SystemLanguage LanguageFrom(Arguments arguments) => LanguageOf(arguments.Text(Language.Name) ?? "en");

    /// <inheritdoc cref="LanguageFrom"/>
    public static SystemLanguage LanguageOf(string code) =>
        GameLanguage.Find(code) is { } language && Localization.Instance.GetCanUseLanguage(language.Type) == language.Type
            ? language.Type
            : throw new UsageException($"A language is the name of a folder in content/texts, such as en or zh; not '{code}'.");

    /// <summary>
    /// Capitals are accepted and the path is returned unchanged, so "a.PNG" passes, while "a.jpeg"
    /// is refused.
    /// </summary>
    public static string PicturePath(string path) => Path.GetExtension(path).ToLowerInvariant() is ".png" or ".jpg"
        ? path
        : throw new UsageException($"The name of a picture ends in .png or .jpg; not '{path}'.");
}
