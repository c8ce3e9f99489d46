namespace Vexmoor.Engine;

/// <summary>
/// The last picture of a canvas, which plays a motion and ends. So a window can be gone at once, with all its code and controls,
/// and still fade out.
/// </summary>
public sealed class Afterimage : Drawable, IUpdate
{
    private readonly List<Piece> _pieces = [];
    private ThemeMotion _motion = ThemeMotion.Still;
    private Camera? _camera;
    private int _glyphGeneration;
    private float _time;

    /// <summary>For a canvas on the screen. Does nothing where nothing is drawn.</summary>
    public static void Leave(Canvas canvas, string motion)
    {
        if (!Graphics.IsAvailable)
        {
            return;
        }

        Afterimage image = new SceneObject(nameof(Afterimage)) { Layer = canvas.SceneObject.Layer }.AddComponent<Afterimage>();
        image.SortingLayer = canvas.SortingLayer;
        image.SortingOrder = canvas.SortingOrder;
        image._camera = canvas.EventCamera;
        image._motion = Theme.Motion(motion);
        image._glyphGeneration = GlyphAtlas.Generation;
        CanvasPainter.Record(canvas, image);
    }

    public void Update()
    {
        _time += Time.UnscaledDelta;
        if (_time >= _motion.Seconds || _glyphGeneration != GlyphAtlas.Generation)
        {
            SceneObject.DestroyNow();
        }
    }

    internal void Add(UIMesh mesh, in Matrix4x4 world, in CanvasPainter.Brush brush, Rect area) =>
        _pieces.Add(new Piece(mesh.Vertices.ToArray(), mesh.Indices.ToArray(), world, brush, IsVeil: area.Width >= UIScreen.Size.X - 1));

    protected override void Submit(RenderQueue queue)
    {
        if (queue.Camera != _camera)
        {
            return;
        }

        float part = _motion.Ease(_time / _motion.Seconds);
        float alpha = Mathf.Lerp(_motion.Alpha.X, _motion.Alpha.Y, part);
        Matrix4x4 shrink = Matrix4x4.CreateScale(Motion.IsReduced ? 1 : Mathf.Lerp(_motion.Scale.X, _motion.Scale.Y, part));
        foreach (Piece piece in _pieces)
        {
            if (piece.Brush.Texture is not { IsAlive: false })
            {
                CanvasPainter.Submit(queue, piece.Vertices, piece.Indices, piece.IsVeil ? piece.World : piece.World * shrink,
                    piece.Brush with { Alpha = piece.Brush.Alpha * alpha });
            }
        }
    }

    private sealed record Piece(UIVertex[] Vertices, int[] Indices, Matrix4x4 World, CanvasPainter.Brush Brush, bool IsVeil);
}
