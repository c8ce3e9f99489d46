namespace Vexmoor.Engine;

/// <summary>The screen as the UI sees it: units of the design size, one to a unit of the world, with the origin in the middle.</summary>
public static class UIScreen
{
    /// <summary>How far models in a window may stand in front of and behind the UI.</summary>
    private const float Reach = 5000;

    private static Camera? _camera;

    public static Vector2 DesignSize { get; } = new(Theme.Number("screen.design.0"), Theme.Number("screen.design.1"));

    /// <summary>The design size always fits: wider windows gain units at the sides, taller ones above and below.</summary>
    public static Vector2 Size => SizeFor(new Vector2(Screen.Width, Screen.Height));

    public static float PixelsPerUnit => Screen.Height / Size.Y;

    /// <summary>Units kept free of controls at the left and right of a window that is wide enough to spare them.</summary>
    public static float SideInset { get; set; } = Theme.Number("screen.phone.inset.left");

    /// <summary>Draws the canvases that name no camera. It is made on first use, unless the game has set its own.</summary>
    public static Camera Camera
    {
        get => _camera is { IsAlive: true } ? _camera : _camera = CreateCamera();
        set => _camera = value;
    }

    /// <summary>It takes up most of the screen.</summary>
    internal static bool IsFilledBy(RectTransform rect) => rect.Rect.Width * rect.Rect.Height > Size.X * Size.Y / 2;

    internal static Vector2 SizeFor(Vector2 pixels) => pixels / MathF.Min(pixels.X / DesignSize.X, pixels.Y / DesignSize.Y);

    /// <summary>Makes a camera look at the plane of the UI, and answers how many units it sees.</summary>
    internal static Vector2 Aim(Camera camera)
    {
        Vector2 size = SizeFor(new Vector2(camera.PixelWidth, camera.PixelHeight));
        camera.Orthographic = true;
        camera.OrthographicSize = size.Y / 2;
        camera.FlatDrawsResetDepth = true;
        (camera.NearClip, camera.FarClip) = (1, 2 * Reach);
        camera.Transform.Position = new Vector3(0, 0, -Reach);
        return size;
    }

    private static Camera CreateCamera()
    {
        Camera camera = new SceneObject("UICamera").AddComponent<Camera>();
        camera.SceneObject.MoveToScene(Scene.Persistent);
        camera.Depth = 100;
        camera.Clear = ClearMode.DepthOnly;
        camera.CullingMask = 1 << Layers.UI;
        Aim(camera);
        return camera;
    }
}
