/*
 * Draws skills and effects either as one moving cast or as a sheet of still pictures. `ShowState`
 * first clears what the last state left, then looks the name up among `Pages`; a page goes to
 * `ShowPage`, any other name is taken as a script and plays live. Both ways go through `SetUp`,
 * which builds the figures and aims the one shared `_camera`, so `Open` has to run before any
 * state. On a page the casts are built, filmed and destroyed one after another, and only the
 * textures in `_pictures` stay until `Close`.
 */
namespace Vexmoor.Workbench;

/// <summary>Pages of film strips of all skills and effects, and each of them moving under its own name.</summary>
public sealed class EffectsScene : GalleryScene
{
    /// <summary>
    /// A sheet is 150 + 7 * 204 = 1578 wide and 8 * 168 = 1344 high. `Rows` is also the number of
    /// scripts that `Pages` puts on one page.
    /// </summary>
    private const int Rows = 8, Columns = 7, CellWidth = 204, CellHeight = 168, LabelWidth = 150;

    /// <summary>
    /// The caster takes the first place and the others follow in order, so the length of this list
    /// is the highest number of figures that `SetUp` can show.
    /// </summary>
    private static readonly Vector3[] Places =
    [
        new(-0.5f, 0, -0.5f), new(1.2f, 0, 0.5f), new(0.2f, 0, 1.7f), new(2.3f, 0, 1.6f), new(-1.3f, 0, 1.5f),
    ];

    /// <summary>
    /// Owned by this scene: the cells of a sheet only refer to these textures, so `Close` has to
    /// destroy them apart from the sheet.
    /// </summary>
    private readonly List<RenderTexture> _pictures = [];
    private SceneObject? _shown;
    private Camera _camera = null!;

    protected internal override bool IsSampleSheet => true;

    protected internal override bool IsSlowToCheck => true;

    protected internal override (int Width, int Height) ShotSize => (LabelWidth + (Columns * CellWidth), Rows * CellHeight);

    protected internal override IEnumerable<string> MoreStates =>
        [.. Pages.Select(page => page.Name), .. EffectScript.SkillNames, .. EffectScript.EffectNames];

    private static IEnumerable<(string Name, string[] Scripts)> Pages =>
    [
        .. EffectScript.SkillNames.Chunk(Rows).Select((page, index) => ($"skills-{index + 1}", page)),
        .. EffectScript.EffectNames.Chunk(Rows).Select((page, index) => ($"strips-{index + 1}", page)),
    ];

    protected internal override void Open()
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        _camera = StageProps.ShowPlace("moor").Camera;
    }

    protected internal override void ShowState(string state)
    {
        Close();
        // Without a match, `FirstOrDefault` gives a default tuple whose `Scripts` is null, which
        // is how the name of a single script falls through to the live show.
        if (Pages.FirstOrDefault(page => page.Name == state).Scripts is { } names)
        {
            ShowPage(names);
            return;
        }

        _camera.Enabled = true;
        _shown = SetUp(EffectScript.Of(state)).Transform.Parent!.SceneObject;
    }

    protected internal override void Close()
    {
        _shown?.DestroyNow();
        _pictures.ForEach(picture => picture.DestroyNow());
        _pictures.Clear();
    }

    private static void PlaceInGrid(RectTransform cell, int row, float left, float width)
    {
        // The corner is a share of the whole sheet with y counted from below, so row 0 starts at 1
        // - 1/8 = 0.875 and the first script lands at the top.
        const float whole = LabelWidth + (Columns * CellWidth);
        var corner = new Vector2(left / whole, 1 - ((row + 1f) / Rows));
        cell.Place(corner, corner + new Vector2(width / whole, 1f / Rows), default, new Vector2(-1));
    }

    private void ShowPage(string[] names)
    {
        // The camera stops drawing by itself while the sheet is up; `TakePicture` still renders
        // with it on demand. `ShowState` turns it on again for a live show.
        _camera.Enabled = false;
        Transform sheet = (_shown = StageProps.ShowCanvas().SceneObject).Transform;
        foreach ((int row, string? name) in names.Index())
        {
            var script = EffectScript.Of(name);
            EffectShow show = SetUp(script);
            PlaceInGrid(StageProps.ShowLabel(name, sheet, 13).RectTransform, row, 0, LabelWidth);
            for (int column = 0; column < Columns; column++)
            {
                // Divides by one more than the columns, so neither the start nor the end is
                // pictured. A script of 2 seconds with several steps gives 0.25, 0.5 and so on up
                // to 1.75. With a single step the power of 1.4 moves the moments towards the
                // start: about 0.11 first and 1.66 last. Times only rise along a row, so `RunTo`
                // always goes forward.
                float time = script.Seconds * MathF.Pow((column + 1f) / (Columns + 1), script.Steps.Length > 1 ? 1 : 1.4f);
                show.RunTo(time);
                RawImage cell = SceneObject.CreateRect("Cell", sheet).AddComponent<RawImage>();
                cell.Picture = TakePicture();
                PlaceInGrid(cell.RectTransform, row, LabelWidth + (column * CellWidth), CellWidth);
                StageProps.ShowLabel($"{time:0.00}", cell.Transform, 10).RectTransform
                    .Place(Vector2.UnitX, Vector2.UnitX, new Vector2(-16, 8), new Vector2(40, 14));
            }

            // Takes the figures away together with the show, or they would still stand in the
            // pictures of the next row.
            show.Transform.Parent!.SceneObject.DestroyNow();
        }
    }

    private RenderTexture TakePicture()
    {
        _pictures.Add(new RenderTexture(CellWidth, CellHeight, samples: Quality.Samples));
        // The vignette is off for this one render; setting null afterwards lets everything else
        // draw at the usual quality again.
        StageQuality.Override = StageQuality.Current with { Vignette = false };
        _camera.RenderTo(_pictures[^1]);
        StageQuality.Override = null;
        return _pictures[^1];
    }

    /// <summary>Puts as many figures on the board as the script needs, below one object, and aims the camera at them.</summary>
    private EffectShow SetUp(EffectScript script)
    {
        Transform root = new SceneObject("Cast").Transform;
        IEnumerable<string> roles = script.Steps.SelectMany(step => new[] { step.At, step.Other }).OfType<string>();
        // A role that starts with m carries a digit: "m0" needs 3 figures, "m1" 4 and "m2" 5,
        // which uses up `Places`. Any other role needs just the caster and one foe. `Max` throws
        // on an empty sequence, so a script must name at least one role.
        int count = roles.Max(role => role[0] == 'm' ? role[1] - '0' + 3 : 2);
        ModelRenderer[] figures = Places.Take(count)
            .Select((place, i) => StageProps.ShowModel($"figure/{(i == 0 ? script.Caster : "brook")}-1",
                place, i == 0 ? -60 : 30, parent: root))
            .ToArray();
        Array.ForEach(figures[1..], figure => figure.TeamColor = StageProps.FoeColor);

        // The mean of the used places, half a unit up. For two figures that is (0.35, 0.5, 0),
        // seen from 6.5 away; more figures need the distance of 9.
        Vector3 middle = (Places.Take(count).Aggregate(Vector3.Add) / count) + (Vector3.UnitY * 0.5f);
        _camera.Transform.Rotation = Quaternion.Euler(47.5f, 0, 0);
        _camera.Transform.Position = middle - (_camera.Transform.Forward * (count > 2 ? 9 : 6.5f));
        return EffectShow.Create(script, root, EffectSide.Own, figures);
    }
}
