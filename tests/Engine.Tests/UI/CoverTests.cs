/*
 * Draws one layered scene at two quality presets and compares the pictures byte by byte.
 * ShowOverScene sets up the camera, meshes and canvases around a window given as markup, and
 * AtPreset draws it with one preset and then puts the usual one back. The second test counts
 * triangles instead, to see whether a mesh behind the window was sent to be drawn. Both rely on
 * the window being laid over the middle of the screen, where the hidden things are.
 */
namespace Vexmoor.Engine.Tests;

/// <summary>The weak grades leave out what a large window hides. The picture must be that of a grade that draws everything.</summary>
public sealed class CoverTests() : UITest(DisplayMode.Offscreen)
{
    private const int WeakPreset = 1, FullPreset = 2;
    private const string Window = """<Image name="Window" rect="100 80 1100 600"/>""";

    /// <summary>
    /// The rows change what the window really covers: by scale, mirroring, a turn of 10 degrees,
    /// edges between pixels or off the screen, half transparency, an empty centre, a group and a
    /// fading mask. If too much is taken as covered in one of them, something visible is missing
    /// from the weak picture.
    /// </summary>
    [Theory]
    [InlineData(Window, 1, 0)]
    [InlineData(Window, 0.83f, 0)]
    [InlineData(Window, -1, 0)]
    [InlineData(Window, 1, 10)]
    [InlineData("""<Image name="Window" rect="500.4 -90.7 1100 600"/>""", 1, 0)]
    [InlineData("""<Image name="Window" rect="-50 -50 1500 900"/>""", 1, 0)]
    [InlineData("""<Image name="Window" rect="100 80 1100 600" color="#ffffff80"/>""", 1, 0)]
    [InlineData("""<Image name="Window" rect="100 80 1100 600" fillCenter="false"/>""", 1, 0)]
    [InlineData($"""<CanvasGroup alpha="0.9">{Window}</CanvasGroup>""", 1, 0)]
    [InlineData($"""<CanvasGroup>{Window}</CanvasGroup>""", 1, 0)]
    [InlineData($"""<Mask rect="0 0 900 750" fade="0 60 0 0">{Window}</Mask>""", 1, 0)]
    public void ThePictureIsTheSameAsWithEverythingDrawn(string window, float scale, float degrees)
    {
        ShowOverScene(window);
        Find<Transform>("Window").LocalScale = new Vector3(scale, scale, 1);
        Find<Transform>("Window").LocalRotation = Quaternion.Euler(new Vector3(0, 0, degrees));
        // Two of the rows have a group; for the others nothing is set. The shift moves the window
        // away from its laid out place, and the covered area must move with it.
        Find<Transform>("Window").GetComponentInParent<CanvasGroup>()?.Shift = new Vector2(70, -30);

        // The weak picture comes first, so that it cannot live on what an earlier frame has found.
        byte[] weak = AtPreset(WeakPreset, DrawFrame), full = AtPreset(FullPreset, static () => DrawAnew(samples: 1));

        // Takes the largest difference of a single byte. Up to 2 of 255 is allowed for rounding; a
        // missing object would differ by far more.
        Assert.InRange(weak.Zip(full, (one, other) => Math.Abs(one - other)).Max(), 0, 2);
    }

    /// <summary>
    /// The square has two triangles. Software drawing leaves it out and the count stays as it was;
    /// otherwise it is still sent and adds 2. Either way it must count as visible, so that code
    /// asking for IsVisible sees no difference between presets.
    /// </summary>
    [Fact]
    public void AMeshBehindTheWindowIsNotDrawnButCountsAsSeen()
    {
        ShowOverScene(Window);
        // Draws once without the square to get the count that the later frame is compared with.
        AtPreset(WeakPreset, DrawFrame);
        long without = Graphics.Statistics.Triangles;
        MeshRenderer hidden = AddSquare(Layers.Default, new Vector3(0, 0, 0), 1);

        AtPreset(WeakPreset, DrawFrame);

        Assert.Equal(Graphics.IsSoftware ? without : without + 2, Graphics.Statistics.Triangles);
        Assert.True(hidden.IsVisible);
    }

