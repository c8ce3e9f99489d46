using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>
/// Keeps the picture of the UI's graphics between frames, and draws only those parts anew where a graphic came, went or changed.
/// On a software renderer that saves a third of a frame's work; a graphics card wouldn't notice.
/// </summary>
internal sealed class KeptPicture
{
    private const int UsualGraphics = 1024;

    // A part costs a draw call for each batch in it when it is drawn anew, but next to nothing when it is shown.
    private const int FineCells = 64, CoarseCells = 16;

    // When more changes in a frame, as while a window opens, keeping the picture costs more than it saves.
    private const float MostChanged = 0.5f;
    private const int MostChangedParts = 6;

    private static readonly RenderView WholePicture =
        new(Vector3.Zero, Quaternion.Identity, RenderView.Orthographic(halfHeight: 0.5f, aspect: 1, near: -1, far: 1));

    private readonly RenderQueue _output = new() { FlatDrawsResetDepth = true };
    private readonly MarkedCells _filled = new(FineCells);
    private readonly MarkedCells _changed = new(CoarseCells);
    private readonly MarkedCells _outdated = new(CoarseCells);
    private readonly List<DrawOrder> _touched = new(UsualGraphics);
    private List<DrawnGraphic> _graphics = new(UsualGraphics);
    private List<DrawnGraphic> _last = new(UsualGraphics);
    private RenderTexture? _picture;
    private int _generation;

    private static Material Over => field ??= new Material("Sprites/Mesh3D");

    /// <summary>
    /// Draws the graphics with which the order begins, up to the first model or effect, and answers how many entries that were.
    /// </summary>
    public int Draw(RenderQueue queue, ReadOnlySpan<DrawOrder> order, ReadOnlySpan<DrawItem> items, RenderTexture target)
    {
        (_last, _graphics) = (_graphics, _last);
        _graphics.Clear();
        Vector2 pixel = target.TexelSize;
        foreach (ref readonly DrawOrder place in order)
        {
            ref readonly DrawItem item = ref items[place.Index];
            if (item.Digest == 0)
            {
                break;
            }

            Rect area = queue.View.WorldToViewport(item.Area!.Value);
            _graphics.Add(new DrawnGraphic(item.Digest, new Rect(area.Min - pixel, area.Size + 2 * pixel)));
        }

        FitPicture(target);
        FindChanges();
        _outdated.Mark(_changed);
        if (_changed.Share > MostChanged || _changed.PixelsOf(target).Length > MostChangedParts)
        {
            return 0;
        }

        if (_outdated.Share > 0)
        {
            Update(queue, order);
        }

        Show(target);
        return _graphics.Count;
    }

    private void FitPicture(RenderTexture target)
    {
        if (_picture is { IsAlive: true } && (_picture.Width, _picture.Height, _generation) == (target.Width, target.Height, Graphics.Generation))
        {
            return;
        }

        _picture?.DestroyNow();
        _picture = new RenderTexture(target.Width, target.Height, RenderTextureKind.Color) { Filter = TextureFilter.Nearest };
        _generation = Graphics.Generation;
        _outdated.Mark(new Rect(0, 0, 1, 1));
    }

    /// <summary>Walks the last frame's graphics and this one's in step. What changed its place in the order counts as changed.</summary>
    private void FindChanges()
    {
        _changed.Clear();
        _filled.Clear();
        ReadOnlySpan<DrawnGraphic> left = CollectionsMarshal.AsSpan(_last);
        foreach (DrawnGraphic graphic in _graphics)
        {
            _filled.Mark(graphic.Area);
            int place = left.IndexOf(graphic);
            if (place < 0)
            {
                _changed.Mark(graphic.Area);
                continue;
            }

            MarkGone(left[..place]);
            left = left[(place + 1)..];
        }

        MarkGone(left);
    }

    private void MarkGone(ReadOnlySpan<DrawnGraphic> graphics)
    {
        foreach (DrawnGraphic graphic in graphics)
        {
            _changed.Mark(graphic.Area);
        }
    }

    private void Update(RenderQueue queue, ReadOnlySpan<DrawOrder> order)
    {
        ReadOnlySpan<Rect> parts = _outdated.PixelsOf(_picture!);
        foreach (Rect part in parts)
        {
            DeviceState.Scissor(part);
            _picture!.Clear(Color.Clear);
        }

        DeviceState.Scissor(null);

        _touched.Clear();
        for (int i = 0; i < _graphics.Count; i++)
        {
            if (_outdated.Overlap(_graphics[i].Area))
            {
                _touched.Add(order[i]);
            }
        }

        queue.Paint(CollectionsMarshal.AsSpan(_touched), _picture!, parts);
        _outdated.Clear();
    }

    private void Show(RenderTexture target)
    {
        _output.Begin(WholePicture);
        ReadOnlySpan<Rect> parts = _filled.PixelsOf(target);
        Span<Vertex> corners = _output.AddQuads<Vertex>(parts.Length, Over, _picture);
        for (int i = 0; i < parts.Length; i++)
        {
            var share = new Rect(parts[i].Min * target.TexelSize, parts[i].Size * target.TexelSize);
            Quad.Write(corners[(4 * i)..], (share.Center - new Vector2(0.5f)).WithZ(0),
                new Vector3(share.Width / 2, 0, 0), new Vector3(0, share.Height / 2, 0), share, Color.White);
        }

        _output.Draw(target);
    }

    private readonly record struct DrawnGraphic(long Digest, Rect Area);
}
