namespace Vexmoor.Client;

/// <summary>Shows a hint at each edge of a scroll view behind which there is more.</summary>
public sealed class ScrollRectEdgeTips : Component
{
    /// <summary>By default the nearest at or above the own object.</summary>
    public ScrollView? ScrollView;

    public SceneObject? Left;
    public SceneObject? Right;
    public SceneObject? Top;
    public SceneObject? Bottom;

    /// <summary>How many units must be hidden for a hint.</summary>
    public float Thresh = 10;

    protected override void OnCreate() => (ScrollView ??= GetComponentInParent<ScrollView>())?.OnValueChanged.Add(Refresh);

    protected override void OnEnable() => Refresh(default);

    protected override void OnDestroy() => ScrollView?.OnValueChanged.Remove(Refresh);

    private void Refresh(Vector2 position)
    {
        if (ScrollView is not { Content: { IsAlive: true } content } view)
        {
            return;
        }

        Vector2 before = view.Viewport.Rect.Min - (content.Rect.Min + content.LocalPosition.XY);
        Vector2 after = content.Rect.Max + content.LocalPosition.XY - view.Viewport.Rect.Max;
        Left?.SetActive(view.Horizontal && before.X > Thresh);
        Right?.SetActive(view.Horizontal && after.X > Thresh);
        Top?.SetActive(view.Vertical && after.Y > Thresh);
        Bottom?.SetActive(view.Vertical && before.Y > Thresh);
    }
}
