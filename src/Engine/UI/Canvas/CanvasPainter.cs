/*
 * Draws a canvas by walking its nodes from parent to child while a State of alpha, look, shift and
 * clip is handed down by value, so that no branch changes what its siblings inherit. Paint and
 * Record both start with TryEnter, which gathers what lies above the canvas, and then share Visit
 * and Draw. Draw turns each graphic into a mesh, a world matrix and a Brush, which go either
 * through Submit into the render queue or into an Afterimage. The afterimage later calls Submit
 * itself with its copies, without walking any tree.
 */
namespace Vexmoor.Engine;

/// <summary>Walks the tree of a canvas and hands the kept meshes of its graphics to the render queue.</summary>
internal static class CanvasPainter
{
    private const float PaleAlpha = 0.66f;

    /// <summary>From this many square units on, a cheaper shader saves a software renderer more than another draw call costs it.</summary>
    private const float LargeArea = 12_000;

    public static void Paint(Canvas canvas, RenderQueue queue)
    {
        if (TryEnter(canvas, out State state))
        {
            Visit(canvas.Transform, state, canvas, new Output(queue, null));
        }
    }

    /// <summary>Notes what the canvas would draw now at and below a node, which counts as shown.</summary>
    public static void Record(Canvas canvas, Transform part, Afterimage afterimage)
    {
        if (TryEnter(canvas, out State state))
        {
            // Visit tests ActiveSelf for children only, not for the node it starts at, so a part
            // that has just been hidden is still recorded.
            Visit(part, part == canvas.Transform ? state : Above(part, canvas, state), canvas, new Output(null, afterimage));
        }
    }

    public static void Submit(
        RenderQueue queue, ReadOnlySpan<UIVertex> source, ReadOnlySpan<int> indices, in Matrix4x4 world, in Brush brush)
    {
        byte textureSlot = 0, clipSlot = 0;
        // With a plain material both slots stay 0 and the brush's clip is not handed on, so only a
        // graphic that its clip spares may come this way.
        Span<UIVertex> target = brush.Plain is { } plain
            ? queue.AddTriangles<UIVertex>(source.Length, indices, plain, brush.Texture)
            : queue.AddTriangles<UIVertex>(source.Length, indices, UIShaders.Default,
                values: UIBatch.For(brush.Texture, brush.Clip, out textureSlot, out clipSlot).Values);
        // Fixed point with 256 as one: full alpha leaves 255 at 255 * 256 >> 8 = 255, and 0.5
        // gives 255 * 128 >> 8 = 127.
        int alpha = (int)(MathF.Min(1, brush.Alpha) * 256);
        for (int i = 0; i < source.Length; i++)
        {
            ref UIVertex vertex = ref target[i];
            // The copy comes first and the fields below overwrite parts of it; the source stays as
            // it was, since the mesh is used again.
            vertex = source[i];
            vertex.Position = Vector3.Transform(source[i].Position, world);
            vertex.Color.A = (byte)(source[i].Color.A * alpha >> 8);
            vertex.TextureSlot = textureSlot;
            vertex.Clip = clipSlot;
            vertex.Look = brush.Look;
        }
    }

    /// <summary>What the canvas inherits. False if one above it is switched off.</summary>
    private static bool TryEnter(Canvas canvas, out State state)
    {
        state = new State { Alpha = 1, Clip = ClipShape.None };
        // Starts at the parent because the canvas's own group is entered later, by Visit or Above.
        // Masks up here are passed over, so they don't cut a canvas that overrides the sorting.
        for (Transform? above = canvas.Transform.Parent; above is not null; above = above.Parent)
        {
            if (above.GetComponent<Canvas>() is { Enabled: false })
            {
                return false;
            }

            state.Enter(Layout.Find<CanvasGroup>(above));
        }

        return true;
    }

    /// <summary>What a node inside the canvas inherits from it and from those between the two.</summary>
    private static State Above(Transform part, Canvas canvas, in State outside)
    {
        Transform parent = part.Parent!;
        // Recurses up to the canvas first and enters on the way back down, because a mask's area
        // depends on the shifts of the groups above it. The part's own group and mask are left to
        // Visit.
        State state = parent == canvas.Transform ? outside : Above(parent, canvas, outside);
        state.Enter(Layout.Find<CanvasGroup>(parent));
        state.Enter(Layout.Find<Mask>(parent), parent);
        return state;
    }

