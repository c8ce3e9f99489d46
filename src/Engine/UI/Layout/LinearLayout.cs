namespace Vexmoor.Engine;

/// <summary>Children one after the other. Where room is short, texts give way; what is left over goes to the flexible ones.</summary>
public abstract class LinearLayout(int along) : LayoutGroup
{
    /// <summary>May be negative: the children then overlap.</summary>
    public float Spacing;

    /// <summary>The sides of the children that the group sets. On the others they are only placed.</summary>
    public Axes Control = Axes.Both;

    /// <summary>Across the line children fill the group; along it they share it equally.</summary>
    public Axes Expand;

    /// <summary>The last child stands first.</summary>
    public bool IsReversed;

    private readonly List<LayoutSize> _asked = [];

    protected override int Settings => HashCode.Combine(Spacing, Control, Expand, IsReversed);

    protected internal override bool Sizes(int axis) => ((int)Control & (1 << axis)) != 0;

    protected override float ContentSize(List<RectTransform> children, int axis)
    {
        float size = axis == along ? Spacing * Math.Max(0, children.Count - 1) : 0;
        foreach (RectTransform child in children)
        {
            float preferred = Ask(child, axis).Preferred;
            size = axis == along ? size + preferred : MathF.Max(size, preferred);
        }

        return size;
    }

    protected override void Arrange(List<RectTransform> children, int axis)
    {
        float room = InnerSize[axis];
        if (axis == along)
        {
            ArrangeAlong(children, room - Spacing * (children.Count - 1));
            return;
        }

        foreach (RectTransform child in children)
        {
            LayoutSize asked = Ask(child, axis);
            float size = MathF.Max(asked.Min, MathF.Min(asked.Preferred, room));
            size = Expands(axis) || asked.Flexible > 0 ? room : size;
            Place(child, axis, (room - size) * Align.Fraction()[axis], size);
        }
    }

    private bool Expands(int axis) => Sizes(axis) && ((int)Expand & (1 << axis)) != 0;

    private LayoutSize Ask(RectTransform child, int axis)
    {
        float size = child.Rect.Size[axis];
        return Sizes(axis) ? Layout.Measure(child, axis) : new LayoutSize(size, size, 0);
    }

    private void ArrangeAlong(List<RectTransform> children, float room)
    {
        _asked.Clear();
        float min = 0, preferred = 0, flexible = 0;
        foreach (RectTransform child in children)
        {
            LayoutSize asked = Expands(along) ? new LayoutSize(0, 0, 1) : Ask(child, along);
            _asked.Add(asked);
            min = min + asked.Min;
            preferred = preferred + asked.Preferred;
            flexible = flexible + asked.Flexible;
        }

        float granted = room >= preferred ? 1 : Mathf.InverseLerp(min, preferred, room);
        float share = flexible > 0 ? MathF.Max(0, room - preferred) / flexible : 0;
        float start = (room - Mathf.Lerp(min, preferred, granted) - share * flexible) * Align.Fraction()[along];
        for (int place = 0; place < children.Count; place++)
        {
            int i = IsReversed ? children.Count - 1 - place : place;
            float size = Mathf.Lerp(_asked[i].Min, _asked[i].Preferred, granted) + share * _asked[i].Flexible;
            Place(children[i], along, start, size);
            start += size + Spacing;
        }
    }
}
