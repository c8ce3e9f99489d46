/*
 * Walks an effect's layers in their drawing order and turns each visible particle into quads, a
 * mesh, a lamp or a shake. Pictures and shells are built here as quads that face the viewer, the
 * ground or a direction of their own; meshes and strips go to MeshPainter and StripPainter.
 * Nothing is kept between calls: place, size and colour are worked out anew from the particle and
 * its run, and the results go into the queue.
 */
namespace Vexmoor.Engine;

/// <summary>Puts the living particles of an effect into a render queue.</summary>
internal static class EffectPainter
{
    private const float AboveGround = 0.022f;
    private const float LampHeight = 0.5f;
    private const float Invisible = 0.003f;

    /// <summary>How much of its cell a picture shows; the rest keeps the neighbours out.</summary>
    private const float CellShare = 0.976f;

    /// <summary>
    /// Particles are counted before the test for visibility, so faded ones count too, while kinds
    /// from Light onwards do not. With shakes off, only the shake layers are left out.
    /// </summary>
    public static void Paint(RenderQueue queue, EffectRun run, bool shakes)
    {
        int count = 0;
        // The cross product is level in the effect's own frame, so layers that face the viewer
        // turn about the effect's up axis without tilting. If no axes come of it, the effect's own
        // serve.
        EffectAxes viewerAxes = EffectAxes.Along(Vector3.Cross(queue.View.Right, run.Axes.Up), run.Axes.Up) ?? run.Axes;
        foreach (int index in run.Effect.DrawOrder)
        {
            EffectLayer layer = run.Effect.Layers[index];
            EffectAxes axes = layer.Emission.FacesViewer ? viewerAxes : run.Axes;
            foreach (Particle particle in run.Living(index))
            {
                count += layer.Kind < LayerKind.Light ? 1 : 0;
                Color color = particle.Color;
                if (run.Field is { } field && layer.Kind is LayerKind.Picture or LayerKind.Mesh)
                {
                    // The fade must come before the test below, so that a particle well beyond the
                    // field is not queued at all.
                    color = color with { A = color.A * ShareOn(field, particle.PositionAt(particle.Age, particle.BirthPlace(), axes)) };
                }

                if (color.A > Invisible && (shakes || layer.Kind != LayerKind.Shake))
                {
                    Paint(queue, particle, axes, color);
                }
            }
        }

        queue.Effects.Particles += count;
    }

    /// <summary>
    /// The order of the four values is that of EffectVertex.Finish. They are stored as bytes, so
    /// each has only 256 steps.
    /// </summary>
    public static Color32 FinishOf(in Particle particle, float grown = 1) =>
        new Color(particle.Layer.Look.Glow, particle.Layer.Cut.At(particle.Share), particle.Chance(14), grown);

    /// <summary>The point that is seen at the same place but lies nearer to the eye.</summary>
    public static Vector3 Nearer(in RenderView view, Vector3 point, float distance) => point - (view.DirectionTo(point) * distance);

    /// <summary>A particle's movement over the last short interval.</summary>
    public static Vector3 Movement(in Particle particle, Vector3 birthPlace, Vector3 place, in EffectAxes axes, float seconds)
    {
        // The place passed in must be the one at the particle's present age, with the same birth
        // place and axes. The earlier age stops at 0, so a particle younger than the interval
        // gives a shorter movement.
        if (!particle.Layer.Emission.Follows)
        {
            return place - particle.PositionAt(Math.Max(0, particle.Age - seconds), birthPlace, axes);
        }

        // A particle that follows its node takes the node's movement from the recorded path, not
        // from its own flight.
        PathHistory path = particle.Run.PathOf(particle.Layer.Emission.On);
        return path.Latest - path.At(particle.Run.Age - seconds);
    }

    /// <summary>1 on the field, falling to 0 just beyond its edge.</summary>
    private static float ShareOn(Rect field, Vector3 place)
    {
        const float margin = 0.4f;
        var onGround = new Vector2(place.X, place.Z);
        // Clamping gives the nearest point of the field, so the distance is 0 inside it. At 0.1
        // beyond the edge the share is 0.75, and from 0.4 on it is 0. Height plays no part.
        return Math.Max(0, 1 - (Vector2.Distance(onGround, Vector2.Clamp(onGround, field.Min, field.Max)) / margin));
    }