    private static void Visit(Transform node, State state, Canvas owner, Output output)
    {
        Graphic? graphic = null;
        Mask? mask = null;
        Selectable? control = null;
        foreach (Component component in node.SceneObject.Components)
        {
            switch (component)
            {
                case Graphic { Enabled: true } found:
                    graphic = found;
                    break;
                // An overriding canvas paints itself from its own Submit, so going on here would
                // draw it twice; a disabled one hides all that is below it.
                case Canvas inner when inner != owner && (inner.OverrideSorting || !inner.Enabled):
                    return;
                case CanvasGroup { Enabled: true } group:
                    state.Enter(group);
                    break;
                case Mask { Enabled: true } found:
                    mask = found;
                    break;
                case Selectable { Enabled: true } found:
                    control = found;
                    break;
            }
        }

        // Alpha is only multiplied on the way down, so at zero nothing below could show either and
        // the whole branch is skipped.
        if (state.Alpha <= 0 || node.LocalScale.X == 0)
        {
            return;
        }

        state.Look |= control is { IsLit: true } ? VertexLook.Highlight : VertexLook.None;
        if (graphic is not null)
        {
            Draw(graphic, state, output);
        }

        // Entered after the node's own graphic is drawn, so mask, drop and dimming touch only the
        // children, while a group and the highlight also touch the graphic.
        state.Enter(mask, node);
        if (control is not null)
        {
            state.Shift += Vector3.TransformNormal(new Vector3(0, -control.ContentDrop, 0), node.LocalToWorld);
            state.Alpha *= control.DimsContent ? PaleAlpha : 1;
            state.Look |= control.DimsContent ? VertexLook.Gray : VertexLook.None;
        }

        foreach (Transform child in node.Children)
        {
            if (child.SceneObject.ActiveSelf)
            {
                Visit(child, state, owner, output);
            }
        }
    }

    private static Vector2 ScaleOf(Transform node) => new(MathF.Abs(node.LocalToWorld.M11), MathF.Abs(node.LocalToWorld.M22));

    /// <summary>
    /// Gives the upright rectangle around the transformed one. A rect of 100 by 20 turned by 90
    /// degrees has M12 = 1 and M21 = -1, so half is (10, 50) and the result 20 by 100.
    /// </summary>
    private static Rect InWorld(Rect rect, Transform node, in State state)
    {
        ref readonly Matrix4x4 world = ref node.LocalToWorld;
        Vector2 half = (Vector2.Abs(new Vector2(world.M11, world.M12)) * rect.Width
            + Vector2.Abs(new Vector2(world.M21, world.M22)) * rect.Height) / 2;
        return new Rect(Vector2.Transform(rect.Center, world) + state.Shift.XY - half, half * 2);
    }

    private static void Draw(Graphic graphic, in State state, Output output)
    {
        RectTransform node = graphic.RectTransform;
        UIMesh mesh = graphic.GetMesh();
        if (mesh.Indices.IsEmpty || graphic.Color.A <= 0)
        {
            return;
        }

        ClipShape clip = state.Clip;
        Rect area = InWorld(graphic.MeshBounds, node, state);
        if (clip.Area != ClipShape.None.Area && !clip.Area.Overlaps(area))
        {
            return;
        }

        if (graphic.Radius > 0)
        {
            // The graphic's own rounding takes the place of an inherited one in this copy only;
            // the clip's area still holds, and children don't get the rounding.
            clip = clip with { Rounded = InWorld(node.Rect, node, state), Radius = graphic.Radius * ScaleOf(node).X };
        }

        Matrix4x4 world = node.LocalToWorld;
        // The shift is already in world units, so it is added to the matrix after rotation and
        // scale.
        world.Translation += state.Shift;
        VertexLook look = state.Look | UIShaders.LookOf(graphic.Material)
            | (graphic.IsHighlighted ? VertexLook.Highlight : VertexLook.None);
        var brush = new Brush(graphic.Texture, clip, look, state.Alpha);
        if (output.Queue is { } queue)
        {
            Material? plain = PlainMaterial(graphic, brush, area);
            // The area and digest describe the triangles that Submit adds next, so both are set
            // before the call.
            queue.NextArea = area.Intersect(state.Clip.Area);
            queue.NextDigest = queue.KeepsPicture ? DigestOf(mesh, world, brush) : 0;
            Submit(queue, mesh.Vertices, mesh.Indices, world, brush with { Plain = plain });
            // InWorld returns a bounding rectangle, which for a turned image would cover more than
            // its pixels do; KeepsOpaque therefore demands a matrix without rotation.
            if (plain is not null && KeepsOpaque(brush, world) && graphic is Image { OpaqueArea: { } opaque })
            {
                queue.MarkOpaque(InWorld(opaque, node, state));
            }
        }

        // This brush has no Plain, so an afterimage is drawn with the usual shader even where the
        // live graphic got the cheaper one.
        output.Afterimage?.Add(mesh, world, brush, area);
    }

