using SkiaSharp;

namespace Vexmoor.Workbench;

/// <summary>Draws every state of gallery scenes into contact sheets, so that many screens can be compared at a glance.</summary>
public sealed class SheetsCommand : ICommand
{
    private const int Columns = 3;
    private const int Rows = 4;
    private const int CellWidth = 640;
    private const int CaptionHeight = 26;
    private const int Gap = 6;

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
        Exhibit[] exhibits = [.. arguments.Operand(0, "a scene").Split(',').SelectMany(Exhibit.FindSeveral)];
        (int width, int height) = ScreenOptions.SizeFrom(arguments) ?? ScreenOptions.UsualSize;
        string folder = Directory.CreateDirectory(arguments.Text("out") ?? "sheets").FullName;

        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, width, height));
        IEnumerable<string> pictures =
            from exhibit in exhibits
            from state in exhibit.States.DefaultIfEmpty()
            select Draw(exhibit, state, arguments, folder);
        foreach ((int index, string[] page) in pictures.Chunk(Columns * Rows).Index())
        {
            string path = Path.Combine(folder, $"sheet-{index + 1:00}.png");
            WriteSheet(path, page, CellWidth * height / width);
            Console.WriteLine($"Wrote {path}.");
        }

        return 0;
    }

    private static string Draw(Exhibit exhibit, string? state, Arguments arguments, string folder)
    {
        string path = Path.Combine(folder, $"{Path.GetFileName(exhibit.Name)}{(state == null ? "" : $".{state}")}.png");
        GameServices.Start();
        Localization.Instance.SetLanguage(ScreenOptions.LanguageFrom(arguments));
        GalleryScene scene = exhibit.Open(state);
        Application.AdvanceUnseen(scene.SettleSeconds);
        scene.Driver.Shot(path);
        exhibit.Close();
        return path;
    }

    private static void WriteSheet(string path, string[] pictures, int pictureHeight)
    {
        int across = CellWidth + Gap;
        int down = CaptionHeight + pictureHeight + Gap;
        using var surface = SKSurface.Create(new SKImageInfo(Columns * across, (pictures.Length + Columns - 1) / Columns * down));
        using var font = new SKFont(SKTypeface.Default, size: 18);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        surface.Canvas.Clear(SKColors.White);
        foreach ((int index, string file) in pictures.Index())
        {
            var place = SKRect.Create(index % Columns * across, index / Columns * down + CaptionHeight, CellWidth, pictureHeight);
            using var picture = SKImage.FromEncodedData(file);
            surface.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            surface.Canvas.DrawText(Path.GetFileNameWithoutExtension(file), place.Left, place.Top - Gap, SKTextAlign.Left, font, ink);
        }

        using SKImage sheet = surface.Snapshot();
        using SKData png = sheet.Encode();
        File.WriteAllBytes(path, png.ToArray());
    }
}
