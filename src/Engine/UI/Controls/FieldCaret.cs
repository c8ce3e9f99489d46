/*
 * Keeps the caret, selection and scroll of a text field, which take effect only when its label
 * builds its mesh. Show and Blink store state and mark the vertices dirty; Draw, hooked in by
 * Attach, reads that state during the build. Text positions are measured downwards from the top of
 * the layout, so Add and the final shift turn them to the mesh's upward axis.
 */
namespace Vexmoor.Engine;

/// <summary>Adds caret and selection to the mesh of an input field's label, and shifts the mesh so that the caret stays in sight.</summary>
internal sealed class FieldCaret
{
    private const float Width = 2;
    private const float BlinkSeconds = 0.55f;

    private Text? _label;
    private Vector2 _scroll;
    private bool _isLit;
    private int _anchor;
    private int _caret;
    private double _movedAt;

    public bool IsShown { get; private set; }

    public void Attach(Text label) => (_label, label.AfterBuild) = (label, Draw);

    public void Show(bool isShown, int anchor, int caret)
    {
        IsShown = isShown;
        _anchor = anchor;
        _caret = caret;
        // Restarts the blink, so that the caret stays lit for the first 0.55 seconds after a move.
        _movedAt = Time.Unscaled;
        _isLit = true;
        _label?.MarkVerticesDirty();
    }

    public void Blink()
    {
        if (IsShown && Setting.Change(ref _isLit, (int)((Time.Unscaled - _movedAt) / BlinkSeconds) % 2 == 0))
        {
            _label?.MarkVerticesDirty();
        }
    }

    /// <summary>The position in the text that is nearest to a pixel of the screen.</summary>
    public int? At(Vector2 screenPoint) => _label is not null && _label.RectTransform.TryScreenToLocal(screenPoint, out Vector2 point)
        ? _label.Laid.CursorAt(_label.ToLayoutPoint(point) + _scroll)
        : null;

    public int InNextLine(int direction)
    {
        if (_label?.Laid is not { } text)
        {
            return _caret;
        }

        TextLine line = text.Lines[text.LineOf(_caret)];
        // Aims at the middle of the neighbouring line, taking it to be as high as this one: from a
        // line at 20 with height 20, down gives 20 + 20 * 1.5 = 50.
        return text.CursorAt(new Vector2(text.CursorX(_caret), line.Top + line.Height * (0.5f + direction)));
    }

    private void Draw(UIMesh mesh, Rect rect)
    {
        TextLayout text = _label!.Laid;
        TextLine line = text.Lines[text.LineOf(_caret)];
        var caret = new Rect(text.CursorX(_caret), line.Top, Width, line.Height);
        if (!IsShown)
        {
            _scroll = default;
            return;
        }

        (int start, int end) = (Math.Min(_anchor, _caret), Math.Max(_anchor, _caret));
        for (int i = text.LineOf(start); start < end && i <= text.LineOf(end); i++)
        {
            line = text.Lines[i];
            float left = i == text.LineOf(start) ? text.CursorX(start) : line.Left;
            float right = i == text.LineOf(end) ? text.CursorX(end) : line.Left + line.Width;
            Add(mesh, rect, new Rect(left, line.Top, right - left, line.Height), Theme.Color("lantern/35"));
        }

        if (_isLit)
        {
            Add(mesh, rect, caret, Theme.Color("lantern"));
        }

        // Scrolls only as far as the caret needs, and not past the text's end. In a label 100
        // wide, with a text of 150 and the caret at its end, X becomes 152 - 100 = 52.
        var most = Vector2.Max(Vector2.Zero, text.Size + new Vector2(Width, 0) - rect.Size);
        _scroll = Vector2.Clamp(Vector2.Max(Vector2.Min(_scroll, caret.Min), caret.Max - rect.Size), Vector2.Zero, most);
        foreach (ref UIVertex vertex in mesh.Vertices)
        {
            vertex.Position += new Vector3(-_scroll.X, _scroll.Y, 0);
        }
    }

    private static void Add(UIMesh mesh, Rect label, Rect area, Color color) =>
        mesh.AddSolid(area with { X = label.X + area.X, Y = label.YMax - area.YMax }, color);
}