    /// <summary>
    /// The mesh's stamp fills the upper 32 bits and the hash the lower; without the uint cast a
    /// negative hash would overwrite the stamp with ones. The texture's version makes a repainted
    /// texture count as a change. HashCode is seeded per process, so digests compare only within
    /// one run.
    /// </summary>
    private static long DigestOf(UIMesh mesh, in Matrix4x4 world, in Brush brush) =>
        (long)mesh.Stamp << 32 | (uint)HashCode.Combine(world, brush, brush.Texture?.Version);

    /// <summary>Whether an opaque rectangle is still one when it is drawn with this brush and matrix.</summary>
    private static bool KeepsOpaque(in Brush brush, in Matrix4x4 world) =>
        brush.Alpha >= 1 && (brush.Look & VertexLook.Additive) == 0 && world is { M12: 0, M13: 0, M21: 0, M23: 0 };

    /// <summary>The cheaper material for a large graphic that needs nothing of the usual shader but one picture or its colour.</summary>
    private static Material? PlainMaterial(Graphic graphic, in Brush brush, Rect area)
    {
        if (!Graphics.IsSoftware || !Quality.IsWeak || graphic is Text)
        {
            return null;
        }

        // An area of 200 by 60 is exactly 12,000 and qualifies; 100 by 100 does not.
        if (area.Width * area.Height < LargeArea || !brush.Clip.Spares(area))
        {
            return null;
        }

        byte paint = brush.Texture is null ? UIVertex.Solid : UIVertex.Picture;
        foreach (ref readonly UIVertex vertex in graphic.GetMesh().Vertices)
        {
            // A single vertex with another paint rules the cheaper material out, as that one
            // treats the whole mesh alike.
            if (vertex.Paint != paint)
            {
                return null;
            }
        }

        return brush.Texture is null ? UIShaders.PlainColor : UIShaders.PlainPicture;
    }

    public readonly record struct Brush(Texture? Texture, ClipShape Clip, VertexLook Look, float Alpha, Material? Plain = null);

    /// <summary>
    /// Exactly one of the two is set: the queue by Paint, the afterimage by Record.
    /// </summary>
    private readonly record struct Output(RenderQueue? Queue, Afterimage? Afterimage);

    /// <summary>What a node inherits from those above it.</summary>
    private struct State
    {
        public float Alpha;
        public VertexLook Look;
        public Vector3 Shift;
        public ClipShape Clip;

        public void Enter(CanvasGroup? group)
        {
            if (group is null)
            {
                return;
            }

            Alpha *= group.Alpha;
            Look |= group.Gray ? VertexLook.Gray : VertexLook.None;
            // Turns the shift from the group's own units into world units without its translation:
            // a shift of 10 in a group scaled by 2 moves things by 20.
            Shift += Vector3.TransformNormal(group.Shift.WithZ(0), group.Transform.LocalToWorld);
        }

        public void Enter(Mask? mask, Transform node)
        {
            if (mask is not null)
            {
                // InWorld reads this state's Shift, so the groups at and above the node must have
                // been entered before its mask.
                Clip = Clip.Within(InWorld(mask.Area, node, this), mask.Fade * ScaleOf(node), mask.Radius * ScaleOf(node).X);
            }
        }
    }
}
