/*
 * Draws small interfaces offscreen and reads single pixels back from the captured picture. A test
 * shows markup, changes components where it needs to, steps a frame so that the changes are drawn,
 * and compares colours, mostly within a small tolerance. Places are written from the top left as
 * in the markup, while GetPixel counts rows from the bottom, so 749 - y turns one into the other.
 * The tests of fading depend on the time handed to FrameLoop; a step of 0 draws a frame without
 * letting time pass.
 */
namespace Vexmoor.Engine.Tests;

public sealed class CanvasDrawingTests() : UITest(DisplayMode.Offscreen)
{
    private const string Red = """<Image rect="0 0 200 200" color="#f00"/>""";

    /// <summary>
    /// Where nothing is drawn the picture is black, so red at half alpha gives #800000. The nested
    /// masks leave their common part, 100 by 50, which holds (99, 49) but not (101, 20). A radius
    /// of 50 makes the mask a circle, and (10, 10) lies about 56 from its centre. In the fade of
    /// 40, row 80 is halfway. A fill of 0.3 spans 108 degrees: one tested corner is inside it, the
    /// other, a quarter turn away, is not.
    /// </summary>
    [Theory]
    [InlineData($"""{Red}<Image color="#00f" rect="0 0 50 50"/>""", 20, 20, "#00f")]
    [InlineData($"""<Canvas overrideSorting="true" sortingOrder="1">{Red}</Canvas><Image color="#00f"/>""", 20, 20, "#f00")]
    [InlineData($"""<Canvas enabled="false"><Canvas overrideSorting="true">{Red}</Canvas></Canvas>""", 20, 20, "#000")]
    [InlineData($"""<CanvasGroup alpha="0.5"><Canvas overrideSorting="true">{Red}</Canvas></CanvasGroup>""", 20, 20, "#800000")]
    [InlineData($"""<CanvasGroup gray="true">{Red}</CanvasGroup>""", 20, 20, "#4c4c4c")]
    [InlineData($"""<Mask rect="0 0 100 100"><Mask rect="0 0 200 50">{Red}</Mask></Mask>""", 99, 49, "#f00")]
    [InlineData($"""<Mask rect="0 0 100 100"><Mask rect="0 0 200 50">{Red}</Mask></Mask>""", 101, 20, "#000")]
    [InlineData($"""<Mask rect="0 0 100 100" radius="50">{Red}</Mask>""", 10, 10, "#000")]
    [InlineData($"""<Mask rect="0 0 100 100" fade="0 0 0 40">{Red}</Mask>""", 50, 80, "#800000")]
    [InlineData("""<Image rect="0 0 100 100" color="#f00" type="Filled" fillMethod="Radial360" fillOrigin="2" fillAmount="0.3"/>""",
        95, 5, "#f00")]
    [InlineData("""<Image rect="0 0 100 100" color="#f00" type="Filled" fillMethod="Radial360" fillOrigin="2" fillAmount="0.3"/>""",
        90, 90, "#000")]
    [InlineData("""<Text rect="0 0 200 200" value="I" fontSize="200" weight="Bold" color="#f00" align="Center"/>""", 100, 100, "#f00")]
    [InlineData("""<Text rect="0 0 200 200" value="I" fontSize="200" align="Center"><With.Outline width="20" color="#00f"/></Text>""",
        122, 100, "#00f")]
    public void APixelShowsWhatTheTreeSays(string children, int x, int y, string expected)
    {
        Show(children);

        Color found = Screen.Capture().GetPixel(x, 749 - y);
        // The distance takes in all four channels together, and 0.03 is about 8 steps of 255.
        Assert.True(Vector4.Distance(Color.Parse(expected).ToVector(), found.ToVector()) < 0.03f, $"Found {(Color32)found}.");
    }

