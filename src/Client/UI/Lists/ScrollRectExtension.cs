namespace Vexmoor.Client;

/// <summary>Scrolls to something that is to be seen.</summary>
public static class ScrollRectExtension
{
    /// <summary>Scrolls just far enough to show all of the target. <paramref name="speed"/> is in whole ways a second; 0 jumps.</summary>
    public static void DragTargetToViewPort(this ScrollView scrollRect, RectTransform target, float speed = 0)
    {
        if (scrollRect.Content is not { IsAlive: true } content)
        {
            return;
        }

        Rect view = scrollRect.Viewport.Rect, box = target.BoundsIn(scrollRect.Viewport);
        Vector2 offset = ConstrainRect(box.Min, box.Max, view.Min, view.Max), slack = content.Rect.Size - view.Size;
        var move = new Vector2(slack.X > 0 ? -offset.X / slack.X : 0, slack.Y > 0 ? -offset.Y / slack.Y : 0);
        var position = Vector2.Clamp(scrollRect.NormalizedPosition + move, Vector2.Zero, Vector2.One);
        if (speed > 0 && move != Vector2.Zero)
        {
            UITweenScrollRect.Begin(scrollRect, position, move.Length() / speed);
            return;
        }

        UITweenScrollRect.Stop(scrollRect);
        scrollRect.NormalizedPosition = position;
    }

    /// <summary>The offset that moves a rectangle into an area. One that is larger than the area is moved until it covers it.</summary>
    public static Vector2 ConstrainRect(Vector2 minRect, Vector2 maxRect, Vector2 minArea, Vector2 maxArea)
    {
        var excess = Vector2.Max(Vector2.Zero, maxRect - minRect - (maxArea - minArea));
        return Vector2.Max(Vector2.Zero, minArea - excess - minRect) - Vector2.Max(Vector2.Zero, maxRect - (maxArea + excess));
    }
}
