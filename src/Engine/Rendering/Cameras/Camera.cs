namespace Vexmoor.Engine;

/// <summary>
/// Draws the layers of its mask, looking along the z axis of its transform. Screen points are pixels from the bottom left.
/// </summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> Running = [];

    public bool Orthographic;

    /// <summary>Half the height of an orthographic picture, in units of the world.</summary>
    public float OrthographicSize = 5;

    /// <summary>The vertical angle of a perspective picture, in degrees.</summary>
    public float FieldOfView = 60;

    public float NearClip = 0.3f;
    public float FarClip = 1000;

    /// <summary>Moves the middle of the picture; 1 is half its width or height.</summary>
    public Vector2 LensShift;

    /// <summary>Cameras are drawn from the lowest depth to the highest, those with a target texture first.</summary>
    public float Depth;

    /// <summary>One bit for each layer that is drawn.</summary>
    public int CullingMask = -1;

    public ClearMode Clear = ClearMode.Color;
    public Color BackgroundColor = new(0, 0, 0, 1);

    /// <summary>
    /// Below 1 the picture is drawn smaller and stretched, above 1 larger. It counts only for cameras that clear the colour.
    /// </summary>
    public float RenderScale = 1;

    /// <summary>Makes it the one that <see cref="Main"/> answers.</summary>
    public bool IsMain;

    /// <summary>Turns bloom on for this camera even at quality grades without it, except on a software renderer.</summary>
    public bool AlwaysBlooms;

    /// <summary>For a UI camera: see <see cref="RenderQueue.FlatDrawsResetDepth"/>.</summary>
    public bool FlatDrawsResetDepth;

    /// <summary>The enabled cameras, in the order in which they were enabled.</summary>
    public static IReadOnlyList<Camera> All => Running;

    /// <summary>The main camera that was enabled last.</summary>
    public static Camera? Main => Running.FindLast(static camera => camera.IsMain);

    /// <summary>Where it draws in place of the screen.</summary>
    [Runtime]
    public RenderTexture? TargetTexture { get; set; }

    /// <summary>
    /// Moves the picture as far as a step of the camera moves what lies <see cref="ShakeDepth"/> ahead, but not what
    /// screen points and rays mean.
    /// </summary>
    [Runtime]
    public Vector2 Shake { get; set; }

    [Runtime]
    public float ShakeDepth { get; set; } = 1;

    public List<ICameraPass> Passes { get; } = [];

    public int PixelWidth => TargetTexture is { IsAlive: true } ? TargetTexture.Width : Screen.Width;

    public int PixelHeight => TargetTexture is { IsAlive: true } ? TargetTexture.Height : Screen.Height;

    public float Aspect => (float)PixelWidth / PixelHeight;

    public RenderView View => ViewWith(LensShift);

    internal Color? ClearColor => Clear == ClearMode.Color ? BackgroundColor : null;

    /// <summary>The size of its picture before it is stretched.</summary>
    internal (int Width, int Height) DrawnSize => (Scaled(PixelWidth), Scaled(PixelHeight));

    /// <summary>Whole pixels, so that a picture kept from an earlier frame can be shaken along.</summary>
    internal (int X, int Y) ShakePixels
    {
        get
        {
            float halfHeight = Orthographic ? OrthographicSize : ShakeDepth * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
            var pixels = Vector2.Round(-Shake * DrawnSize.Height / (2 * halfHeight));
            return ((int)pixels.X, (int)pixels.Y);
        }
    }

    internal RenderView ShakenView =>
        ViewWith(LensShift + (2 * new Vector2(ShakePixels.X, ShakePixels.Y) / new Vector2(DrawnSize.Width, DrawnSize.Height)));

    /// <summary>Draws one picture now, enabled or not. It must not be called while a camera draws.</summary>
    public void RenderTo(RenderTexture target)
    {
        (RenderTexture? usual, TargetTexture) = (TargetTexture, target);
        SceneRenderer.DrawAlone(this, target);
        TargetTexture = usual;
    }

    public bool Draws(int layer) => (CullingMask >> layer & 1) != 0;

    /// <summary>z of the answer is the distance ahead of the camera.</summary>
    public Vector3 WorldToScreenPoint(Vector3 point) => View.WorldToViewport(point) * new Vector3(PixelWidth, PixelHeight, 1);

    /// <summary>z of the point is the distance ahead of the camera.</summary>
    public Vector3 ScreenToWorldPoint(Vector3 point) => View.ViewportToWorld(point / new Vector3(PixelWidth, PixelHeight, 1));

    /// <summary>The ray starts on the near plane.</summary>
    public Ray ScreenPointToRay(Vector2 point)
    {
        RenderView view = View;
        Vector2 share = point / new Vector2(PixelWidth, PixelHeight);
        Vector3 direction = view.DirectionTo(view.ViewportToWorld(new Vector3(share, FarClip)));
        return new Ray(view.ViewportToWorld(new Vector3(share, NearClip)), direction);
    }

    protected override void OnEnable() => Running.Add(this);

    protected override void OnDisable() => Running.Remove(this);

    private int Scaled(int pixels) =>
        Clear == ClearMode.Color ? Math.Clamp((int)MathF.Round(pixels * RenderScale), 1, Graphics.MaxTextureSize) : pixels;

    private RenderView ViewWith(Vector2 shift)
    {
        Matrix4x4 projection = Orthographic
            ? RenderView.Orthographic(OrthographicSize, Aspect, NearClip, FarClip)
            : RenderView.Perspective(FieldOfView, Aspect, NearClip, FarClip);
        return new RenderView(Transform.Position, Transform.Rotation, projection * Matrix4x4.CreateTranslation(shift.X, shift.Y, 0));
    }
}

public enum ClearMode
{
    Color,

    /// <summary>Draws over what the cameras before it have drawn.</summary>
    DepthOnly,
}
