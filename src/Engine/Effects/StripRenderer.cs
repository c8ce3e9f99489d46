namespace Vexmoor.Engine;

/// <summary>
/// A band along a line that faces the viewer, drawn like the strips of effects. Curve and gradient run from its first point to its last.
/// </summary>
public abstract class StripRenderer : Drawable
{
    private static readonly GrowingArray<Vector3> Line = new();
    private static readonly GrowingArray<StripPoint> Points = new();

    /// <summary>The width in the world, whatever the scale of the object.</summary>
    public float WidthMultiplier = 0.1f;

    public AnimationCurve? WidthCurve;
    public Color Color = Color.White;
    public Gradient? ColorGradient;

    /// <summary>0 covers, 1 adds light.</summary>
    public float Glow;

    /// <summary>The picture is shown once between each two points in place of once over the whole length.</summary>
    public bool RepeatsPicture;

    private int _cell = -1;

    [Names(EffectAtlas.PictureNames)]
    public string Picture
    {
        get;
        set => (field, _cell) = (value, -1);
    } = "streak";

    protected sealed override void Submit(RenderQueue queue)
    {
        Line.Clear();
        Trace(Line);
        if (Line.Count < 2)
        {
            return;
        }

        Points.Clear();
        Span<Vector3> line = Line.Span;
        Span<StripPoint> points = Points.Append(line.Length);
        for (int i = 0; i < line.Length; i++)
        {
            float along = (float)i / (line.Length - 1);
            Vector3 side = Vector3.Cross(queue.View.DirectionTo(line[i]), Strip.WayAt(line, i)).Normalized;
            float width = WidthMultiplier * (WidthCurve?.Evaluate(along) ?? 1);
            points[i] = new StripPoint(line[i], side * (width / 2), Color * (ColorGradient?.Evaluate(along) ?? Color.White));
        }

        _cell = _cell < 0 ? EffectAtlas.Shared.CellOf(Picture) : _cell;
        Strip.Draw(queue, points, new StripStyle(_cell, RepeatsPicture, new Color(Glow, 0, 0), Near: 0), EffectMaterials.Standing);
    }

    /// <summary>Adds the points of its middle line, in the world.</summary>
    private protected abstract void Trace(GrowingArray<Vector3> line);
}
