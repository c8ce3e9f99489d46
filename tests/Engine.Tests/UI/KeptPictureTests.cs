/*
 * Puts UI graphics over a scene with a coloured background, changes one thing at a time and looks
 * at the frame that follows. The first test runs a list of changes through LooksDrawnAnewAfter,
 * which makes the change, steps once and compares the picture with a full drawing. The second
 * counts triangles, to show that a small change costs less than one that covers the screen.
 * ShowOverScene must come first in both, as the changes find their targets by name.
 */
namespace Vexmoor.Engine.Tests;

/// <summary>
/// The software renderer keeps the UI's picture and draws only changes. Each frame must look as if all of it had been drawn anew.
/// </summary>
public sealed class KeptPictureTests() : UITest(DisplayMode.Offscreen)
{
    [Fact]
    public void EachChangeLooksAsIfAllWereDrawnAnew()
    {
        ShowOverScene();
        var texture = new Texture2D(8, 8);
        Find<RawImage>("Raw").Picture = texture;
        RectTransform list = Find<RectTransform>("List"), bar = Find<RectTransform>("Bar");
        SceneObject badge = Find<Image>("Badge").SceneObject;
        // Shared by two of the changes: one creates the model, a later one destroys it, so they
        // must stay in this order.
        SceneObject? model = null;
        (string Name, Action Do)[] changes =
        [
            ("nothing", () => { }),
            ("a text", () => Find<Text>("Score").Value = "1234"),
            ("a colour", () => Find<Image>("Bar").Color = new Color(0.2f, 0.5f, 1, 0.4f)),
            ("a move by part of a pixel", () => bar.LocalPosition += new Vector3(0.4f, 20.3f, 0)),
            ("a turn", () => bar.LocalRotation = Quaternion.Euler(new Vector3(0, 0, 30))),
            ("a step of a list under a mask", () => list.LocalPosition += new Vector3(0, 13, 0)),
            ("a fading group", () => Find<CanvasGroup>("Group").Alpha = 0.5f),
            ("a group that is grey and shifted", () => (Find<CanvasGroup>("Group").Gray, Find<CanvasGroup>("Group").Shift) = (true, new(9, 0))),
            ("pixels of a shown texture", () => texture.SetPixel(3, 3, Color.White)),
            ("a thing gone", () => badge.SetActive(false)),
            ("a thing back", () => badge.SetActive(true)),
            ("another order", () => badge.Transform.SiblingIndex = 1),
            ("a thing that fades away", () =>
            {
                // The afterimage is left while the badge is still active, and only then is the
                // badge hidden. It stays hidden for the rest of the list.
                Afterimage.Leave(badge.Transform, "screenOut");
                badge.SetActive(false);
            }),
            ("a model between the graphics", () => model = AddSquare(order: 1)),
            ("a change behind the model", () => Find<Text>("Score").Value = "99"),
            ("no model any more", () => model!.DestroyNow()),
            ("another size of the screen", () => Screen.Resize(1000, 750)),
            ("the old size", () => Screen.Resize(1334, 750)),
            ("nothing after the old size", () => { }),
            ("another device", ReplaceDevice),
            ("a change while a finer quality keeps no picture", () => DrawFinelyWhile(() => Find<Text>("Score").Value = "5")),
            ("a veil over everything", () => Find<Image>("Veil").Color = new Color(0, 0, 0, 0.5f)),
            ("a thinner veil", () => Find<Image>("Veil").Color = new Color(0, 0, 0, 0.3f)),
            ("nothing after the veil", () => { }),
        ];

        // Runs the changes once each and in order, every one on the state the former left behind,
        // and collects the names of those that fail instead of stopping at the first. The thinner
        // veil shows why this matters: painted over the kept picture it would leave 0.5 × 0.7 =
        // 0.35 of the brightness below, where a fresh drawing leaves 0.7.
        string[] wrong = [.. changes.Where(change => !LooksDrawnAnewAfter(change.Do)).Select(change => change.Name)];

        Assert.Empty(wrong);
    }

    [Fact]
    public void OnlyWhatChangedIsDrawnAgain()
    {
        ShowOverScene();
        // A frame without any change gives the count to compare with; the two frames after it must
        // each draw more.
        FrameLoop.Step(0);
        int calm = Graphics.Statistics.Triangles;
        Find<Text>("Score").Value = "7";
        FrameLoop.Step(0);
        int changed = Graphics.Statistics.Triangles;
        // The veil is as large as the design size, 1334 by 750, so a new colour for it touches the
        // whole picture.
        Find<Image>("Veil").Color = new Color(0, 0, 0, 0.5f);
        FrameLoop.Step(0);

        // The counts are compared for the software renderer only; with any other the test passes
        // at once.
        Assert.True(!Graphics.IsSoftware || (calm < changed && changed < Graphics.Statistics.Triangles));
    }

    private static bool LooksDrawnAnewAfter(Action change)
    {
        change();
        FrameLoop.Step(0);
        return LooksDrawnAnew();
    }

    private static void DrawFinelyWhile(Action change)
    {
        // The change is drawn in a frame at preset 4, and the usual preset is back before the
        // caller steps again. That next frame must show the new text, although nothing has changed
        // since the last one.
        int usual = Quality.Preset;
        Quality.Preset = 4;
        change();
        FrameLoop.Step(0);
        Quality.Preset = usual;
    }

    private static SceneObject AddSquare(int order)
    {
        Vector3[] corners = [new(-90, -90, 0), new(-90, 90, 0), new(90, 90, 0), new(90, -90, 0)];
        var mesh = new Mesh();
        mesh.SetVertices<LitVertex>(Array.ConvertAll(corners, at => new LitVertex(at, default, Color.White, -Vector3.UnitZ)));
        mesh.SetIndices([0, 1, 2, 0, 2, 3]);
        MeshRenderer square = new SceneObject("Square") { Layer = Layers.UI }.AddComponent<MeshRenderer>();
        square.Mesh = mesh;
        // Order 1 puts the square below the canvas with sortingOrder 2. As it is on the UI layer,
        // the scene camera, which is limited to the default layer, does not draw it.
        square.SortingOrder = order;
        return square.SceneObject;
    }

    private void ShowOverScene()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.CullingMask = 1 << Layers.Default;
        camera.BackgroundColor = new Color(0.3f, 0.6f, 0.2f);
        Show("""
            <Text name="Score" rect="20 20 300 80" value="0" fontSize="60"/>
            <Image name="Bar" rect="60 300 500 20" color="#ffff0080"/>
            <Image rect="100 280 200 60" color="#ff008040" radius="20"/>
            <Mask rect="700 100 300 300" fade="0 40 0 40" radius="30">
              <Image name="List" rect="0 0 300 900" color="#20204080">
                <Image rect="0 10 300 90" color="#4060ffc0"/>
                <Text rect="10 120 280 60" value="In a list" fontSize="40"/>
                <Image rect="0 290 300 90" color="#ff6040"/>
              </Image>
            </Mask>
            <CanvasGroup name="Group"><Text rect="60 500 400 80" value="Fading" fontSize="50"/></CanvasGroup>
            <RawImage name="Raw" rect="1100 100 100 100"/>
            <Canvas overrideSorting="true" sortingOrder="2">
              <Image name="Badge" rect="640 340 60 60" color="#00ff0060"/>
              <Text rect="600 350 200 60" value="Badge" fontSize="30"/>
              <Image name="Veil" rect="0 0 1334 750" color="#00000010"/>
            </Canvas>
            """);
    }
}
