/*
 * Base of the containers that position their children, with measuring and placing left to
 * subclasses. While enabled, a group stands in Layout's list, and each pass there compares a hash
 * of its present state with the one stored at its last layout. A difference leads to Arrange for
 * widths, then for heights, then Settle, which stores the new hash.
 */
namespace Vexmoor.Engine;

/// <summary>Places its active children, and does so again whenever they, their sizes, its own size or its settings change.</summary>
public abstract class LayoutGroup : UIComponent, ILayoutContent
{
    public Edges Padding;
    public Alignment Align;

    private readonly List<RectTransform> _children = [];
    private int _settled;

    public Axes Fit { get; set; }

    internal bool HasChanged => Signature() != _settled;

    protected Vector2 InnerSize => RectTransform.Rect.Size - Padding.Total;

    /// <summary>A hash of the subclass's settings.</summary>
    protected abstract int Settings { get; }

    public float Preferred(int axis) => Padding.Total[axis] + ContentSize(Children(), axis);

    internal static bool TakesRoom(Transform child) =>
        child is RectTransform && child.SceneObject.ActiveSelf && Layout.Find<LayoutElement>(child) is not { Ignore: true };

    internal void Arrange(int axis) => Arrange(Children(), axis);

    /// <summary>
    /// Runs after the heights of the group and of its active descendants are set, so sizes that the
    /// layout itself wrote do not count as a change.
    /// </summary>
    internal void Settle() => _settled = Signature();

    /// <summary>Whether the group decides its children's size along an axis.</summary>
    protected internal abstract bool Sizes(int axis);

    protected abstract float ContentSize(List<RectTransform> children, int axis);

    protected abstract void Arrange(List<RectTransform> children, int axis);

    /// <summary>Puts a child at a distance from the inner left or top edge.</summary>
    protected void Place(RectTransform child, int axis, float start, float size)
    {
        child.SetInsetAndSize(axis == 0 ? RectEdge.Left : RectEdge.Top, Padding.TopLeft[axis] + start, size);
    }

    protected internal override void OnAuthored() => Fit = Layout.OpenSides(RectTransform);

    protected override void OnEnable()
    {
        Layout.Watch(this);
        Layout.MarkForRebuild(Transform);
    }

    protected override void OnDisable() => Layout.Unwatch(this);

    private List<RectTransform> Children()
    {
        // One list serves every call, so a result holds only until the next call on the same
        // group.
        _children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (TakesRoom(Transform.GetChild(i)))
            {
                _children.Add((RectTransform)Transform.GetChild(i));
            }
        }

        return _children;
    }

    private int Signature()
    {
        int hash = HashCode.Combine(RectTransform.Rect.Size, Padding, Align, Fit, Settings);
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is RectTransform child && child.SceneObject.ActiveSelf)
            {
                // Ids are hashed in sibling order, so reordering, hiding or resizing a child
                // changes the result.
                hash = HashCode.Combine(hash, child.Id, child.SizeDelta.X, child.SizeDelta.Y);
            }
        }

        return hash;
    }
}
