namespace Vexmoor.Client;

/// <summary>
/// Decides which of the animations that are asked of a figure it shows: one gives way only to an equal or higher priority.
/// </summary>
public sealed class RoleAnimation(Animator animator)
{
    private const float RestartSeconds = 0.2f;

    private readonly RoleAnimInfo _info = RoleAnimInfo.Get(animator);
    private int _priority;
    private int _resetFrame = -1;
    private (float Mark, float Speed)? _afterMark;

    /// <summary>The animation that was granted last, also when it has played through.</summary>
    public string? Current { get; private set; }

    public bool IsResting => animator.CurrentState?.Name == RestState;

    private string? RestState => animator.Controller?.States is [var first, ..] ? first.Name : null;

    /// <summary>With a <paramref name="duration"/> above 0 the clip fills so many seconds, of which some may have passed.</summary>
    public void Play(string name, int priority, float duration = 0, float elapsed = 0)
    {
        bool isAgain = name == Current;
        if (_info[name] is not { } state || (!isAgain && !TryStop(priority)))
        {
            return;
        }

        Current = name;
        _priority = isAgain ? Math.Max(_priority, priority) : priority;
        _afterMark = null;

        // A figure that has not been seen yet has no pose to come from.
        float blend = _resetFrame == Time.FrameCount ? 0 : isAgain ? RestartSeconds : MotionSet.BlendSeconds;
        if (state.IsLoop)
        {
            if (!isAgain)
            {
                animator.CrossFade(name, blend);
            }

            SetParameter(name, 1);
            return;
        }

        float speed = duration > 0 ? state.ClipLength / duration : 1;
        animator.CrossFade(name, blend, elapsed * speed);
        SetParameter(state.SpeedParam, speed);
    }

    /// <summary>
    /// Paces the clip that was just started so that its stroke, <paramref name="mark"/> seconds into it, falls in
    /// <paramref name="seconds"/>. The rest plays at its own pace, or faster when only <paramref name="restSeconds"/> above 0 are left.
    /// </summary>
    public void LandStroke(float mark, float seconds, float restSeconds)
    {
        if (_info[Current] is not { IsLoop: false } state || seconds <= 0)
        {
            return;
        }

        float toMark = mark - animator.NormalizedTime * state.ClipLength;
        if (toMark <= 0)
        {
            return;
        }

        SetParameter(state.SpeedParam, toMark / seconds);
        _afterMark = (mark / state.ClipLength, restSeconds > 0 ? Math.Max(1, (state.ClipLength - mark) / restSeconds) : 1);
    }

    public void Update()
    {
        if (_afterMark is not var (mark, speed) || animator.NormalizedTime < mark)
        {
            return;
        }

        _afterMark = null;
        SetParameter(_info[Current]!.SpeedParam, speed);
    }

    public void SetSpeed(string name, float speed)
    {
        if (_info[name] is { } state)
        {
            SetParameter(state.SpeedParam, speed);
        }
    }

    /// <summary>False while the figure still shows an animation of a higher priority.</summary>
    public bool TryStop(int newPriority)
    {
        if (Current != null && animator.CurrentState?.Name == Current && newPriority < _priority)
        {
            return false;
        }

        Forget();
        return true;
    }

    /// <summary>Goes back to rest, if that is the current animation.</summary>
    public void Stop(string? name)
    {
        if (name == null || name != Current)
        {
            return;
        }

        Forget();
        if (!IsResting)
        {
            animator.CrossFade(RestState!, MotionSet.BlendSeconds);
        }
    }

    public void Reset()
    {
        Forget();
        animator.Speed = 1;
        _resetFrame = Time.FrameCount;
        animator.Play(RestState);
    }

    private void Forget()
    {
        if (_info[Current] is { IsLoop: true })
        {
            SetParameter(Current!, 0);
        }

        Current = null;
        _afterMark = null;
    }

    private void SetParameter(string name, float value)
    {
        if (AnimatorUtil.CheckExitParam(animator, name))
        {
            animator.SetFloat(name, value);
        }
    }
}