    private static void Paint(RenderQueue queue, in Particle particle, in EffectAxes axes, Color color)
    {
        EffectLayer layer = particle.Layer;
        switch (layer.Kind)
        {
            case LayerKind.Picture:
                PaintPicture(queue, particle, axes, color);
                break;
            case LayerKind.Shell:
                PaintShell(queue, particle, axes, color);
                break;
            case LayerKind.Mesh:
                MeshPainter.Paint(queue, particle, axes, color);
                break;
            case LayerKind.Light:
                // The lamp sits at the node's latest place, not at the particle's origin, so it
                // moves along with the node. It is raised along the effect's up axis.
                Vector3 place = particle.Run.PathOf(layer.Emission.On).Latest + (axes.ToWorld(layer.Emission.Middle) * particle.Scale);
                queue.Lights.AddLamp(new Lamp(place + (axes.Up * LampHeight * particle.Run.Unit), particle.Size, color, color.A));
                break;
            case LayerKind.Shake:
                // The strength falls with the square of the life that is left: half way through, a
                // quarter remains. Only the start of the size curve is used.
                float strength = layer.Size.At(0) * (1 - particle.Share) * (1 - particle.Share);
                // Different speeds and a shifted start keep the two directions from swinging in
                // step, which would shake along one straight line.
                var swing = new Vector2(MathF.Sin(particle.Age * 71), MathF.Sin((particle.Age * 83) + 1));
                queue.Effects.AddShake(swing * strength, queue.View.DepthOf(particle.Origin));
                break;
            default:
                StripPainter.Paint(queue, particle, axes, color);
                break;
        }
    }

    private static void PaintPicture(RenderQueue queue, in Particle particle, in EffectAxes axes, Color color)
    {
        (ParticleLook look, EffectRun? run) = (particle.Layer.Look, particle.Run);
        Vector3 birthPlace = particle.BirthPlace();
        Vector3 middle = particle.PositionAt(particle.Age, birthPlace, axes);
        (float size, float turn) = (particle.Size, particle.Turn(birthPlace));
        // The product is null when the layer sets no Near, and the distance then comes from the
        // size: 0.45 of it, or 0.12 for upright pictures.
        float near = look.Near * run.Unit ?? size * (look.Facing == ParticleFacing.Up ? 0.12f : 0.45f);
        (Vector3 right, Vector3 up) = (queue.View.Right, queue.View.Up);
        switch (look.Facing)
        {
            case ParticleFacing.Ground:
                // Takes away the present height and adds a small gap, so the picture lies just
                // above the ground wherever the particle flies. Near is 0, because a shift towards
                // the eye would lift it off again.
                middle += axes.Up * (AboveGround - run.HeightOf(middle));
                right = axes.Right;
                up = axes.Ahead;
                near = 0;
                break;
            case ParticleFacing.Up:
                // Leans a little towards the view's up, so an upright picture is not seen edge-on
                // from straight above.
                up = Vector3.Normalize(axes.Up + (up * 0.3f));
                break;
            case ParticleFacing.Fixed:
                var pose = Quaternion.Euler(look.Pose);
                right = axes.ToWorld(pose.Rotate(Vector3.UnitX));
                up = axes.ToWorld(pose.Rotate(Vector3.UnitY));
                break;
            case ParticleFacing.Way:
                const float moment = 0.02f;
                // Dividing by the unit makes the speed independent of the effect's scale, so
                // Stretch acts alike on small and large ones. The lower limit prevents a division
                // by zero.
                Vector3 velocity = Movement(particle, birthPlace, middle, axes, moment) / (moment * Math.Max(run.Unit, 1e-6f));
                float speed = velocity.Length();
                // A particle almost at rest has no usable direction and takes the effect's up. Of
                // the layer's Turn, only 180 matters here: it points the picture backwards.
                up = (speed > 0.01f ? velocity / speed : axes.Up) * (look.Turn == 180 ? -1 : 1);
                right = Vector3.Cross(up, queue.View.DirectionTo(middle)).Normalized;
                // Lengthened only after right is derived from it. With Stretch 0.1 and speed 5 the
                // picture is 1.5 times as long. The turn is then cleared, as turning axes of
                // unequal length would skew the picture.
                up = up * (1 + (look.Stretch * speed));
                turn = 0;
                near = size / 2;
                break;
        }

        (float sin, float cos) = MathF.SinCos(turn * Mathf.Deg2Rad);
        // Kept apart because the next line still needs the unturned right. At 90 degrees right
        // becomes the old up, and up the old right reversed.
        Vector3 turnedRight = (right * cos) + (up * sin);
        up = ((up * cos) - (right * sin)) * (size / 2 * look.Tall);
        right = turnedRight * (size / 2);
        // Up is half the height by now, so a Stand of 1 puts the lower edge, not the middle, at
        // the particle's place.
        middle += look.Facing is ParticleFacing.Ground or ParticleFacing.Way ? default : up * look.Stand;

        int[] pictures = particle.Layer.Pictures;
        // The chance must stay below 1 to give a valid index: 0.6 with four pictures picks index
        // 2.
        int cell = pictures[(int)(particle.Chance(15) * pictures.Length)];
        Material material = look.Facing == ParticleFacing.Ground ? EffectMaterials.Flat : EffectMaterials.Standing;
        Span<EffectVertex> corners = AddQuad(queue, material, middle, right, up, near, color, FinishOf(particle));
        foreach (ref EffectVertex corner in corners)
        {
            corner.Uv = EffectAtlas.Uv(cell, corner.Corner.X * CellShare, corner.Corner.Y * CellShare);
        }
    }

