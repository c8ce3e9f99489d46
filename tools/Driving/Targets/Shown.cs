namespace Vexmoor.Driving;

/// <summary>What the scene shows, as a player sees it. Areas are in pixels of the screen.</summary>
internal static class Shown
{
    private const float FaintestAlpha = 0.01f;

    public static Rect ScreenArea => new(Vector2.Zero, Screen.Size);

    /// <summary>The nodes below one, or of all scenes, that are switched on and not faded out; parents first.</summary>
    public static List<Transform> Nodes(Transform? below = null)
    {
        List<Transform> nodes = [];
        IEnumerable<Transform> tops = below?.Children.ToArray()
            ?? Scene.Loaded.SelectMany(scene => scene.Roots).Select(root => root.Transform);
        foreach (Transform top in tops)
        {
            Collect(top, nodes);
        }

        return nodes;
    }

    public static IEnumerable<Transform> Upwards(Transform? node)
    {
        for (; node != null; node = node.Parent)
        {
            yield return node;
        }
    }

    public static bool IsOn(Transform node) => node.SceneObject.ActiveSelf && node.LocalScale.X != 0
        && node.GetComponent<CanvasGroup>() is not { Enabled: true, Alpha: < FaintestAlpha }
        && node.GetComponent<Canvas>() is not { Enabled: false };

    public static Text? TextOf(Transform node) =>
        node.GetComponent<Text>() is { Enabled: true, Alpha: >= FaintestAlpha, Value.Length: > 0 } text ? text : null;

    public static string WordsOf(Text text) => text.Laid.PlainText.ReplaceLineEndings(" ").Trim();

    public static string WordsIn(Transform node) =>
        string.Join(" | ", Nodes(node).Prepend(node).Select(TextOf).OfType<Text>().Select(WordsOf).Where(words => words != ""));

    public static bool IsControl(Transform node)
    {
        foreach (Component component in node.SceneObject.Components)
        {
            if (component is (IPointerClickHandler or IPointerDownHandler or IDragHandler)
                and not (ScrollView or Graphic { RaycastTarget: false })
                && component.Enabled)
            {
                return true;
            }
        }

        return InputListenerManager.HasListener(node.SceneObject);
    }

    /// <summary>Whether it keeps touches from the board behind it. An unseen sheet that only listens for gestures doesn't.</summary>
    public static bool IsSolid(RectTransform hit) =>
        hit.GetComponent<Graphic>() is { Alpha: > 0 } || hit.GetComponentInParent<UIInputBlock>() != null;

    /// <summary>The nearest control at or above a node.</summary>
    public static Transform? ControlOf(Transform? node) => Upwards(node).FirstOrDefault(IsControl);

    /// <summary>The window that a node belongs to, or else its topmost canvas.</summary>
    public static Transform? WindowOf(Transform node) =>
        Upwards(node).FirstOrDefault(above => above.GetComponent<IUIMenu>() != null) ?? Canvas.RootOf(node)?.Transform;

    /// <summary>A window goes by its class, whatever its object is called.</summary>
    public static string NameOf(Transform node) => node.GetComponent<IUIMenu>()?.GetType().Name ?? node.Name;

    /// <summary>Every name from the window down.</summary>
    public static string PathOf(Transform node)
    {
        Transform? outside = WindowOf(node)?.Parent;
        return string.Join('/', Upwards(node).TakeWhile(above => above != outside).Reverse().Select(NameOf));
    }

    public static Rect AreaOf(RectTransform rect) => AreaOf(rect, rect.Rect);

    public static Rect AreaOf(RectTransform rect, Rect local)
    {
        Vector2 a = rect.LocalToScreen(local.Min), b = rect.LocalToScreen(local.Max);
        return Rect.FromMinMax(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    /// <summary>The masks that cut a node, the nearest first.</summary>
    public static IEnumerable<Mask> MasksOf(Transform node) => Upwards(node)
        .TakeWhile(below => below.GetComponent<Canvas>() is not { OverrideSorting: true })
        .Select(below => below.Parent?.GetComponent<Mask>()).OfType<Mask>().Where(mask => mask.Enabled);

    /// <summary>What the masks and the screen's edges leave of a rectangle; none when that is nothing.</summary>
    public static Rect? VisibleAreaOf(RectTransform rect)
    {
        Rect area = AreaOf(rect);
        (Vector2 min, Vector2 max) = (area.Min, area.Max);
        foreach (Rect limit in MasksOf(rect).Select(mask => AreaOf(mask.RectTransform, mask.Area)).Append(ScreenArea))
        {
            min = Vector2.Max(min, limit.Min);
            max = Vector2.Min(max, limit.Max);
        }

        return min.X <= max.X && min.Y <= max.Y ? Rect.FromMinMax(min, max) : null;
    }

    public static bool IsDrawnOver(Transform front, Transform back)
    {
        int order = RankOf(front).CompareTo(RankOf(back));
        if (order != 0)
        {
            return order > 0;
        }

        Transform[] first = [.. Upwards(front).Reverse()], second = [.. Upwards(back).Reverse()];
        int shared = first.AsSpan().CommonPrefixLength(second);
        return shared < first.Length && (shared == second.Length || first[shared].SiblingIndex > second[shared].SiblingIndex);
    }

    private static (float, int, int, int) RankOf(Transform node)
    {
        Canvas root = Canvas.RootOf(node)!;
        Canvas sorter = Upwards(node).Select(above => above.GetComponent<Canvas>())
            .FirstOrDefault(canvas => canvas?.OverrideSorting == true) ?? root;
        return (root.EventCamera?.Depth ?? 0, sorter.SortingLayer, sorter.SortingOrder, Canvas.All.IndexOf(sorter));
    }

    private static void Collect(Transform node, List<Transform> nodes)
    {
        if (!IsOn(node))
        {
            return;
        }

        nodes.Add(node);
        foreach (Transform child in node.Children)
        {
            Collect(child, nodes);
        }
    }
}
