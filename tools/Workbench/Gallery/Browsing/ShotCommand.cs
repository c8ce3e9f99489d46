/*
 * Draws one state of one exhibit into a PNG and gives exit code 1 if errors were logged or the
 * screen has faults. The names and the size are settled before the application starts. After that
 * the order matters: services, language, scene, the time it needs to settle, picture, check,
 * close.
 */
namespace Vexmoor.Workbench;

/// <summary>Draws a gallery scene or a template off screen into a picture.</summary>
public sealed class ShotCommand : ICommand
{
    public string Name => "shot";

    public string Summary => "Draws a scene or template into a PNG file, without a display. './dev gallery --list' names them.";

    public string Operands => "<scene or template key>";

    public IReadOnlyList<Option> Options =>
    [
        new("out", "The file to write; else the scene's name in the present folder.", "x.png"),
        ScreenOptions.Size,
        new("state", "Which of the scene's states to show; else its first.", "name"),
        ScreenOptions.Language,
        new("seed", "Decides everything that is left to chance.", $"{GalleryScene.UsualSeed}"),
        new("after", "Milliseconds that pass before the picture is taken.", "500"),
    ];

    public int Run(Arguments arguments)
    {
        var exhibit = Exhibit.Find(arguments.Operand(0, "a scene or a template"));
        string? state = exhibit.FindState(arguments.Text("state"));
        (int width, int height) = ScreenOptions.SizeFrom(arguments) ?? exhibit.ShotSize;
        string path = ScreenOptions.PicturePath(arguments.Text("out") ?? Path.GetFileName(exhibit.Name) + ".png");

        // Both listeners stand before the application starts, so that errors and missing names
        // count from its start on.
        using var errors = new LoggedErrors();
        using var missing = new MissingNames();
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, width, height));
        GameServices.Start();
        Localization.Instance.SetLanguage(ScreenOptions.LanguageFrom(arguments));
        GalleryScene scene = exhibit.Open(state, arguments.Number("seed", GalleryScene.UsualSeed));
        // The default is the scene's own settling time: 0.3 s becomes 300 ms and is turned back
        // into 0.3 s. The limit is one hour.
        Application.AdvanceUnseen(arguments.Number("after", (int)(scene.SettleSeconds * 1000f), max: 3_600_000) / 1000.0);
        scene.Driver.Shot(path);
        // The check looks at the live screen, so it has to run before Close. Sample sheets are
        // exempt from it.
        List<string> faults = scene.IsSampleSheet ? [] : ScreenCheck.Faults();
        exhibit.Close();
        Console.WriteLine($"Wrote {path} ({width} x {height}).");
        // Taken after Close, so an error logged while closing counts too, even for a sample sheet.
        if (errors.Take() is [_, ..])
        {
            faults.Add("The picture may be wrong: errors were logged while it was made.");
        }

        faults.ForEach(Console.Error.WriteLine);
        return faults is [] ? 0 : 1;
    }
}
