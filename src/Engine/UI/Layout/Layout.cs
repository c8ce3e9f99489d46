namespace Vexmoor.Engine;

/// <summary>What a rectangle asks for along one axis.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible);

/// <summary>
/// Sizes and places rectangles: all widths first, then all heights. It runs once a frame for whatever changed.
/// A text or group asks for the room of its content on the sides that it fits; everything else asks for the size it has.
/// </summary>
public static class Layout
{
    private const int MostPasses = 4;

    private static readonly List<LayoutGroup> _groups = [];
    private static readonly List<RectTransform> _marked = [];
    private static readonly HashSet<RectTransform> _isMarked = [];

    static Layout() => FrameLoop.Add(FramePhase.Layout, Update);

    /// <summary>
    /// Lays out everything at and below a node, also when the node is inactive. Sizes and positions are final afterwards.
    /// </summary>
    public static void RebuildNow(Transform node)
    {
        Arrange(node, 0, isSized: false);
        Arrange(node, 1, isSized: false);
    }

    /// <summary>Has a node, and the groups around it that depend on it, laid out before the next picture.</summary>
    public static void MarkForRebuild(Transform node)
    {
        while (node.Parent is { } parent && Find<LayoutGroup>(parent) is not null && Find<ILayoutContent>(node) is not { Fit: Axes.None })
        {
            node = parent;
        }

        if (node is RectTransform root && Find<ILayoutContent>(root) is LayoutGroup or { Fit: not Axes.None } && _isMarked.Add(root))
        {
            _marked.Add(root);
        }
    }

    public static LayoutSize Measure(RectTransform rect, int axis)
    {
        LayoutElement? element = Find<LayoutElement>(rect);
        (float min, float preferred, float max, float flexible) = element is null ? (-1, -1, -1, 0)
            : axis == 0 ? (element.MinWidth, element.PreferredWidth, element.MaxWidth, element.FlexibleWidth)
            : (element.MinHeight, element.PreferredHeight, element.MaxHeight, element.FlexibleHeight);
        ILayoutContent? content = preferred < 0 ? Find<ILayoutContent>(rect) : null;
        if (preferred < 0)
        {
            preferred = Fits(content, axis) ? content!.Preferred(axis) : flexible > 0 ? 0 : rect.Rect.Size[axis];
        }

        preferred = MathF.Max(min, max < 0 ? preferred : MathF.Min(preferred, max));
        bool givesWay = content is Text && axis == 0 && Fits(content, axis);
        return new LayoutSize(min >= 0 ? min : givesWay ? 0 : preferred, preferred, flexible);
    }

    /// <summary>The sides for which a template gave no size: held by one point only, or left to the group around.</summary>
    internal static Axes OpenSides(RectTransform rect)
    {
        bool isInGroup = rect.Parent is { } parent && Find<LayoutGroup>(parent) is not null;
        return (IsOpen(0) ? Axes.Width : Axes.None) | (IsOpen(1) ? Axes.Height : Axes.None);

        bool IsOpen(int axis) => rect.SizeDelta[axis] == 0 && (isInGroup || rect.AnchorMin[axis] == rect.AnchorMax[axis]);
    }

    internal static void Watch(LayoutGroup group) => _groups.Add(group);

    internal static void Unwatch(LayoutGroup group) => _groups.RemoveAt(_groups.LastIndexOf(group));

    private static void Update()
    {
        for (int pass = 0; pass < MostPasses; pass++)
        {
            foreach (LayoutGroup group in _groups)
            {
                if (group.HasChanged)
                {
                    MarkForRebuild(group.Transform);
                }
            }

            if (_marked.Count == 0)
            {
                return;
            }

            RebuildMarked();
        }
    }

    /// <summary>The first enabled component of a kind on a node, whether or not the node is active.</summary>
    internal static T? Find<T>(Transform node)
        where T : class
    {
        foreach (Component component in node.SceneObject.Components)
        {
            if (component is T found && component.Enabled)
            {
                return found;
            }
        }

        return null;
    }

    private static void RebuildMarked()
    {
        for (int i = 0; i < _marked.Count; i++)
        {
            try
            {
                if (_marked[i].IsAlive)
                {
                    RebuildNow(_marked[i]);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }

        _marked.Clear();
        _isMarked.Clear();
    }

    private static bool Fits(ILayoutContent? content, int axis) => content is not null && ((int)content.Fit & (1 << axis)) != 0;

    private static void Arrange(Transform node, int axis, bool isSized)
    {
        ILayoutContent? content = Find<ILayoutContent>(node);
        if (!isSized && Fits(content, axis) && node is RectTransform rect)
        {
            rect.Size = rect.Size.WithElement(axis, Measure(rect, axis).Preferred);
        }

        var group = content as LayoutGroup;
        group?.Arrange(axis);
        for (int i = 0; i < node.ChildCount; i++)
        {
            Transform child = node.GetChild(i);
            if (child.SceneObject.ActiveSelf)
            {
                Arrange(child, axis, group is not null && group.Sizes(axis) && LayoutGroup.TakesRoom(child));
            }
        }

        if (axis == 1)
        {
            group?.Settle();
        }
    }
}