    /// <summary>
    /// Red lies behind the window, so half transparent blue must come out as #800080. Were the red
    /// left out as hidden, black would shine through and the result would be a darker blue without
    /// red.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "#00f")]
    [InlineData(0.5f, 1, "#800080")]
    [InlineData(1, 0.5f, "#800080")]
    public void ALargeWindowHidesOnlyWhatItCoversOpaquely(float pictureAlpha, float groupAlpha, string expected)
    {
        Show("""
            <Image color="#f00"/>
            <CanvasGroup name="Group"><Image name="Window" rect="100 100 1000 600"/></CanvasGroup>
            <Image rect="200 200 50 50" color="#0f0"/>
            """);
        var texture = new Texture2D(16, 16);
        for (int i = 0; i < 16 * 16; i++)
        {
            texture.SetPixel(i % 16, i / 16, new Color(0, 0, 1, pictureAlpha));
        }

        Find<Image>("Window").Sprite = new Sprite(texture) { Border = new Edges(4, 4, 4, 4) };
        Find<CanvasGroup>("Group").Alpha = groupAlpha;
        // The preset is shared by the whole engine, so it is put back once the picture is taken,
        // before the checks can fail.
        int preset = Quality.Preset;
        Quality.Preset = 1;
        FrameLoop.Step(0);
        Texture2D picture = Screen.Capture();
        Quality.Preset = preset;

        // The first two points lie one pixel outside the window, which starts at 100 in both
        // directions. The third is inside it, and the last is on the green picture in front of it.
        Assert.All([(99, 400, "#f00"), (600, 99, "#f00"), (600, 400, expected), (220, 220, "#0f0")], ((int X, int Y, string Color) pixel) =>
            Assert.InRange(
                Vector4.Distance(Color.Parse(pixel.Color).ToVector(), picture.GetPixel(pixel.X, 749 - pixel.Y).ToVector()), 0, 0.03f));
    }

    /// <summary>
    /// The borders take 24 + 24 of the 50 rows, so the 16 middle rows of the texture are squeezed
    /// into 2. A smaller mip level chosen for that squeeze would blur the upright line there,
    /// although across its width nothing shrinks.
    /// </summary>
    [Fact]
    public void TheOutlineOfALowWindowIsAsSharpInItsMiddleAsBesideIt()
    {
        Show("""<Image color="#000"/><Image name="Window" rect="100 100 400 50"/>""");
        var texture = new Texture2D(64, 64) { MipLevels = Texture2D.AllMipLevels };
        for (int i = 0; i < 64 * 64; i++)
        {
            texture.SetPixel(i % 64, i / 64, i % 64 is >= 12 and < 16 ? Color.White : Color.Clear);
        }

        Find<Image>("Window").Sprite = new Sprite(texture) { Border = new Edges(24, 24, 24, 24) };
        FrameLoop.Step(0);
        Texture2D picture = Screen.Capture();
        // Row 110 is in the upper border and row 125 in the squeezed middle. The white columns 12
        // to 15 land on x 112 to 115, so 114 is light while 109 and 119 are dark.
        Assert.All([110, 125], y => Assert.All([(109, 0), (114, 1), (119, 0)], ((int X, float Light) pixel) =>
            Assert.InRange(picture.GetPixel(pixel.X, 749 - y).R, pixel.Light - 0.1f, pixel.Light + 0.1f)));
    }

    [Fact]
    public void AnAfterimageOutlivesItsCanvasAndFadesAway()
    {
        Show("""<Image name="Box" rect="0 0 200 200" color="#f00"/><RawImage name="Photo" rect="300 0 200 200"/>""");
        var photo = new Texture2D(1, 1);
        photo.SetPixel(0, 0, new Color(1, 0, 0));
        Find<RawImage>("Photo").Picture = photo;
        // Draws once before counting, so that the textures in use are on the device and the count
        // at the end can be compared with this one.
        FrameLoop.Step(0);
        int textures = Texture.DeviceCount;
        Canvas canvas = Canvas.RootOf(Find<Transform>("Box"))!;
        // The afterimage has to be taken while the canvas still lives. The canvas and the photo
        // are destroyed right after it, and the picture must outlast both.
        Afterimage.Leave(canvas.Transform, "screenOut");
        canvas.SceneObject.DestroyNow();
        photo.DestroyNow();

        FrameLoop.Step(0.1);
        Assert.All([20, 400], x => Assert.InRange(Screen.Capture().GetPixel(x, 729).R, 0.2f, 0.95f));
        // Red without green shows that the afterimage still has the photo's own colour after the
        // photo is gone, not a white picture in its place.
        Assert.Equal(0, Screen.Capture().GetPixel(400, 729).G);
        FrameLoop.Step(0.1);
        Assert.All([20, 400], x => Assert.Equal(0, Screen.Capture().GetPixel(x, 729).R));
        // One texture fewer is the destroyed photo, so the afterimage has given back whatever it
        // held on the device.
        Assert.Equal(textures - 1, Texture.DeviceCount);
    }

    /// <summary>
    /// After 0.01 seconds a fade would hardly have begun, so a red of 0 means that the change of
    /// size dropped the afterimage at once.
    /// </summary>
    [Fact]
    public void AnAfterimageOfAnotherScreenSizeIsGone()
    {
        Show("""<Image color="#f00"/>""");
        Afterimage.Leave(Root, "screenOut");
        Root.SceneObject.DestroyNow();
        Screen.Resize(1000, 750);
        FrameLoop.Step(0.01);

        Assert.Equal(0, Screen.Capture().GetPixel(500, 375).R);
    }

