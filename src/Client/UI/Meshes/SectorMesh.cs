/*
 * Builds a fan of rays, each with one vertex more than there are rings, and joins neighbouring
 * rays with triangles. For soft edges the fan's tip moves along +x, which leaves a strip at each
 * straight side that AddSoftSide fills with a fade to transparent. The fan's vertices have to come
 * first, since its indices count from 0.
 */
namespace Vexmoor.Client;

/// <summary>A pie slice of radius 1, coloured from its apex outwards: the reach of a skill.</summary>
public sealed class SectorMesh : RoundMesh
{
    /// <summary>The rings along the radius.</summary>
    public int RadiusPart = 1;

    /// <summary>Over this width the two straight sides fade out.</summary>
    public float EdgeWidth;

    protected override void BuildSegments(int count)
    {
        int rings = Math.Max(1, RadiusPart);
        (float sin, float cos) = MathF.SinCos(Angle / 2 * Mathf.Deg2Rad);
        float edge = MathF.Min(EdgeWidth, 0.2f * MathF.Abs(sin));
        // Near 0 or 360 degrees the sine is almost 0, so the sides stay hard and nothing is
        // divided by it.
        bool isSoft = edge > 1e-5f;
        // Puts the fan's sides at the distance edge from the true ones: at 60 degrees and a width
        // of 0.05 the tip moves 0.05 / 0.5 = 0.1. The cap above limits it to 0.2.
        float apex = isSoft ? edge / MathF.Abs(sin) : 0;
        for (int ray = 0; ray <= count; ray++)
        {
            AddRay(AngleOfRay(ray, count), apex, rings, around: (1 - 2 * EdgeWidth) / count * ray + EdgeWidth);
        }

        for (int segment = 0; segment < count; segment++)
        {
            int near = segment * (rings + 1), far = near + rings + 1;
            // Ring 0 of each ray lies on the tip, so one triangle closes the innermost ring.
            AddIndices(near, far + 1, near + 1);
            for (int ring = 1; ring < rings; ring++)
            {
                AddIndices(near + ring, far + ring + 1, near + ring + 1, near + ring, far + ring, far + ring + 1);
            }
        }

        if (!isSoft)
        {
            return;
        }

        AddSoftSide(new Vector2(cos, -sin), around: 0, ray: 0, rings);
        AddSoftSide(new Vector2(cos, sin), around: 1, ray: count * (rings + 1), rings);
    }

    private void AddRay(float angle, float apex, int rings, float around)
    {
        (float sin, float cos) = MathF.SinCos(angle);
        // The length from the moved tip to the unit circle, which keeps the arc round: with apex
        // 0.1 the middle ray measures 0.9.
        float toCircle = MathF.Sqrt(1 - apex * apex * sin * sin) - apex * cos;
        for (int ring = 0; ring <= rings; ring++)
        {
            float share = (float)ring / rings;
            Vector2 place = new Vector2(apex, 0) + new Vector2(cos, sin) * toCircle * share;
            AddVertex(place, UvAt(around, apex + (1 - apex) * share), Color.Evaluate(share));
        }
    }

    private void AddSoftSide(Vector2 end, float around, int ray, int rings)
    {
        int corner = Vertices.Count;
        AddVertex(Vector2.Zero, UvAt(around, 0), default);
        AddVertex(end, UvAt(around, 1), default);
        AddIndices(corner, ray, corner + 1, corner + 1, ray, ray + rings);
    }
}