    /// <summary>
    /// A step of 0 draws without moving time on. ToArray makes a copy, which a later capture cannot
    /// change.
    /// </summary>
    private static byte[] DrawFrame()
    {
        FrameLoop.Step(0);
        return Screen.Capture().Pixels.ToArray();
    }

    /// <summary>
    /// The preset is global, so it is set just for the drawing and then restored. The pixels must
    /// be taken before that, while the preset still holds.
    /// </summary>
    private static byte[] AtPreset(int preset, Func<byte[]> draw)
    {
        int usual = Quality.Preset;
        Quality.Preset = preset;
        byte[] pixels = draw();
        Quality.Preset = usual;
        return pixels;
    }

    /// <summary>
    /// The side is twice halfSide. The corners go clockwise as seen from negative z, where the
    /// camera stands, and the normals point there too. The same square serves the scene and, with a
    /// UI layer and an order, the canvases.
    /// </summary>
    private static MeshRenderer AddSquare(int layer, Vector3 position, float halfSide, int order = 0)
    {
        Vector3[] corners = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)];
        var mesh = new Mesh();
        mesh.SetVertices<LitVertex>(Array.ConvertAll(corners, at => new LitVertex(at * halfSide, default, Color.White, -Vector3.UnitZ)));
        mesh.SetIndices([0, 1, 2, 0, 2, 3]);
        MeshRenderer square = new SceneObject("Square") { Layer = layer }.AddComponent<MeshRenderer>();
        square.Transform.Position = position;
        square.Mesh = mesh;
        square.SortingOrder = order;
        return square;
    }

    /// <summary>A round blue sprite, whose corners are clear.</summary>
    private static Sprite Disc()
    {
        var texture = new Texture2D(64, 64);
        for (int i = 0; i < 64 * 64; i++)
        {
            // The centre of 64 texels lies between the two middle ones, at 31.5.
            float away = Vector2.Distance(new Vector2(i % 64, i / 64), new Vector2(31.5f));
            // Opaque up to 27 from the centre and clear from 28 on, with a soft edge between: 27.5
            // gives 0.5. A corner is about 44.5 away.
            texture.SetPixel(i % 64, i / 64, new Color(0, 0, 1, Mathf.Clamp01(28 - away)));
        }

        // MeasuredIn reads the texture, so the texels must be set first. The borders of 28 leave 8
        // texels in the middle, which are opaque and stretch over most of the window.
        var stored = new StoredSprite("", new Rect(0, 0, 64, 64), 1) { Border = new Edges(28, 28, 28, 28) };
        return new Sprite(texture) { Border = stored.Border, OpaqueBorder = stored.MeasuredIn(texture).OpaqueBorder };
    }

    /// <summary>From back to front: a scene, a veil and a text, a mesh, a bar, the window, another mesh, a small picture.</summary>
    private void ShowOverScene(string window)
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        // The camera sees the first two squares alone. Those in the UI layer belong between the
        // canvases, where their order puts them: 1 behind the window's canvas of order 2, and 3 in
        // front of it.
        camera.CullingMask = 1 << Layers.Default;
        camera.BackgroundColor = new Color(0, 0.4f, 0);
        AddSquare(Layers.Default, new Vector3(-8, 3, 0), 2);
        AddSquare(Layers.Default, new Vector3(2, 0, 1), 1);
        AddSquare(Layers.UI, new Vector3(550, 0, 0), 80, order: 1);
        AddSquare(Layers.UI, new Vector3(0, -200, 0), 50, order: 3);
        Show($"""
            <Image color="#ff000060"/>
            <Text rect="20 20 600 200" value="Behind" fontSize="120"/>
            <Canvas overrideSorting="true" sortingOrder="2"><Image rect="0 400 1334 8" color="#ffff0080"/>{window}</Canvas>
            <Canvas overrideSorting="true" sortingOrder="4"><Image rect="640 540 50 50" color="#0f0"/></Canvas>
            """);
        // Can be set only now, since the window exists after Show.
        Find<Image>("Window").Sprite = Disc();
    }
}
