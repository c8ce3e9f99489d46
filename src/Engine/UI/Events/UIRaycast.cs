namespace Vexmoor.Engine;

/// <summary>Finds what lies under a point of the screen: graphics that are raycast targets, and controls.</summary>
public static class UIRaycast
{
    private static readonly List<Candidate> _hits = [];
    private static readonly Comparison<Candidate> _topmostFirst = (a, b) => b.Rank.CompareTo(a.Rank);

    public static RectTransform? First(Vector2 screenPoint) => Collect(screenPoint) is [var first, ..] ? first.Rect : null;

    /// <summary>Fills a list with all hits, the topmost first.</summary>
    public static void All(Vector2 screenPoint, List<SceneObject> hits)
    {
        hits.Clear();
        foreach (Candidate hit in Collect(screenPoint))
        {
            hits.Add(hit.Rect.SceneObject);
        }
    }

    private static List<Candidate> Collect(Vector2 screenPoint)
    {
        _hits.Clear();
        foreach (Canvas canvas in Canvas.All)
        {
            if (canvas.IsRoot && canvas.EventCamera is { IsActiveAndEnabled: true } camera)
            {
                Visit(canvas.Transform, new Probe(camera.ScreenPointToRay(screenPoint), camera, canvas, IsMaskedOut: false));
            }
        }

        _hits.Sort(_topmostFirst);
        return _hits;
    }

    private static void Visit(Transform node, Probe probe)
    {
        Graphic? graphic = null;
        Mask? mask = null;
        bool isControl = false;
        foreach (Component component in node.SceneObject.Components)
        {
            switch (component)
            {
                case Canvas { Enabled: false } or CanvasGroup { Enabled: true, BlocksRaycasts: false }:
                    return;
                case Canvas canvas:
                    probe = canvas.OverrideSorting ? probe with { Sorter = canvas, IsMaskedOut = false } : probe;
                    probe = probe with { IsDeaf = !canvas.ReceivesPointer };
                    break;
                case Graphic { Enabled: true } found:
                    graphic = found;
                    break;
                case Mask { Enabled: true } found:
                    mask = found;
                    break;
                case Selectable { Enabled: true } or ScrollView { Enabled: true }:
                    isControl = true;
                    break;
            }
        }

        if (!probe.IsMaskedOut && node is RectTransform rect)
        {
            bool isTarget = graphic is { RaycastTarget: true } || (isControl && graphic is null or Text);
            if (isTarget && !probe.IsDeaf && IsHit(rect, graphic, isControl, probe.Ray))
            {
                _hits.Add(new Candidate(rect, RankOf(probe.Camera, probe.Sorter)));
            }

            probe = probe with
            {
                IsMaskedOut = mask is not null && !(rect.TryIntersect(probe.Ray, out Vector2 point) && mask.Area.Contains(point)),
            };
        }

        for (int i = 0; i < node.ChildCount; i++)
        {
            if (node.GetChild(i).SceneObject.ActiveSelf)
            {
                Visit(node.GetChild(i), probe);
            }
        }
    }

    private static (float, int, int, int, int) RankOf(Camera camera, Canvas canvas) =>
        (camera.Depth, canvas.SortingLayer, canvas.SortingOrder, Canvas.All.IndexOf(canvas), _hits.Count);

    private static bool IsHit(RectTransform rect, Graphic? graphic, bool isControl, Ray ray)
    {
        Rect area = rect.Rect;
        if (isControl && Layout.Find<Selectable>(rect) is { } control)
        {
            var size = Vector2.Max(area.Size, new Vector2(control.SmallestHitSize));
            area = new Rect(area.Center - size / 2, size);
        }

        return rect.TryIntersect(ray, out Vector2 point) && area.Contains(point) && (graphic is null || graphic.IsHit(point));
    }

    private readonly record struct Probe(Ray Ray, Camera Camera, Canvas Sorter, bool IsMaskedOut, bool IsDeaf = false);

    private readonly record struct Candidate(RectTransform Rect, (float, int, int, int, int) Rank);
}
