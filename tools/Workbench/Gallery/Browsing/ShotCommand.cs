namespace Vexmoor.Workbench;

/// <summary>Draws a gallery scene or a template off screen into a picture.</summary>
public sealed class ShotCommand : ICommand
{
    private const int LargestSide = 8192;

    public string Name => "shot";

    public string Summary => "Draws a scene or template into a PNG file, without a display. './dev gallery --list' names them.";

    public string Operands => "<scene or template key>";

    public IReadOnlyList<Option> Options =>
    [
        new("out", "The file to write; else the scene's name in the present folder.", "x.png"),
        new("size", "Width and height in pixels.", "1334x750"),
        new("state", "Which of the scene's states to show; else its first.", "name"),
        new("language", "The language of the texts.", "en"),
        new("seed", "Decides everything that is left to chance.", "7"),
        new("after", "Milliseconds that pass before the picture is taken.", "500"),
    ];

    public int Run(Arguments arguments)
    {
        Exhibit exhibit = Exhibit.Find(arguments.Operand(0, "a scene or a template"));
        string? state = exhibit.FindState(arguments.Text("state"));
        (int width, int height) = arguments.Text("size") is { } size ? ParseSize(size) : exhibit.ShotSize;
        string path = arguments.Text("out") ?? Path.GetFileName(exhibit.Name) + ".png";
        if (!path.EndsWith(".png", StringComparison.OrdinalIgnoreCase))
        {
            throw new UsageException($"--out names a file that ends in .png; not '{path}'.");
        }

        int faults = 0;
        Log.Written += entry => faults += entry.Type is LogType.Error or LogType.Exception ? 1 : 0;
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, width, height));
        GameServices.Start();
        Localization.Instance.SetLanguage(ParseLanguage(arguments.Text("language") ?? "en"));
        GalleryScene scene = exhibit.Open(state, arguments.Number("seed", 7));
        Application.AdvanceUnseen(arguments.Number("after", (int)(scene.SettleSeconds * 1000f), max: 3_600_000) / 1000.0);
        // The first drawn frame wakes what loads when it becomes visible.
        FrameLoop.Step(0.0);
        FrameLoop.Step(0.0);
        Screen.CaptureToFile(path);
        exhibit.Close();
        Console.WriteLine($"Wrote {path} ({width} x {height}).");
        if (faults > 0)
        {
            Console.Error.WriteLine("The picture may be wrong: errors were logged while it was made.");
        }

        return faults > 0 ? 1 : 0;
    }

    private static SystemLanguage ParseLanguage(string name) =>
        GameLanguage.Find(name) is { } language && Localization.Instance.GetCanUseLanguage(language.Type) == language.Type
            ? language.Type
            : throw new UsageException($"--language is the code of a file in content/texts, such as en or zh; not '{name}'.");

    private static (int, int) ParseSize(string text) =>
        text.Split('x') is [var across, var up] && int.TryParse(across, out int width) && int.TryParse(up, out int height)
            && width is > 0 and <= LargestSide && height is > 0 and <= LargestSide
            ? (width, height)
            : throw new UsageException($"--size is written like 1334x750, each side up to {LargestSide}; not '{text}'.");
}