    /// <summary>
    /// While one window fades out and the other in, the green ground must not flash up between
    /// them. Two red windows at half strength would let a quarter of it through, although it is
    /// hidden before and after.
    /// </summary>
    [Theory]
    [InlineData("#f00", "#f00", 0)]
    [InlineData("#f00", "#f00", 900)]
    [InlineData("#ff0000aa", "#ff0000aa", 0)]
    [InlineData("#ff0000aa", "#f00", 900)]
    [InlineData("#f00", "#ff0000aa", 0)]
    public void BetweenTwoWindowsTheGroundBehindThemStaysCovered(string first, string second, int firstOrder)
    {
        Show("""<Image color="#0f0"/>""");
        Show($"""<Image color="{first}"/>""");
        // Done before the second window is shown, while Root still belongs to the first. An order
        // of 900 lifts the first window above the one to come.
        Root.GetComponent<Canvas>()!.SortingOrder = firstOrder;
        float before = Screen.Capture().GetPixel(600, 300).G;
        Afterimage.Leave(Root, "popupOut");
        Root.SceneObject.DestroyNow();
        Show($"""<Image color="{second}"><With.Motion play="scrim"/></Image>""");

        List<float> greens = [before];
        for (int i = 0; i < 14; i++)
        {
            greens.Add(Screen.Capture().GetPixel(600, 300).G);
            FrameLoop.Advance(1 / 60.0);
        }

        // The last picture stands for the settled state. The green may move between start and end
        // but not leave that range by more than 0.03.
        float[] ends = [before, greens[^1]];
        Assert.All(greens, green => Assert.InRange(green, ends.Min() - 0.03f, ends.Max() + 0.03f));
    }

    [Fact]
    public void AWindowWithoutAGroundComesToLightAsTheOldOneFades()
    {
        Show("""<Image color="#f00"/>""");
        Afterimage.Leave(Root, "screenOut");
        Root.SceneObject.DestroyNow();
        Show("""<Image name="Button" rect="0 0 200 200" color="#0f0"/>""");

        // The button is there at once, but the old red picture still covers it; it shows fully
        // when that has faded.
        Assert.InRange(Screen.Capture().GetPixel(20, 729).G, 0, 0.1f);
        FrameLoop.Step(0.2);
        Assert.Equal(1, Screen.Capture().GetPixel(20, 729).G);
    }

    /// <summary>
    /// The first 20 cells have a texture each, with the cell's number as its red value, so a
    /// picture drawn with another cell's texture is found out by its number. The other 80 share the
    /// white one.
    /// </summary>
    [Fact]
    public void PicturesAndRoundedCornersBeyondOneBatchStayRight()
    {
        Show("""<GridLayout name="Grid" cell="10" columns="100"/>""");
        for (int i = 0; i < 100; i++)
        {
            RawImage image = SceneObject.CreateRect("Cell", Find<Transform>("Grid")).AddComponent<RawImage>();
            var texture = new Texture2D(1, 1);
            texture.SetPixel(0, 0, new Color(i / 255f, 0, 0));
            (image.Picture, image.Radius) = (i < 20 ? texture : Texture2D.White, 4);
        }

        FrameLoop.Step(0.01);

        Texture2D picture = Screen.Capture();
        // The points lie about 5 pixels in from the sides of a cell, out of reach of corners with
        // a radius of 4.
        Assert.All(Enumerable.Range(0, 100), i => Assert.Equal(i < 20 ? i : 255, ((Color32)picture.GetPixel(i * 10 + 5, 745)).R));
    }

    [Fact]
    public void AScreenOfWidgetsNeedsFewDrawCallsAndNothingFromTheHeap()
    {
        Show("""<Use template="Gallery/Widgets"/>""");
        Text counter = Find<Text>("Points");
        Do(InputEvent.Move(At(1000, 400)));
        long before = 0;
        for (int frame = 0; frame < 12; frame++)
        {
            // The first six frames may allocate, as both texts are laid out for the first time in
            // them. The count starts at frame 6 and covers the six frames that follow, in which
            // the text still changes every time.
            before = frame == 6 ? GC.GetAllocatedBytesForCurrentThread() : before;
            counter.Value = frame % 2 == 0 ? "1,200" : "<color=wisp>99</color>";
            FrameLoop.Step(0.01);
        }

        // The difference is worked out before Equal is called, so what the check itself allocates
        // does not count.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // The lower bound of 1 keeps a screen that draws nothing from passing.
        Assert.InRange(Graphics.Statistics.DrawCalls, 1, 4);
    }
}
