using SDL;

namespace Vexmoor.Engine;

/// <summary>
/// The picture that cameras draw and the window shows. It may have fewer pixels than the window; all screen points, the pointer's too,
/// are in its pixels, from the bottom left.
/// </summary>
public static class Screen
{
    private static RenderTexture? _target;

    public static int Width { get; private set; } = 1334;

    public static int Height { get; private set; } = 750;

    public static Vector2 Size => new(Width, Height);

    public static int WindowWidth { get; private set; } = Width;

    public static int WindowHeight { get; private set; } = Height;

    /// <summary>A higher window is drawn at this height, in its own shape, and stretched.</summary>
    public static int MaxHeight
    {
        get;
        set
        {
            field = Math.Max(1, value);
            Resize(WindowWidth, WindowHeight);
        }
    } = int.MaxValue;

    public static ScreenOrientation Orientation => Width >= Height ? ScreenOrientation.LandscapeLeft : ScreenOrientation.Portrait;

    /// <summary>Keeps the display from going to sleep.</summary>
    public static bool KeepAwake
    {
        get;
        set
        {
            field = value;
            if (Application.Mode == DisplayMode.Window)
            {
                _ = value ? SDL3.SDL_DisableScreenSaver() : SDL3.SDL_EnableScreenSaver();
            }
        }
    } = true;

    public static RenderTexture Target
    {
        get
        {
            if (_target is not { IsAlive: true } || (_target.Width, _target.Height, _target.Samples) != (Width, Height, Quality.Samples))
            {
                _target?.DestroyNow();
                _target = new RenderTexture(Width, Height, samples: Quality.Samples) { Name = "Screen" };
            }

            return _target;
        }
    }

    /// <summary>The picture that was drawn last.</summary>
    public static Texture2D Capture() => Target.ReadPixels();

    /// <summary>Writes the picture that was drawn last as a PNG file, or as JPEG for a name in ".jpg"; whole or not at all.</summary>
    public static void CaptureToFile(string path) =>
        SafeFile.Write(path, Path.GetExtension(path) == ".jpg" ? Capture().EncodeJpeg(quality: 85) : Capture().EncodePng());

    /// <summary>Takes note of the window's size in pixels. Without a window, this is how the screen gets another size.</summary>
    public static void Resize(int windowWidth, int windowHeight)
    {
        if (windowWidth <= 0 || windowHeight <= 0)
        {
            return;
        }

        (WindowWidth, WindowHeight) = (windowWidth, windowHeight);
        Height = Math.Min(windowHeight, MaxHeight);
        Width = (int)Math.Max(1, (long)windowWidth * Height / windowHeight);
    }
}

public enum ScreenOrientation
{
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 3,
    LandscapeRight = 4,
}
