/*
 * Reads the attributes that name and place a scene object, and decides whether such a name belongs
 * to the object or to one of its components. Takes answers that for an existing object and
 * PlacesRect for one still to be made; Apply does the writing. Apply sets simple values at once
 * but collects those of the rectangle in two Axis objects, one for X and one for Y, and resolves
 * them after the loop, so "left" and "width" combine in either order.
 */
namespace Vexmoor.Engine;

/// <summary>The attributes of a template that belong to the object itself: name, layer, place and rectangle.</summary>
internal static class Placement
{
    private static readonly string[] OfRects =
        ["rect", "size", "left", "right", "width", "top", "bottom", "height", "x", "y", "pivot", "anchorMin", "anchorMax"];

    public static string[] Names { get; } = ["name", "active", "layer", "position", "z", "rotation", "scale", .. OfRects];

    /// <summary>An object that is no rectangle leaves "size" or "width" to a component that has such a field.</summary>
    public static bool Takes(SceneObject target, string attribute) => !OfRects.Contains(attribute)
        ? Names.Contains(attribute)
        : target.Transform is RectTransform
            || !target.Components.ToArray().Any(component => Member.Find(component.GetType(), attribute) != null);

    /// <summary>
    /// Helps to choose the kind of transform before the object exists. A name that the main
    /// component has as a member does not count, so a "size" meant for it does not make the object
    /// a rectangle.
    /// </summary>
    public static bool PlacesRect(MarkupElement element, Type? main) =>
        element.Attributes.Any(
            attribute => OfRects.Contains(attribute.Name) && (main == null || Member.Find(main, attribute.Name) == null));

    public static void Apply(SceneObject target, IEnumerable<MarkupAttribute> attributes, TemplateScope scope)
    {
        Axis across = new(), up = new();
        Vector3? position = null;
        foreach (MarkupAttribute attribute in attributes.Where(attribute => Takes(target, attribute.Name)))
        {
            // A faulty attribute is reported and leaves its value null, so the others still take
            // effect.
            scope.Try(attribute.Line, () =>
            {
                string text = scope.Expand(attribute.Value);
                if (attribute.Name == "position")
                {
                    position = ValueParser.Parse<Vector3>(text);
                }
                else if (!OfRects.Contains(attribute.Name))
                {
                    SetOnObject(target, attribute.Name, text);
                }
                else if (target.Transform is RectTransform)
                {
                    Note(across, up, attribute.Name, text);
                }
                else
                {
                    throw new FormatException($"'{attribute.Name}' needs a rectangle. Use 'position' here.");
                }
            });
        }

        if (target.Transform is RectTransform rect)
        {
            across.Apply(rect, axis: 0);
            up.Apply(rect, axis: 1);
        }
        // Comes last and replaces all three coordinates, including a Z that "z" has set in the
        // loop.
        if (position != null)
        {
            target.Transform.LocalPosition = position.Value;
        }
    }

    private static void SetOnObject(SceneObject target, string name, string text)
    {
        Transform transform = target.Transform;
        switch (name)
        {
            case "name": target.Name = text; break;
            case "active": target.SetActive(ValueParser.Parse<bool>(text)); break;
            case "z": transform.LocalPosition = transform.LocalPosition with { Z = ValueParser.Parse<float>(text) }; break;
            case "scale": transform.LocalScale = ValueParser.Parse<Vector3>(text); break;
            case "rotation":
                float[] angles = ValueParser.Numbers(text, 1, 3);
                // One number is a turn about Z: "90" gives (0, 0, 90).
                transform.LocalEulerAngles = angles is [float roll] ? new Vector3(0f, 0f, roll) : new Vector3(angles);
                break;
            case "layer":
                // A negative result means that no layer has this name.
                target.SetLayerRecursively(Layers.NameToLayer(text) is >= 0 and int layer
                    ? layer
                    : throw new FormatException(Spelling.Unknown("layer", text, Layers.Names)));
                break;
        }
    }

