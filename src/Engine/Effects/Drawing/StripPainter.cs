/*
 * Turns a trail, beam or arc into a line of points and gives each a width and a colour for Strip
 * to join with quads. One of the three Trace methods lays the line, and Paint then finds the
 * sideways direction at each point. The steps are clamped to between 1 and 128, so a line has at
 * least two points, which the divisions by its length less one rely on.
 */
namespace Vexmoor.Engine;

/// <summary>Draws the particles that are strips: trails, beams and arcs.</summary>
internal static class StripPainter
{
    private const int MostSteps = 128;
    private const float TrailJagsPerSecond = 24;

    public static void Paint(RenderQueue queue, in Particle particle, in EffectAxes axes, Color color)
    {
        (EffectLayer? layer, StripShape shape) = (particle.Layer, particle.Layer.Strip);
        Vector3 offset = axes.ToWorld(layer.Emission.Middle) * particle.Scale;
        Span<Vector3> line = stackalloc Vector3[MostSteps + 1];
        line = line[..(Math.Clamp(shape.Steps, 1, MostSteps) + 1)];
        Vector3 middle = particle.Origin + offset;
        if (layer.Kind == LayerKind.Trail)
        {
            TraceTrail(line, particle, offset, queue.View);
        }
        else if (layer.Kind == LayerKind.Arc)
        {
            TraceArc(line, particle, middle, axes);
        }
        else
        {
            Vector3 from = particle.Run.PathOf(layer.Emission.On).Latest + offset + (axes.ToWorld(particle.BirthPlace()) * particle.Scale);
            // A beam may choose its number of steps by its length, so it replaces the line. The
            // room is allocated here because the returned slice must outlive the call.
            line = TraceBeam(stackalloc Vector3[MostSteps + 1], particle, from, axes);
        }

        Span<StripPoint> points = stackalloc StripPoint[line.Length];
        float halfWidth = layer.Width.At(particle.Share) * particle.Scale / 2;
        // Holds the last usable direction. Where the cross product vanishes, as at coinciding
        // points or a line straight along the gaze, the strip keeps the side of the point before.
        Vector3 side = queue.View.Right;
        for (int i = 0; i < line.Length; i++)
        {
            float along = (float)i / (line.Length - 1);
            Vector3 way = Strip.WayAt(line, i);
            Vector3 across = shape.LiesFlat ? Vector3.Cross(axes.Up, way)
                : layer.Kind == LayerKind.Arc ? line[i] - middle
                : Vector3.Cross(queue.View.DirectionTo(line[i]), way);
            side = across.Normalized is var unit && unit != Vector3.Zero ? unit : side;
            // A trail fades slowly at first: a quarter of the way along, 0.875 of its alpha is
            // left, and at the end none.
            float fade = layer.Kind == LayerKind.Trail ? 1 - (along * MathF.Sqrt(along)) : 1;
            points[i] = new StripPoint(line[i], side * halfWidth * Math.Max(Taper(layer, along), 0.02f), color.WithAlpha(color.A * fade));
        }

        float near = (shape.LiesFlat || layer.Kind == LayerKind.Trail ? 0.02f : 0.25f) * particle.Run.Unit;
        var style = new StripStyle(layer.Pictures[0], shape.StepLength > 0, EffectPainter.FinishOf(particle), near);
        Strip.Draw(queue, points, style, shape.LiesFlat ? EffectMaterials.Flat : EffectMaterials.Standing);
    }

    private static float Taper(EffectLayer layer, float along) => layer.Kind switch
    {
        _ when layer.Strip.IsEven => 1,
        LayerKind.Arc => MathF.Pow(Math.Max(0, MathF.Sin(MathF.PI * (0.06f + (along * 0.94f)))), 0.8f) * (1 - (along * 0.35f)),
        LayerKind.Trail => 1 - along,
        _ => 1,
    };

