/*
 * Gives drawing tests an offscreen application, a camera and helpers that build simple things to
 * look at. A test adds objects, calls Draw for one frame and its capture, and checks pixels
 * counted from the middle. Scene and RenderSettings are static, so what one test leaves there can
 * reach the next.
 */
namespace Vexmoor.Engine.Tests;

/// <summary>A small screen off any display, with a camera for which one unit is one pixel and the origin is the middle.</summary>
public abstract class DrawingTest : IDisposable
{
    protected const int Size = 64;
    protected static readonly Color Red = new(1, 0, 0);
    protected static readonly Color Green = new(0, 1, 0);
    protected static readonly Color Blue = new(0, 0, 1);

    private readonly IDisposable _application;

    protected DrawingTest()
    {
        Scene.Clear();
        _application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, Size, Size));
        // The orthographic size is half the height: 32 units up and 32 down fill 64 pixels. From z
        // -100 the camera looks along +z, so a smaller z is nearer.
        Camera = Add<Camera>(new Vector3(0, 0, -100));
        (Camera.Orthographic, Camera.OrthographicSize) = (true, Size / 2f);
    }

    protected Camera Camera { get; }

    protected LogCapture Logged { get; } = new();

    public void Dispose()
    {
        // Objects go first, while the device they drew with still exists.
        Scene.Clear();
        _application.Dispose();
        Logged.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static T Add<T>(Vector3 position = default)
        where T : Component, new()
    {
        var sceneObject = new SceneObject(typeof(T).Name);
        sceneObject.Transform.Position = position;
        return sceneObject.AddComponent<T>();
    }

    protected static SpriteRenderer AddSquare(Color color, Vector3 position = default, float size = 16)
    {
        // The white texture is 2 pixels wide, so size 16 needs 2 / 16 = 0.125 pixels per unit.
        SpriteRenderer square = Add<SpriteRenderer>(position);
        (square.Sprite, square.Color) = (new Sprite(Texture2D.White) { PixelsPerUnit = 2 / size }, color);
        return square;
    }

    /// <summary>A lit square of side 16 that faces the camera and is seen in its own colour.</summary>
    protected static Mesh LitSquare(Color color)
    {
        // Seen from the camera the corners run clockwise from the lower left, and the normal
        // points back at it.
        Vector3[] corners = [new(-8, -8, 0), new(-8, 8, 0), new(8, 8, 0), new(8, -8, 0)];
        var mesh = new Mesh();
        mesh.SetVertices<LitVertex>(Array.ConvertAll(corners, corner => new LitVertex(corner, default, color, -Vector3.UnitZ)));
        mesh.SetIndices([0, 1, 2, 0, 2, 3]);
        // This changes the light of the whole scene, so a test that wants darkness must set it
        // after this call.
        RenderSettings.AmbientLight = Color.White;
        return mesh;
    }

    protected static Texture2D Draw()
    {
        FrameLoop.Step(1 / 60.0);
        return Screen.Capture();
    }

    protected static void AssertPixel(Color expected, Texture2D picture, int x = 0, int y = 0)
    {
        // Offset (0, 0) is pixel (32, 32) of a 64 pixel picture, and positive y is up.
        Color found = picture.GetPixel((picture.Width / 2) + x, (picture.Height / 2) + y);
        // The distance spans all four channels, and 0.02 allows about 5 steps of 255 in one of
        // them.
        Assert.True(Vector4.Distance(expected.ToVector(), found.ToVector()) < 0.02f, $"At ({x}, {y}) {found} stands for {expected}.");
    }

    /// <summary>Submits whatever a test gives it.</summary>
    protected sealed class Custom : Drawable
    {
        public Action<RenderQueue>? Draws { get; set; }

        protected override void Submit(RenderQueue queue) => Draws?.Invoke(queue);
    }
}
