namespace Vexmoor.Client;

/// <summary>
/// Unfolds a hidden object of a layout to the height of its content, and folds it up again. What lies below glides along. A mask on the
/// object clips the content meanwhile.
/// </summary>
[NeedsRect]
public sealed class Unfolding : Component
{
    private Tween? _motion;

    public bool IsOpen { get; private set; }

    private LayoutElement Room => field ??= SceneObject.GetOrAddComponent<LayoutElement>();

    public void SetOpen(bool isOpen, bool isAtOnce = false)
    {
        if (isOpen == IsOpen)
        {
            return;
        }

        IsOpen = isOpen;
        _motion?.Kill();
        if (isAtOnce || Motion.IsReduced)
        {
            Settle();
            return;
        }

        float start = SceneObject.ActiveSelf ? RectTransform.Size.Y : 0;
        SceneObject.SetActive(true);
        Room.PreferredHeight = -1;
        float end = isOpen ? Layout.Measure(RectTransform, 1).Preferred : 0;
        _motion = Tween.To(Room, () => Room.PreferredHeight, height => Room.PreferredHeight = height, end, Theme.Motion("dropdown").Seconds)
            .From(start).SetUnscaled().OnComplete(Settle);
    }

    private void Settle()
    {
        Room.PreferredHeight = -1;
        SceneObject.SetActive(IsOpen);
    }
}
