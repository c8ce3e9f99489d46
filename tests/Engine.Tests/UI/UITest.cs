namespace Vexmoor.Engine.Tests;

/// <summary>A screen of the design size with one canvas. Points are given as templates give them: from the upper left.</summary>
public abstract class UITest : IDisposable
{
    private const int Rounding = 2;

    private readonly ApplicationOptions _options;
    private IDisposable _application;

    protected UITest(DisplayMode mode = DisplayMode.None)
    {
        ContentTypes.Add(typeof(UITest).Assembly);
        Scene.Clear();
        _options = new ApplicationOptions(mode, 1334, 750);
        _application = Application.Start(_options);
        Input.Reset();
    }

    protected LogCapture Logged { get; } = new();

    protected Transform Root { get; private set; } = null!;

    public void Dispose()
    {
        Scene.Clear();
        _application.Dispose();
        Logged.Dispose();
        Assert.Empty(Logged.Entries);
        GC.SuppressFinalize(this);
    }

    protected static Vector2 At(float x, float y) => new(x, 750 - y);

    protected static void Do(params InputEvent[] inputs)
    {
        foreach (InputEvent input in inputs)
        {
            Input.Post(input);
            FrameLoop.Step(1 / 60.0);
        }
    }

    protected static void Click(float x, float y) => Do(InputEvent.Press(At(x, y)), InputEvent.Release(At(x, y)));

    protected static void Hit(Key key, KeyModifiers modifiers = default) => Do(InputEvent.KeyDown(key, modifiers), InputEvent.KeyUp(key));

    /// <summary>Whether the last frame is what cameras show that draw alone, and so keep nothing of an earlier frame.</summary>
    protected static bool LooksDrawnAnew()
    {
        byte[] shown = Screen.Capture().Pixels.ToArray();
        byte[] pixels = DrawAnew(Quality.Samples);
        return !shown.Where((value, i) => i % 4 != 3 && Math.Abs(value - pixels[i]) > Rounding).Any();
    }

    /// <summary>Graphics cards smooth edges from lower grades on than the software renderer, so a comparison names its samples.</summary>
    protected static byte[] DrawAnew(int samples)
    {
        var anew = new RenderTexture(Screen.Width, Screen.Height, samples: samples);
        foreach (Camera camera in Camera.All.OrderBy(camera => camera.Depth).ToArray())
        {
            camera.RenderTo(anew);
        }

        byte[] pixels = anew.ReadPixels().Pixels.ToArray();
        anew.DestroyNow();
        return pixels;
    }

    /// <summary>The scene stays, but all that the graphics device held is gone.</summary>
    protected void ReplaceDevice()
    {
        _application.Dispose();
        _application = Application.Start(_options);
    }

    protected void Show(string children)
    {
        Root = new Template(MarkupXml.Parse($"<Canvas>{children}</Canvas>")).Instantiate().Transform;
        FrameLoop.Advance(2 / 60.0);
    }

    protected T Find<T>(string name)
        where T : class => Root.FindDescendant(name)!.GetComponent<T>()!;

    /// <summary>Left, top, width and height on the screen.</summary>
    protected Rect Box(string name)
    {
        Rect bounds = Find<RectTransform>(name).BoundsIn(Root);
        return new Rect(MathF.Round(bounds.X + 667), MathF.Round(375 - bounds.YMax), MathF.Round(bounds.Width), MathF.Round(bounds.Height));
    }
}