    private static void TraceTrail(Span<Vector3> line, in Particle particle, Vector3 offset, in RenderView view)
    {
        (EffectLayer? layer, float now) = (particle.Layer, particle.Run.Age);
        PathHistory path = particle.Run.PathOf(layer.Emission.On);
        // Changes 24 times a second, so the jags hold still between ticks instead of flickering
        // with each frame.
        int tick = (int)(now * TrailJagsPerSecond);
        for (int i = 0; i < line.Length; i++)
        {
            Vector3 jag = (view.Right * (Dice.Hash(i, tick, particle.Key) - 0.5f)) + (
                view.Up * (Dice.Hash(i, tick + 99, particle.Key) - 0.5f));
            // Point 0 is now and the last is TrailSeconds ago. Times before the layer began are
            // held at its start, so a young trail is shorter.
            float time = Math.Max(layer.Emission.Start, now - (layer.Strip.TrailSeconds * i / (line.Length - 1)));
            // The first point gets no jag and the second half of it, which keeps the trail
            // attached to its node.
            line[i] = path.At(time) + offset + (jag * (layer.Strip.Jag * particle.Scale * Math.Min(1, i / 2f)));
        }
    }

    /// <summary>The head runs ahead and the tail catches up.</summary>
    private static void TraceArc(Span<Vector3> line, in Particle particle, Vector3 middle, in EffectAxes axes)
    {
        Vector3 arc = particle.Layer.Strip.Arc;
        var tilt = Quaternion.Euler(particle.Layer.Look.Pose);
        float left = 1 - Math.Min(1, particle.Share / 0.55f);
        float late = Mathf.Clamp01((particle.Share - 0.22f) / 0.78f);
        (float head, float tail) = (1 - (left * left), late * late * (3 - (2 * late)));
        for (int i = 0; i < line.Length; i++)
        {
            float angle = float.Lerp(arc.Y, arc.Z, float.Lerp(head, tail, (float)i / (line.Length - 1)));
            line[i] = middle + (axes.ToWorld(tilt.Rotate(Particle.OnCircle(angle, arc.X))) * particle.Scale);
        }
    }

    private static Span<Vector3> TraceBeam(Span<Vector3> room, scoped in Particle particle, Vector3 from, scoped in EffectAxes axes)
    {
        EffectLayer layer = particle.Layer;
        StripShape shape = particle.Layer.Strip;
        float unit = particle.Run.Unit;
        Vector3 way = particle.Run.PathOf(layer.Flight.To.GetValueOrDefault()).Latest - from;
        (float rear, float front) = (layer.Rear.At(particle.Share), layer.Reach.At(particle.Share));
        Vector3 side = EffectAxes.Along(way, axes.Up)?.Right ?? axes.Right;
        Vector3 above = Vector3.Cross(way, side).Normalized;
        // Goes up by two each time because the upward jag uses tick + 1. Age 0.25 with JagSeconds
        // 0.1 and index 1 gives 54.
        int tick = (2 * (int)(particle.Age / shape.JagSeconds)) + (50 * particle.Index);
        int steps = shape.StepLength > 0
            ? (int)MathF.Round(way.Length() * MathF.Abs(front - rear) / (shape.StepLength * unit))
            : shape.Steps;
        Span<Vector3> line = room[..(Math.Clamp(steps, 1, MostSteps) + 1)];
        for (int i = 0; i < line.Length; i++)
        {
            float along = float.Lerp(rear, front, (float)i / (line.Length - 1));
            // Zero at both ends and 0.25 in the middle. Four times this gives the arch its full
            // height there; six times, capped at 1, pins jag and wave at the ends and lets them
            // reach full strength by about a fifth of the way.
            float bulge = along * (1 - along);
            float wave = shape.Wave.X * MathF.Sin(MathF.Tau * ((shape.Wave.Y * along) - (shape.Wave.Z * particle.Age)));
            float sideways = (shape.Jag * ((2 * Dice.Hash(i, tick, particle.Key)) - 1)) + wave;
            float upwards = shape.Jag * ((2 * Dice.Hash(i, tick + 1, particle.Key)) - 1);
            line[i] = from + (way * along) + (axes.Up * (layer.Flight.Arch * unit * 4 * bulge))
                + (((side * sideways) + (above * upwards)) * (Math.Min(1, 6 * bulge) * particle.Scale));
        }

        return line;
    }
}
