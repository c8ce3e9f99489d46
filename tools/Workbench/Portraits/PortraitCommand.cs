/*
 * Renders a figure offscreen and writes two PNG files, a portrait of the whole figure and an icon
 * of its head. Run sets the stage once and moves the camera between the two pictures. Draw shoots
 * each view on black and on white, and WithoutGround works out the transparency from the
 * difference. Write then scales the wanted part down. The game services must be started before the
 * model is shown.
 */
using SkiaSharp;

namespace Vexmoor.Workbench;

/// <summary>Draws the pictures of a figure that cards and screens show.</summary>
public sealed class PortraitCommand : ICommand
{
    private const int DrawnSize = 1024, PortraitSize = 256, IconSize = 96;

    // How a figure stands on cards.
    private const float Yaw = 18, Pitch = 24;

    // The drawn height, and that of a head as a share of how high it sits.
    private const float Height = 2.4f, HeadShare = 1.05f;

    // The share of the portrait that the figure fills, without its shadow.
    private const float Filling = 0.9f;

    /// <summary>
    /// Pixels above this alpha count as the figure itself when the portrait is framed; fainter
    /// ones, such as a soft shadow, don't widen the box.
    /// </summary>
    private const byte SolidAlpha = 220;

    public string Name => "portrait";

    public string Summary => "Draws the portrait and the icon of a figure, from its model, into content/sprites/portraits.";

    public string Operands => "<figure>";

    public IReadOnlyList<Option> Options => [new("out", "Another folder for the pictures.", "folder")];

    public int Run(Arguments arguments)
    {
        string figure = arguments.Operand(0, "a figure's id in models/recipes.json");
        string folder = Path.GetFullPath(arguments.Text("out") ?? ContentSources.PathOf("sprites/portraits"));
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, DrawnSize, DrawnSize));
        GameServices.Start();
        StageProps.SetGrade(StageProps.UsualGrade);
        string[] models = [.. Assets.Names(typeof(Model))];
        // Prefers the model with -1 in its name and falls back to the one without. Neither being
        // there means that the figure is unknown.
        string name = Array.Find([$"figure/{figure}-1-close", $"figure/{figure}-close"], models.Contains)
            ?? throw new UsageException(Spelling.Unknown("figure", figure, FigureList.Read("pieces").Select(piece => piece.Id)));
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Orthographic = true;
        camera.FarClip = 20;
        var stand = new SceneObject("Stand");
        // Tilts the stand instead of the camera, so the camera can keep looking straight along Z
        // and needs no more than a new position.
        stand.Transform.Rotation = Quaternion.Euler(-Pitch, 0, 0);
        ModelRenderer model = StageProps.ShowModel(name, default, Yaw, parent: stand.Transform);
        model.TeamColor = Color.Parse("#a9743f");
        // Frames the icon by the head's height: for a head at 1.0 the picture is 1.05 high and its
        // middle lies 0.12 above the head.
        Transform head = model.Transform.Find("e_head")!;
        using SKBitmap whole = Draw(camera, stand.Transform.TransformPoint(new Vector3(0, Height / 4, 0)), Height);
        Write(whole, BoxOf(whole), PortraitSize, Path.Combine(folder, $"{figure}.png"));
        using SKBitmap face = Draw(camera, head.Position + 0.12f * head.LocalPosition.Y * Vector3.UnitY, HeadShare * head.LocalPosition.Y);
        Write(face, face.Info.Rect, IconSize, Path.Combine(folder, $"{figure}-icon.png"));
        return 0;
    }

    private static SKBitmap Draw(Camera camera, Vector3 middle, float height)
    {
        // The view is orthographic, so the distance of 10 doesn't change the size; it puts the
        // figure midway to the far clip of 20.
        camera.Transform.Position = middle - 10 * Vector3.UnitZ;
        // The camera takes half the height: 1.2 for the whole figure of 2.4.
        camera.OrthographicSize = height / 2;
        return WithoutGround(Shoot(camera, Color.Black), Shoot(camera, Color.White));
    }

    /// <summary>A square round the figure, which may reach beyond the picture.</summary>
    private static SKRectI BoxOf(SKBitmap picture)
    {
        SKColor[] colors = picture.Pixels;
        // The indices ascend row by row, so the first lies in the top row and the last in the
        // bottom one. At least one solid pixel is needed, as Min throws on an empty array.
        int[] solid = [.. Enumerable.Range(0, colors.Length).Where(i => colors[i].Alpha > SolidAlpha)];
        (int left, int right) = (solid.Min(i => i % picture.Width), solid.Max(i => i % picture.Width));
        (int top, int bottom) = (solid[0] / picture.Width, solid[^1] / picture.Width);
        // The longer side decides: a figure 300 wide and 540 high gets a half of 300, so a square
        // of 600, of which it fills nine tenths.
        int half = (int)(Math.Max(right - left, bottom - top) / Filling / 2);
        (int x, int y) = ((left + right) / 2, (top + bottom) / 2);
        return new SKRectI(x - half, y - half, x + half, y + half);
    }

    private static void Write(SKBitmap picture, SKRectI part, int size, string path)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var image = SKImage.FromBitmap(picture);
        // Mipmaps keep the picture smooth when, as for the icon, 1024 pixels shrink to 96. Where
        // the part reaches beyond the picture, the surface stays transparent.
        surface.Canvas.DrawImage(image, part, new SKRect(0, 0, size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using SKImage small = surface.Snapshot();
        using SKData png = small.Encode();
        SafeFile.Write(path, png.ToArray());
        Console.WriteLine($"Wrote {path}.");
    }

    private static SKBitmap Shoot(Camera camera, Color ground)
    {
        camera.BackgroundColor = ground;
        // Draws a frame with the new background but lets no time pass, so the figure stands alike
        // in both shots.
        FrameLoop.Step(0);
        return SKBitmap.Decode(Screen.Capture().EncodePng());
    }

    /// <summary>How much brighter a pixel is on white than on black tells how much of the ground shows through. Disposes both.</summary>
    private static SKBitmap WithoutGround(SKBitmap onBlack, SKBitmap onWhite)
    {
        using SKBitmap black = onBlack, white = onWhite;
        var picture = new SKBitmap(new SKImageInfo(black.Width, black.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        SKColor[] colors = black.Pixels;
        SKColor[] bright = white.Pixels;
        for (int i = 0; i < colors.Length; i++)
        {
            // Green stands for all channels, as both grounds are grey. Green 100 on black and 227
            // on white gives alpha 128, and 100 * 255 / 128 restores the colour's own 199.
            int alpha = Math.Clamp(255 - (bright[i].Green - colors[i].Green), 0, 255);
            // Max keeps a fully clear pixel from dividing by zero, and Min caps what rounding
            // lifts above 255.
            byte Opaque(byte channel) => (byte)Math.Min(255, channel * 255 / Math.Max(1, alpha));
            colors[i] = new SKColor(Opaque(colors[i].Red), Opaque(colors[i].Green), Opaque(colors[i].Blue), (byte)alpha);
        }

        // Goes into a bitmap of its own, since both shots are disposed on return. The caller
        // disposes this one.
        picture.Pixels = colors;
        return picture;
    }
}