    private static void Note(Axis across, Axis up, string name, string text)
    {
        // A single number serves both axes, as first and last are then the same: a size of "50"
        // means 50 by 50.
        float[] numbers = ValueParser.Numbers(text,
            name == "rect" ? [4] : name is "size" or "pivot" or "anchorMin" or "anchorMax" ? [1, 2] : [1]);
        (float first, float last) = (numbers[0], numbers[^1]);
        switch (name)
        {
            // "10, 20, 300, 40" means left 10, top 20, width 300 and height 40.
            case "rect":
                across.Low = numbers[0];
                up.High = numbers[1];
                across.Size = numbers[2];
                up.Size = numbers[3];
                break;
            case "size": (across.Size, up.Size) = (first, last); break;
            case "pivot": (across.Pivot, up.Pivot) = (first, last); break;
            case "anchorMin": (across.AnchorMin, up.AnchorMin) = (first, last); break;
            case "anchorMax": (across.AnchorMax, up.AnchorMax) = (first, last); break;
            case "left": across.Low = first; break;
            case "right": across.High = first; break;
            case "width": across.Size = first; break;
            case "x": across.Offset = first; break;
            case "bottom": up.Low = first; break;
            case "top": up.High = first; break;
            case "height": up.Size = first; break;
            case "y": up.Offset = first; break;
        }
    }

    /// <summary>What an element says about one axis of its rectangle. What it leaves open stays as it is.</summary>
    private sealed class Axis
    {
        /// <summary>
        /// Low and High are distances inwards from the left or bottom edge and from the right or
        /// top edge. Offset is where the pivot goes, measured from the centre.
        /// </summary>
        public float? Low, High, Size, Offset, Pivot, AnchorMin, AnchorMax;

        /// <summary>
        /// Chooses the anchors from the values given and describes the rectangle by its two offsets
        /// from them, from and to. Edges go before Offset, which is used if neither edge is given.
        /// </summary>
        public void Apply(RectTransform rect, int axis)
        {
            float min = rect.AnchorMin[axis];
            float max = rect.AnchorMax[axis];
            float pivot = Pivot ?? rect.Pivot[axis];
            (float from, float to) = (rect.OffsetMin[axis], rect.OffsetMax[axis]);
            bool wasStretched = min != max;
            // While the anchors are apart, to - from is the difference from the span between them
            // and not a length, so it cannot serve as the size.
            float size = Size ?? (wasStretched ? 0f : to - from);
            // With no size known the length is 0, and the pivot moves to the edge, so that a size
            // set later extends inwards from there.
            bool growsFromEdge = Size == null && wasStretched && Pivot == null;

            if (Low != null && High != null)
            {
                // Two edges stretch the rectangle and Size is not used: left 10 and right 20 give
                // the offsets 10 and -20, a size delta of -30.
                min = 0f;
                max = 1f;
                from = Low.Value;
                to = -High.Value;
            }
            else if (Low != null || (High == null && Offset == null && Size != null && max == 0f))
            {
                // Left 10 with width 100 runs from 10 to 110. A size alone also comes here if the
                // rectangle already hangs on this edge, and then its start is kept.
                min = max = 0f;
                from = Low ?? from;
                to = from + size;
                pivot = growsFromEdge ? 0f : pivot;
            }
            else if (High != null || (Offset == null && Size != null && min == 1f))
            {
                // The mirror image: right 10 with width 100 runs from -110 to -10.
                min = max = 1f;
                to = -High ?? to;
                from = to - size;
                pivot = growsFromEdge ? 1f : pivot;
            }
            else if (Size != null || Offset != null)
            {
                (min, max, from, to) = Centred(Offset ?? (wasStretched ? 0f : rect.AnchoredPosition[axis]), size, pivot);
            }

            // Anchors given explicitly replace the chosen ones, while from and to stay as
            // computed. With carries the other axis over, so the call for Y keeps what the call
            // for X wrote.
            rect.Pivot = With(rect.Pivot, axis, pivot);
            rect.Place(
                With(rect.AnchorMin, axis, AnchorMin ?? min),
                With(rect.AnchorMax, axis, AnchorMax ?? max),
                With(rect.AnchoredPosition, axis, from + (to - from) * pivot),
                With(rect.SizeDelta, axis, to - from));
        }

        /// <summary>
        /// Offset 20, size 100 and pivot 0.5 give -30 and 70; with pivot 0 they give 20 and 120.
        /// </summary>
        private static (float, float, float, float) Centred(float offset, float size, float pivot) =>
            (0.5f, 0.5f, offset - size * pivot, offset + size * (1f - pivot));

        private static Vector2 With(Vector2 vector, int axis, float value) => vector.WithElement(axis, value);
    }
}
