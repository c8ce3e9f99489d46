namespace Vexmoor.Driving;

/// <summary>Finds what a notice that comes unasked takes from the player: controls and figures that it lies over.</summary>
public static class NoticeCheck
{
    /// <summary>Units by which their edges may meet unnoticed.</summary>
    private const float Slack = 2;

    /// <summary>The paths of the controls that could be touched, and of the texts with figures that could be read, but for the notice.</summary>
    public static List<string> CoveredBy(RectTransform notice)
    {
        Transform? window = Shown.WindowOf(notice);
        if (Shown.VisibleAreaOf(notice) is not { } area || !Shown.Upwards(notice).All(Shown.IsOn))
        {
            return [];
        }

        return
        [
            .. from canvas in Canvas.All.Where(canvas => canvas is { IsRoot: true, Mode: CanvasMode.Screen }).ToArray()
               where Shown.IsOn(canvas.Transform)
               from rect in Shown.Nodes(canvas.Transform).OfType<RectTransform>()
               where !rect.IsChildOf(window!) && PlaceOf(rect) is { } place && Overlap(area, place)
                   && Shown.IsDrawnOver(notice, rect) && IsInFront(rect, place.Center, window!)
               select Shown.PathOf(rect),
        ];
    }

    private static Rect? PlaceOf(RectTransform rect)
    {
        if (Shown.TextOf(rect) is { } text && text.Laid.PlainText.Any(char.IsAsciiDigit))
        {
            Rect all = Shown.AreaOf(rect);
            var ink = Vector2.Min(all.Size, text.Laid.Size * UIScreen.PixelsPerUnit);
            return Rect.FromMinMax(all.Center - ink / 2, all.Center + ink / 2);
        }

        // What is wider is the ground beside a window, of which enough is left.
        return Shown.IsControl(rect) && Shown.AreaOf(rect).Size.X < Screen.Width / 2f ? Shown.VisibleAreaOf(rect) : null;
    }

    /// <summary>Nothing lies there over it but the notice.</summary>
    private static bool IsInFront(RectTransform rect, Vector2 point, Transform notice)
    {
        List<SceneObject> hits = [];
        UIRaycast.All(point, hits);
        return !hits.Exists(hit => !hit.Transform.IsChildOf(notice) && Shown.IsSolid(hit.RectTransform)
            && Shown.WindowOf(hit.Transform) != Shown.WindowOf(rect) && Shown.IsDrawnOver(hit.Transform, rect));
    }

    private static bool Overlap(Rect a, Rect b)
    {
        Vector2 shared = Vector2.Min(a.Max, b.Max) - Vector2.Max(a.Min, b.Min);
        return MathF.Min(shared.X, shared.Y) > Slack * UIScreen.PixelsPerUnit;
    }
}
