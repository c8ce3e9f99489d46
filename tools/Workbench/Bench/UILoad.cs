/*
 * Builds a canvas with a masked grid of ranking rows and keeps it busy. Build sets up the grid and
 * then calls Fill, which adds rows until their meshes hold enough quads. From then on Update moves
 * the whole grid and changes the first twenty counters, which Fill has collected in _counters.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// The UI of the heavy scene: 3,000 quads of laid-out rows with pictures and text, in a mask, moving and counting all the time.
/// </summary>
public sealed class UILoad : Component, IUpdate
{
    private const int Quads = 3000;
    private const int CountingTexts = 20;

    private static readonly string[] Faces = ["hare", "fox", "badger", "owl", "frog", "bear", "sheep", "deer"];
    /// <summary>
    /// Made once, so that Update picks ready strings and doesn't format numbers in every frame.
    /// </summary>
    private static readonly string[] Numbers = [.. Enumerable.Range(2400, 50).Select(number => number.ToString("N0"))];

    private readonly List<Text> _counters = [];

    public static void Build()
    {
        Mask mask = SceneObject.CreateRect("Mask", SceneObject.CreateRect("UILoad").AddComponent<Canvas>().Transform).AddComponent<Mask>();
        mask.RectTransform.Stretch();
        GridLayout grid = SceneObject.CreateRect("Rows", mask.Transform).AddComponent<GridLayout>();
        grid.Cell = new Vector2(330, 58);
        grid.Columns = 5;
        grid.Align = Alignment.Center;
        grid.Transform.LocalScale = new Vector3(0.7f);
        grid.SceneObject.AddComponent<UILoad>().Fill();
    }

    public void Update()
    {
        // Swings ten units up and down, once in about 6.3 seconds.
        RectTransform.AnchoredPosition = new Vector2(0, 10 * MathF.Sin((float)Time.Now));
        for (int i = 0; i < CountingTexts; i++)
        {
            // The number changes every sixth frame and wraps after 50. In frame 60 the counter at
            // index 3 takes entry 13, which is 2,413. Fill must have made at least 20 rows.
            _counters[i].Value = Numbers[(Time.FrameCount / 6 + i) % Numbers.Length];
        }
    }

    private void Fill()
    {
        Template template = Assets.Load<Template>("Gallery/RankRow")!;
        // Stops at the first row that reaches the goal, so the total can be slightly higher. Each
        // row must bring at least one quad, or the loop wouldn't end.
        for (int quads = 0, i = 0; quads < Quads; i++)
        {
            Transform row = template.Instantiate(Transform).Transform;
            row.FindDescendant("Picture")!.GetComponent<Image>()!.Sprite = Assets.Load<Sprite>($"art/face-{Faces[i % Faces.Length]}");
            row.FindDescendant("Place")!.GetComponent<Text>()!.Value = $"{i + 1}";
            row.FindDescendant("Label")!.GetComponent<Text>()!.Value = "Wrenna";
            row.FindDescendant("Note")!.GetComponent<Text>()!.Value = "Wisp I";
            _counters.Add(row.FindDescendant("Points")!.GetComponent<Text>()!);
            _counters[^1].Value = Numbers[0];
            // Lays the row out with its final texts before its meshes are counted. Four vertices
            // make a quad.
            Layout.RebuildNow(Transform);
            quads += row.SceneObject.GetComponentsInChildren<Graphic>().Sum(graphic => graphic.GetMesh().Vertices.Length / 4);
        }
    }
}
