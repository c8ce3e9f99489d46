using System.Text.RegularExpressions;

namespace Vexmoor.Driving;

/// <summary>Finds what a player would see to be wrong with the screen as it stands: texts that don't fit, controls out of reach.</summary>
public static partial class ScreenCheck
{
    /// <summary>Units by which something may stand out unnoticed.</summary>
    private const float Slack = 2;

    private const int LongestQuote = 40;

    /// <summary>One line a fault, beginning with the object's path.</summary>
    public static List<string> Faults()
    {
        List<string> faults = [];
        foreach (Canvas canvas in Canvas.All.Where(canvas => canvas is { IsRoot: true, Mode: CanvasMode.Screen }).ToArray())
        {
            IEnumerable<RectTransform> rects = Shown.IsOn(canvas.Transform) ? Shown.Nodes(canvas.Transform).OfType<RectTransform>() : [];
            foreach (RectTransform rect in rects)
            {
                if (Shown.TextOf(rect) is { } text && FaultOf(text) is { } ofText)
                {
                    faults.Add($"{Shown.PathOf(rect)}: {Quote(text)} {ofText}");
                }

                if (Shown.IsControl(rect) && FaultOfControl(rect) is { } ofControl)
                {
                    faults.Add($"{Shown.PathOf(rect)}: {ofControl}");
                }
            }
        }

        return faults;
    }

    private static string? FaultOf(Text text)
    {
        TextLayout laid = text.Laid;
        RectTransform rect = text.RectTransform;
        if (laid.HasMissingGlyph)
        {
            return "has a character that no font has";
        }

        if (text.RichText && Placeholder().IsMatch(text.Value))
        {
            return "has a placeholder that was not filled";
        }

        // In another language, what is Chinese is a player's name.
        if (Localization.IsCurrentLanguageTypeIsChines && text.RichText && LatinMark().IsMatch(laid.PlainText))
        {
            return "has a Latin mark or a space in its Chinese";
        }

        // A field scrolls its text, and what players wrote may be of any length.
        if (text.GetComponentInParent<InputField>()?.Label == text || (laid.IsCut && !text.RichText))
        {
            return null;
        }

        if (laid.IsCut)
        {
            return "is cut";
        }

        // A rectangle without a size is only the point at which the text is aligned.
        Vector2 box = rect.Rect.Size;
        if ((box.X != 0 && laid.Size.X > box.X + Slack) || (box.Y != 0 && laid.Lines.Count > 1 && laid.Size.Y > box.Y + Slack))
        {
            return $"overflows its box of {box.X:0} x {box.Y:0}";
        }

        var corner = new Vector2(rect.Rect.X + laid.Lines.Min(line => line.Left), rect.Rect.YMax - laid.Lines[0].Top - laid.Size.Y);
        Rect ink = Shown.AreaOf(rect, new Rect(corner, laid.Size));
        if (rect.Parent?.GetComponent<Image>() is { Enabled: true, Sprite: not null } plate
            && Shown.AreaOf(plate.RectTransform) is var area && area.Contains(ink.Center) && StandsOut(ink, area).X)
        {
            return $"is wider than {plate.Name}";
        }

        return Shown.VisibleAreaOf(rect) == null ? null : Clipping(rect, ink);
    }

    private static string? FaultOfControl(RectTransform rect)
    {
        var target = new WidgetTarget(rect);
        Rect area = Shown.AreaOf(rect);
        if (IsSheet(rect) || Shown.Upwards(rect).Any(above => above.GetComponent<CanvasGroup>() is { BlocksRaycasts: false }))
        {
            return null;
        }

        if (Clipping(rect, area) is { } clipping)
        {
            return IsBehindAnotherWindow(rect) ? null : clipping;
        }

        // Rows pass under the edges of their list and under what floats there. A veil covers on purpose, as another window does.
        bool isWhole = Shown.VisibleAreaOf(rect) is { } visible && StandsOut(area, visible) == default;
        return isWhole && target.Cover is { } cover && Shown.WindowOf(cover) == Shown.WindowOf(rect)
            && !LiesUnderAVeil(target) && !CanScrollClearOf(rect, cover)
            ? $"is covered by {Shown.PathOf(cover)}"
            : null;
    }

    /// <summary>Along an axis on which a list scrolls, its rows may lie anywhere.</summary>
    private static string? Clipping(RectTransform rect, Rect area)
    {
        ScrollView[] lists = [.. Shown.Upwards(rect.Parent).Select(above => above.GetComponent<ScrollView>()).OfType<ScrollView>()];
        bool IsOutside(Rect limit) => StandsOut(area, limit) is var (x, y)
            && ((x && !lists.Any(list => list.Horizontal)) || (y && !lists.Any(list => list.Vertical)));

        // A mask without a list is there to cut: a ticker, a drawer.
        Mask? mask = Shown.MasksOf(rect).FirstOrDefault(mask => IsOutside(Shown.AreaOf(mask.RectTransform, mask.Area)));
        if (mask != null)
        {
            return lists.Any(list => list.Viewport == mask.Transform) ? $"is cut off by {mask.Name}" : null;
        }

        return IsOutside(Shown.ScreenArea) ? "is off screen" : null;
    }

    private static (bool X, bool Y) StandsOut(Rect inner, Rect outer)
    {
        Vector2 beyond = Vector2.Max(outer.Min - inner.Min, inner.Max - outer.Max) / UIScreen.PixelsPerUnit;
        return (beyond.X > Slack, beyond.Y > Slack);
    }

    /// <summary>It takes up most of the screen.</summary>
    private static bool IsSheet(RectTransform rect) =>
        Shown.AreaOf(rect).Size is var size && size.X * size.Y > Screen.Width * Screen.Height / 2f;

    /// <summary>A sheet that takes touches or is seen. An unseen one that only listens for swipes keeps them from what lies below.</summary>
    private static bool IsVeil(RectTransform rect) => IsSheet(rect) && (Shown.ControlOf(rect) != null || Shown.IsSolid(rect));

    private static bool LiesUnderAVeil(WidgetTarget target)
    {
        List<SceneObject> hits = [];
        UIRaycast.All(target.Middle, hits);
        return hits.Exists(hit => IsVeil(hit.RectTransform) && Shown.IsDrawnOver(hit.Transform, target.Node!));
    }

    private static bool CanScrollClearOf(RectTransform rect, RectTransform cover) =>
        rect.GetComponentInParent<ScrollView>()?.Content is { } content && !cover.IsChildOf(content);

    private static bool IsBehindAnotherWindow(RectTransform rect) => UIRaycast.First(Vector2.One) is { } hit
        && IsSheet(hit) && Shown.WindowOf(hit) != Shown.WindowOf(rect) && Shown.IsDrawnOver(hit, rect);

    private static string Quote(Text text) =>
        Shown.WordsOf(text) is var words && words.Length > LongestQuote ? $"\"{words[..LongestQuote]}…\"" : $"\"{words}\"";

    [GeneratedRegex(@"\{\d(:[^}]*)?\}")]
    private static partial Regex Placeholder();

    // Chinese has full-width marks, and no space between characters or beside a number. A date and its time have one, a step's number has
    // one at the end, and brackets may hold a whole text.
    [GeneratedRegex(@"(?<=[\u4E00-\u9FFF])([,:;!?(]|\)(?!$)|[ \u00A0\u2009]+([\u4E00-\u9FFF]|\d(?!\d?:|$)))|(?<!^)([,:;!?()]|\d[ \u00A0\u2009]+)[\u4E00-\u9FFF]")]
    private static partial Regex LatinMark();
}
