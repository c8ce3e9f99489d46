namespace Vexmoor.Client;

/// <summary>Fades the canvas group on its object. Without one it does nothing.</summary>
public sealed class UITweenAlphaCanvasGroup : UITweenBase
{
    public float startValue = 1;
    public float endValue = 0.2f;

    private CanvasGroup? Group => GetComponent<CanvasGroup>();

    public static UITweenAlphaCanvasGroup Play(
        SceneObject go, float startValue, float endValue, float duration, float delay = 0, LoopKind loopType = LoopKind.Yoyo,
        bool playOnce = true, bool isPush = false, AnimationCurve? curve = null, Action? action = null)
    {
        UITweenAlphaCanvasGroup fade = Replace<UITweenAlphaCanvasGroup>(go, duration, delay, loopType, playOnce, isPush, curve, action);
        fade.startValue = startValue;
        fade.endValue = endValue;
        return fade;
    }

    /// <summary>Unless it only pauses, the object is left fully visible.</summary>
    public override void Pause()
    {
        base.Pause();
        if (!isPush)
        {
            Group?.Alpha = 1;
        }
    }

    /// <summary>Ends at the end value.</summary>
    public void Stop()
    {
        End();
        Group?.Alpha = endValue;
    }

    protected override Tween? CreateTween() =>
        Group is { } group ? Tween.To(this, () => group.Alpha, alpha => group.Alpha = alpha, endValue, duration).From(startValue) : null;
}
