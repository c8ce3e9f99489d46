namespace Vexmoor.ContentBuilder;

/// <summary>How finely shapes are built.</summary>
/// <param name="Detail">Above 1, round shapes get more sides and smoother profiles than their recipes say.</param>
/// <param name="Slack">Above 0, round shapes get fewer sides and plainer profiles; each of the two may move a surface that far.</param>
public readonly record struct Fineness(float Detail, float Slack = 0)
{
    private const int FewestSides = 6;

    /// <summary>In units of the slack: a larger radius is that of a hat or a stand, whose corners would show, and has half the slack.</summary>
    private const float LargeRadius = 16;

    /// <summary>For a shape that is then made larger by this factor.</summary>
    public Fineness Within(float scale) => this with { Slack = Slack / scale };

    /// <summary>The sides that a round of that radius needs, at most as many as it has.</summary>
    public int SidesFor(float radius, int sides)
    {
        if (Slack == 0 || radius <= 0)
        {
            return sides;
        }

        // Half a side's angle, whose cosine is how near the middle of the side comes to the axis.
        float slack = radius > LargeRadius * Slack ? Slack / 2 : Slack;
        float angle = MathF.Acos(Math.Clamp(1 - slack / radius, 0, 1));
        float needed = Math.Max(FewestSides, MathF.PI / angle);
        return Math.Min(sides, (int)MathF.Ceiling(needed));
    }

    /// <summary>
    /// Leaves out the points that hardly change the way of a profile or path. What has so small a radius that it would vanish keeps more.
    /// </summary>
    public List<Vector4> Simplify(List<Vector4> line, float radius) => Straighten(line, Math.Min(Slack, radius));

    private static List<Vector4> Straighten(List<Vector4> line, float slack)
    {
        if (slack == 0 || line.Count < 3)
        {
            return line;
        }

        Vector4 start = line[0], way = line[^1] - start;
        float DistanceOf(Vector4 point)
        {
            float along = Vector4.Dot(point - start, way) / Math.Max(way.LengthSquared(), 1e-12f);
            return Vector4.Distance(point, start + way * Math.Clamp(along, 0, 1));
        }

        int furthest = Enumerable.Range(1, line.Count - 2).MaxBy(i => DistanceOf(line[i]));
        return DistanceOf(line[furthest]) <= slack
            ? [line[0], line[^1]]
            : [.. Straighten(line[..(furthest + 1)], slack), .. Straighten(line[furthest..], slack)[1..]];
    }
}
