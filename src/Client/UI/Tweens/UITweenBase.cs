namespace Vexmoor.Client;

/// <summary>A component that owns one tween, which it starts when it is first active.</summary>
public abstract class UITweenBase : Component
{
    public float duration = 1;
    public float delay;
    public LoopKind loopType = LoopKind.Yoyo;
    public bool playOnce;

    /// <summary>Disabling pauses the tween for <see cref="ReStart"/> instead of ending it.</summary>
    public bool isPush;

    /// <summary>The easing; without one it slows towards the end.</summary>
    public AnimationCurve? curve;

    /// <summary>Called when a tween that plays once is complete.</summary>
    public Action? action;

    private Tween? _tweener;

    public virtual void Pause()
    {
        _tweener?.Kill();
        _tweener = isPush ? _tweener : null;
    }

    /// <summary>Plays from the beginning, with the delay. A tween that has ended stays ended.</summary>
    public void ReStart() => _tweener?.Restart();

    /// <summary>Replaces the object's component of that class; the old one no longer touches the object.</summary>
    protected static T Replace<T>(
        SceneObject go, float duration, float delay, LoopKind loopType, bool playOnce, bool isPush, AnimationCurve? curve, Action? action)
        where T : UITweenBase, new()
    {
        if (go.GetComponent<T>() is { } old)
        {
            old.End();
            old.DestroyNow();
        }

        T tween = go.AddComponent<T>();
        tween.duration = duration;
        tween.delay = delay;
        tween.loopType = loopType;
        tween.playOnce = playOnce;
        tween.isPush = isPush;
        tween.curve = curve;
        tween.action = action;
        return tween;
    }

    /// <summary>Puts the object into its first state. None when there is nothing to animate.</summary>
    protected abstract Tween? CreateTween();

    protected void End()
    {
        _tweener?.Kill();
        _tweener = null;
    }

    protected override void OnStart()
    {
        _tweener = CreateTween()?.SetDelay(delay).SetLoops(playOnce ? 1 : -1, loopType).OnComplete(Complete);
        if (curve != null)
        {
            _tweener?.SetEase(curve);
        }
    }

    protected override void OnDisable()
    {
        if (_tweener != null)
        {
            Pause();
        }
    }

    private void Complete()
    {
        _tweener = null;
        action?.Invoke();
    }
}
