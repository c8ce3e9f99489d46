/*
 * Draws each state of the chosen scenes into a PNG of its own, then packs those files into
 * numbered sheets. Draw opens, settles, shoots and closes one exhibit and returns the path, from
 * which CaptionedPicture reads the picture back. All pictures have the application's one size, so
 * the cells of a sheet share its proportions.
 */
using SkiaSharp;

namespace Vexmoor.Workbench;

/// <summary>Draws every state of gallery scenes into contact sheets, so that many screens can be compared at a glance.</summary>
public sealed class SheetsCommand : ICommand
{
    private const int Columns = 3;
    private const int Rows = 4;
    private const int CellWidth = 640;

    public string Name => "sheets";

    public string Summary => "Draws every state of some scenes into contact sheets of twelve pictures each.";

    public string Operands => "<scenes joined by commas, each a name or a beginning with *>";

    public IReadOnlyList<Option> Options =>
    [
        new("out", "The folder for the sheets, and for each picture at its full size.", "sheets"),
        ScreenOptions.Size,
        ScreenOptions.Language,
    ];

    public int Run(Arguments arguments)
    {
        // Resolved first, so an unknown name ends the command before a folder is made.
        Exhibit[] exhibits = [.. arguments.Operand(0, "a scene").Split(',').SelectMany(Exhibit.FindSeveral)];
        (int width, int height) = ScreenOptions.SizeFrom(arguments) ?? ScreenOptions.UsualSize;
        string folder = Directory.CreateDirectory(arguments.Text("out") ?? "sheets").FullName;

        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, width, height));
        // Nothing is drawn here yet: Chunk pulls the pictures it needs for one sheet, and that
        // sheet is written before the next are drawn.
        IEnumerable<string> pictures =
            from exhibit in exhibits
            from state in exhibit.States.DefaultIfEmpty()
            select Draw(exhibit, state, arguments, folder);
        // Thirty pictures make sheets of 12, 12 and 6.
        foreach ((int index, string[] page) in pictures.Chunk(Columns * Rows).Index())
        {
            string path = Path.Combine(folder, $"sheet-{index + 1:00}.png");
            // Multiplies before the integer division: 640 * 1080 / 1920 is 360, whereas 1080 /
            // 1920 alone would be 0.
            ContactSheet.Write(path, Columns, (CellWidth, CellWidth * height / width), [.. page.Select(CaptionedPicture)]);
            Console.WriteLine($"Wrote {path}.");
        }

        return 0;
    }

    private static (string Caption, SKImage Picture) CaptionedPicture(string path) =>
        (Path.GetFileNameWithoutExtension(path), SKImage.FromEncodedData(path));

    private static string Draw(Exhibit exhibit, string? state, Arguments arguments, string folder)
    {
        // Drops the folders of a template's key. State "fight" of "prototype" becomes
        // "prototype.fight.png", and the caption "prototype.fight".
        string path = Path.Combine(folder, $"{Path.GetFileName(exhibit.Name)}{(state == null ? "" : $".{state}")}.png");
        GameServices.Start();
        // Set before the scene opens, so that it is built in this language.
        Localization.Instance.SetLanguage(ScreenOptions.LanguageFrom(arguments));
        GalleryScene scene = exhibit.Open(state);
        Application.AdvanceUnseen(scene.SettleSeconds);
        scene.Driver.Shot(path);
        exhibit.Close();
        return path;
    }
}
