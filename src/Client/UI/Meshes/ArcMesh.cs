namespace Vexmoor.Client;

/// <summary>A band along the circle of radius 1, coloured from one end to the other.</summary>
public sealed class ArcMesh : RoundMesh
{
    private const float ClosedAngle = 359;

    public float ArcWidth = 0.1f;

    /// <summary>The width counts in the world, whatever the scale of the object.</summary>
    public bool KeepArcWidthInWorld;

    /// <summary>The length in the world of one repeat of the texture; 0 stretches it over the whole arc.</summary>
    public float UvRepeatWidth;

    public bool UseVertexColor;

    /// <summary>The share at each end of an open arc over which the vertex colour fades out.</summary>
    public float FadeInRatio;

    private float _builtScale;

    protected override bool IsOutdated => base.IsOutdated || (KeepArcWidthInWorld && Transform.WorldScale.X != _builtScale);

    protected override void BuildSegments(int count)
    {
        float scale = _builtScale = Transform.WorldScale.X;
        float halfWidth = MathF.Min(1, ArcWidth / 2 / (KeepArcWidthInWorld && scale != 0 ? scale : 1));
        float repeats = UvRepeatWidth > 0 ? scale * Angle * Mathf.Deg2Rad / UvRepeatWidth : 1;
        if (Angle >= ClosedAngle)
        {
            repeats = MathF.Round(repeats);
        }

        for (int ray = 0; ray <= count; ray++)
        {
            (float sin, float cos) = MathF.SinCos(AngleOfRay(ray, count));
            float along = (float)ray / count;
            int inner = Vertices.Count;
            AddVertex(new Vector2(cos, sin) * (1 - halfWidth), UvAt(repeats * along, 0), ColorAt(along));
            AddVertex(new Vector2(cos, sin) * (1 + halfWidth), UvAt(repeats * along, 1), ColorAt(along));
            if (ray < count)
            {
                AddIndices(inner, inner + 2, inner + 1, inner + 1, inner + 2, inner + 3);
            }
        }
    }

    private Color ColorAt(float along)
    {
        if (!UseVertexColor)
        {
            return Core.Color.White;
        }

        Color color = Color.Evaluate(along);
        float toEnd = MathF.Min(along, 1 - along);
        return Angle < ClosedAngle && toEnd < FadeInRatio ? color.WithAlpha(color.A * toEnd / FadeInRatio) : color;
    }
}