    private static void PaintShell(RenderQueue queue, in Particle particle, in EffectAxes axes, Color color)
    {
        ParticleLook look = particle.Layer.Look;
        Vector3 birthPlace = particle.BirthPlace();
        Vector3 middle = particle.PositionAt(particle.Age, birthPlace, axes);
        float radius = particle.Size / 2;
        // Without a growing time the shell counts as fully grown from the start.
        Color32 finish = FinishOf(particle, look.Grow > 0 ? particle.Age / look.Grow : 1);
        // All four corners get this same pair in place of atlas coordinates. A middle 1 above the
        // ground with radius 2 gives 0.5.
        var ball = new Vector2(particle.Run.HeightOf(middle) / Math.Max(radius, 1e-6f), particle.Turn(birthPlace) * Mathf.Deg2Rad);
        (Vector3 right, Vector3 up) = (queue.View.Right * radius, queue.View.Up * radius);
        foreach (ref EffectVertex corner in
            AddQuad(queue, EffectMaterials.Shell(look.Shell), middle, right, up, radius * 0.9f, color, finish))
        {
            corner.Uv = ball;
        }
    }

    private static Span<EffectVertex> AddQuad(
        RenderQueue queue, Material material, Vector3 middle, Vector3 right, Vector3 up, float near, Color32 color, Color32 finish)
    {
        ref readonly RenderView view = ref queue.View;
        if (near != 0)
        {
            // Moving the quad nearer would enlarge it in perspective, so it shrinks by the same
            // ratio: at distance 10 and near 1, to 0.9. The distance must be taken before the
            // middle moves.
            float shrink = view.IsOrthographic ? 1 : 1 - (near / Math.Max(0.1f, Vector3.Distance(middle, view.Eye)));
            middle = Nearer(view, middle, near);
            right = right * shrink;
            up = up * shrink;
        }

        // The span is the queue's own storage: callers write the Uv, left at default here,
        // straight into it.
        Span<EffectVertex> corners = queue.AddQuads<EffectVertex>(1, material, EffectAtlas.Shared.Texture);
        corners[0] = new EffectVertex(middle - right - up, default, new Vector2(-1, -1), color, finish);
        corners[1] = new EffectVertex(middle - right + up, default, new Vector2(-1, 1), color, finish);
        corners[2] = new EffectVertex(middle + right + up, default, new Vector2(1, 1), color, finish);
        corners[3] = new EffectVertex(middle + right - up, default, new Vector2(1, -1), color, finish);
        return corners;
    }
}
