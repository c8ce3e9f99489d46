/*
 * Breaks children into lines by their preferred widths and places them line by line. ContentSize
 * and Arrange both find the lines through EndOfLine, so the measured height matches the placed
 * one. Line breaks depend on InnerSize.X, so the width must be settled before heights are asked
 * for.
 */
namespace Vexmoor.Engine;

/// <summary>Children in a row that wraps at the width of the group. Each is centred vertically in its line.</summary>
public sealed class FlowLayout : LayoutGroup
{
    private const float Tolerance = 0.01f;

    public Vector2 Spacing;

    protected override int Settings => Spacing.GetHashCode();

    protected internal override bool Sizes(int axis) => true;

    protected override float ContentSize(List<RectTransform> children, int axis)
    {
        float size = 0;
        for (int first = 0, end; first < children.Count; first = end)
        {
            // For the width each child counts as a line of its own, which adds up to one unwrapped
            // row: 30 and 50 with spacing 10 give 90.
            end = axis == 0 ? first + 1 : EndOfLine(children, first);
            size += (axis == 0 ? Layout.Measure(children[first], 0).Preferred : HeightOf(children, first, end)) + Spacing[axis];
        }

        // Takes off the spacing after the last line; without children the result stays 0.
        return MathF.Max(0, size - Spacing[axis]);
    }

    protected override void Arrange(List<RectTransform> children, int axis)
    {
        float top = 0;
        for (int first = 0, end; first < children.Count; first = end)
        {
            end = EndOfLine(children, first);
            float left = 0;
            float lineHeight = HeightOf(children, first, end);
            for (int i = first; i < end; i++)
            {
                float size = axis == 0 ? WidthOf(children[i]) : Layout.Measure(children[i], 1).Preferred;
                Place(children[i], axis, axis == 0 ? left : top + (lineHeight - size) / 2, size);
                left += size + Spacing.X;
            }

            top += lineHeight + Spacing.Y;
        }
    }

    private static float HeightOf(List<RectTransform> children, int first, int end)
    {
        float height = 0;
        for (int i = first; i < end; i++)
        {
            height = MathF.Max(height, Layout.Measure(children[i], 1).Preferred);
        }

        return height;
    }

    /// <summary>
    /// A child wider than the group is narrowed to it.
    /// </summary>
    private float WidthOf(RectTransform child) => MathF.Min(Layout.Measure(child, 0).Preferred, InnerSize.X);

    /// <summary>
    /// The first child is taken unchecked, so every line advances. At width 200 and spacing 10,
    /// widths 90, 90 and 50 reach 190, then 250, so the third wraps.
    /// </summary>
    private int EndOfLine(List<RectTransform> children, int first)
    {
        float used = WidthOf(children[first]);
        for (int i = first + 1; i < children.Count; i++)
        {
            used += Spacing.X + WidthOf(children[i]);
            if (used > InnerSize.X + Tolerance)
            {
                return i;
            }
        }

        return children.Count;
    }
}
