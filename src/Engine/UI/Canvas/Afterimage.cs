namespace Vexmoor.Engine;

/// <summary>
/// The last picture of a canvas or of a part of it, which plays a motion and ends. So a window can be gone at once, with all its code
/// and controls, and still fade out. Where another follows it, its ground stays until that one's has come in, so that what lies behind
/// the two never shows between them.
/// </summary>
public sealed class Afterimage : Drawable, IUpdate
{
    private readonly List<Piece> _pieces = [];
    private ThemeMotion _motion = ThemeMotion.Still;
    private Camera? _camera;
    private (int, int, int) _recordedWith;
    private float _time;

    /// <summary>How much was left when the next ground began to come in.</summary>
    private float _alpha = 1;

    private bool IsOutdated => _recordedWith != Text.Surroundings;

    /// <summary>
    /// For a canvas on the screen, or what has just been hidden in one. A motion that fades in is played backwards. Does nothing where
    /// nothing is drawn.
    /// </summary>
    public static void Leave(Transform part, string motion)
    {
        if (!Graphics.IsAvailable || Canvas.Of(part) is not { } canvas)
        {
            return;
        }

        Afterimage image = new SceneObject(nameof(Afterimage)) { Layer = canvas.SceneObject.Layer }.AddComponent<Afterimage>();
        image.SortingLayer = canvas.SortingLayer;

        // A window that takes this one's place without a ground of its own comes to light as this one fades.
        image.SortingOrder = canvas.SortingOrder + 1;
        image._camera = Canvas.RootOf(part)!.EventCamera;
        image._motion = Theme.Motion(motion);
        image._recordedWith = Text.Surroundings;
        CanvasPainter.Record(canvas, part, image);
        if (image._pieces.Count == 0)
        {
            image.SceneObject.DestroyNow();
        }
    }

    public void Update()
    {
        _time += Time.UnscaledDelta;
        if (Motion.ComingGround is { } next)
        {
            SortingOrder = Math.Min(SortingOrder, Canvas.RootOf(next.Transform)!.SortingOrder);
        }

        if ((_time >= _motion.Seconds && Motion.ComingGround == null) || IsOutdated)
        {
            SceneObject.DestroyNow();
        }
    }

    internal void Add(UIMesh mesh, in Matrix4x4 world, in CanvasPainter.Brush brush, Rect area)
    {
        if (brush.Texture is { IsAlive: false })
        {
            return;
        }

        brush.Texture?.Hold();
        _pieces.Add(new Piece(mesh.Vertices.ToArray(), mesh.Indices.ToArray(), world, brush, IsVeil: area.Width >= UIScreen.Size.X - 1));
    }

    protected override void Submit(RenderQueue queue)
    {
        if (queue.Camera != _camera || IsOutdated)
        {
            return;
        }

        float time = MathF.Min(1, _time / _motion.Seconds);
        float part = _motion.Ease(_motion.Alpha.X < _motion.Alpha.Y ? 1 - time : time);
        float alpha = Mathf.Lerp(_motion.Alpha.X, _motion.Alpha.Y, part);
        var shrink = Matrix4x4.CreateScale(Motion.IsReduced ? 1 : Mathf.Lerp(_motion.Scale.X, _motion.Scale.Y, part));
        Motion? next = Motion.ComingGround;
        _alpha = next == null ? alpha : _alpha;
        foreach (Piece piece in _pieces)
        {
            float share = piece.IsVeil && next != null ? _alpha * ShareBehind(next, piece.Cover * _alpha) : alpha;
            CanvasPainter.Submit(queue, piece.Vertices, piece.Indices, piece.IsVeil ? piece.World : piece.World * shrink,
                piece.Brush with { Alpha = piece.Brush.Alpha * share });
        }
    }

    /// <summary>What is left of a ground, so that it and the next together cover as much as the one did, and then as the other will.</summary>
    private static float ShareBehind(Motion next, float cover)
    {
        float part = next.GetComponent<CanvasGroup>()!.Alpha, nextCover = next.GetComponent<Graphic>()!.Alpha;
        float seenThrough = (1 - Mathf.Lerp(cover, nextCover, part)) / MathF.Max(0.001f, 1 - part * nextCover);
        return Mathf.Clamp01((1 - seenThrough) / MathF.Max(0.001f, cover));
    }

    protected override void OnDestroy() => _pieces.ForEach(static piece => piece.Brush.Texture?.LetGo());

    private sealed record Piece(UIVertex[] Vertices, int[] Indices, Matrix4x4 World, CanvasPainter.Brush Brush, bool IsVeil)
    {
        public float Cover { get; } = Vertices[0].Color.A / 255f * Brush.Alpha;
    }
}
