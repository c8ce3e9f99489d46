/*
 * Draws a grid of labelled models through an orthographic camera. A derived scene calls LayOut
 * first, since PaintRow and Show reckon with the grid and cell size it stores, and Show would
 * otherwise divide by zero columns. Show gathers its models in _models, and ShowState plays the
 * clip named by the state on all of them.
 */
namespace Vexmoor.Workbench;

/// <summary>Models in rows on coloured bands, tilted as they stand on cards. Each clip of the figures is a state.</summary>
public abstract class SheetScene : GalleryScene
{
    private const float Yaw = 18, Pitch = 24;

    private readonly List<ModelRenderer> _models = [];
    private Canvas _labels = null!;
    private Vector2 _cell;
    private int _columns;
    private int _rows;

    /// <summary>
    /// If the motion set cannot be loaded, there are simply no further states.
    /// </summary>
    protected internal override IEnumerable<string> MoreStates =>
        Assets.Load<MotionSet>("motions/toy-swing")?.Motions.Select(motion => motion.Name) ?? [];

    protected internal override bool IsSampleSheet => true;

    protected internal override bool IsSlowToCheck => true;

    protected internal override void ShowState(string state) => _models.ForEach(model => ClipRepeater.Play(model, state));

    /// <summary>Makes the camera for that many cells, each <paramref name="cellHeight"/> units of the models high.</summary>
    protected void LayOut(int columns, int rows, float cellHeight)
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        _labels = StageProps.ShowCanvas();
        (_columns, _rows) = (columns, rows);
        // The width follows from the screen's shape. With 5 rows of 1.9 on a screen of 1568 by
        // 1260 the view is 9.5 high and about 11.82 wide, so each of 8 columns gets 1.48.
        _cell = new Vector2(rows * cellHeight * Screen.Width / Screen.Height / columns, cellHeight);
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.Orthographic = true;
        camera.OrthographicSize = rows * cellHeight / 2;
        camera.FarClip = 20;
        camera.CullingMask = 1 << Layers.Default;
    }

    protected void PaintRow(int row, string top, string bottom)
    {
        // Row 0 is the top one. Depth 5 puts the band behind the models, which stand at 0 with the
        // camera at -10.
        Vector3 middle = new(0, (_rows / 2f - row - 0.5f) * _cell.Y, 5);
        Span<Vertex> corners = stackalloc Vertex[4];
        Quad.Write(
            corners, middle, Vector3.UnitX * _cell.X * _columns, Vector3.UnitY * _cell.Y / 2, Quad.WholeTexture, Color.Parse(bottom));
        // Two corners take the other colour, and blending between the corners makes the gradient.
        corners[1].Color = corners[2].Color = Color.Parse(top);
        MeshRenderer band = new SceneObject("Band").AddComponent<MeshRenderer>();
        (band.Mesh, band.SortingOrder) = (new Mesh(), -1);
        band.Mesh.SetVertices<Vertex>(corners);
        band.Mesh.SetIndices([0, 1, 2, 0, 2, 3]);
    }

    protected ModelRenderer Show(int index, string model, string label, float size = 1)
    {
        (int row, int column) = Math.DivRem(index, _columns);
        // Feet stand 0.73 of the way down a cell, which leaves room for the label at 0.92. Index
        // 11 in 8 columns means row 1, column 3.
        Vector2 foot = new Vector2(column + 0.5f - _columns / 2f, _rows / 2f - row - 0.73f) * _cell;
        var stand = new SceneObject(label);
        stand.Transform.Position = new Vector3(foot, 0);
        stand.Transform.Rotation = Quaternion.Euler(-Pitch, 0, 0);
        // Anchors are shares of the canvas counted from the bottom, hence the 1 minus. They line
        // up with the models because the camera's view is exactly the grid.
        Vector2 anchor = new((column + 0.5f) / _columns, 1 - (row + 0.92f) / _rows);
        StageProps.ShowLabel(label, _labels.Transform, 13).RectTransform.Place(anchor, anchor, default, new Vector2(200, 20));
        _models.Add(StageProps.ShowModel(model, default, Yaw, size, stand.Transform));
        return _models[^1];
    }
}
