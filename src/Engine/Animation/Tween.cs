namespace Vexmoor.Engine;

public enum LoopKind
{
    Restart,
    Yoyo,

    /// <summary>Each round goes on from where the last one ended.</summary>
    Incremental,
}

/// <summary>Moves a value over time, beginning with the next animation phase. It ends silently when its target is destroyed.</summary>
public abstract class Tween
{
    private static readonly List<Tween> Listed = [];

    private Ease _ease = Ease.OutQuad;
    private AnimationCurve? _curve;
    private float _delay;
    private int _rounds = 1;
    private LoopKind _loopKind;
    private bool _isUnscaled;
    private Action? _completed;
    private float _elapsed;
    private bool _isListed;

    static Tween() => FrameLoop.Add(FramePhase.Animation, AdvanceAll);

    private protected Tween(EngineObject? target, float seconds)
    {
        (Target, Seconds) = (target, seconds);
        Restart();
    }

    public EngineObject? Target { get; }

    public float Seconds { get; private protected set; }

    public bool IsPlaying { get; private set; }

    /// <summary>
    /// Moves a float, int, vector or colour from what <paramref name="get"/> gives when the delay is over to <paramref name="end"/>.
    /// </summary>
    public static Tween<T> To<T>(EngineObject? target, Func<T> get, Action<T> set, T end, float seconds)
        where T : struct => new(target, get, set, end, seconds);

    /// <summary>Kills the tweens of that target; for a scene object, those of its components too.</summary>
    public static void KillAll(EngineObject target)
    {
        foreach (Tween tween in Listed)
        {
            if (tween.Target == target || (tween.Target as Component)?.SceneObject == target)
            {
                tween.Kill();
            }
        }
    }

    public Tween SetEase(Ease ease)
    {
        (_ease, _curve) = (ease, null);
        return this;
    }

    public Tween SetEase(AnimationCurve curve)
    {
        _curve = curve;
        return this;
    }

    public Tween SetDelay(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>A negative count never ends.</summary>
    public Tween SetLoops(int rounds, LoopKind kind = LoopKind.Restart)
    {
        (_rounds, _loopKind) = (rounds, kind);
        return this;
    }

    public Tween SetUnscaled()
    {
        _isUnscaled = true;
        return this;
    }

    public Tween OnComplete(Action? completed)
    {
        _completed = completed;
        return this;
    }

    /// <summary>Leaves the value where it stands and calls nothing.</summary>
    public void Kill() => IsPlaying = false;

    /// <summary>Plays again from the start value, with the delay; also after the end.</summary>
    public void Restart()
    {
        (_elapsed, IsPlaying) = (0f, true);
        if (!_isListed)
        {
            Listed.Add(this);
        }

        _isListed = true;
    }

    /// <summary>0 is the start value and 1 the end value.</summary>
    private protected abstract void Show(float progress);

    private static void AdvanceAll()
    {
        for (int i = 0, count = Listed.Count; i < count; i++)
        {
            Tween tween = Listed[i];
            try
            {
                tween.Advance();
            }
            catch (Exception exception)
            {
                tween.Kill();
                Log.Exception(exception);
            }
        }
        Listed.RemoveAll(static tween => !(tween._isListed = tween.IsPlaying));
    }

    private void Advance()
    {
        IsPlaying &= Target is not { IsAlive: false };
        if (!IsPlaying || (_elapsed += _isUnscaled ? Time.UnscaledDelta : Time.Delta) < _delay)
        {
            return;
        }

        float rounds = Seconds > 0f ? (_elapsed - _delay + (float)Time.Slack) / Seconds : Math.Max(_rounds, 1);
        bool isOver = _rounds >= 0 && rounds >= _rounds;
        int round = isOver ? Math.Max(_rounds - 1, 0) : (int)rounds;
        float t = isOver ? 1f : rounds - round;
        if (_loopKind == LoopKind.Yoyo && round % 2 == 1)
        {
            t = 1f - t;
        }

        IsPlaying = !isOver;
        Show((_curve?.Evaluate(t * _curve.Duration) ?? _ease.At(t)) + (_loopKind == LoopKind.Incremental ? round : 0));
        if (isOver)
        {
            Guarded.Call(_completed);
        }
    }
}

/// <inheritdoc cref="Tween"/>
public sealed class Tween<T> : Tween
    where T : struct
{
    private readonly Func<T> _get;
    private readonly Action<T> _set;
    private T? _start;
    private T _end;

    internal Tween(EngineObject? target, Func<T> get, Action<T> set, T end, float seconds)
        : base(target, seconds)
    {
        _get = get;
        _set = set;
        _end = end;
    }

    /// <summary>Shows that value at once and starts from it.</summary>
    public Tween<T> From(T start)
    {
        _start = start;
        _set(start);
        return this;
    }

    /// <summary>Plays anew, from the present value to another end.</summary>
    public void Retarget(T end, float seconds)
    {
        _start = null;
        _end = end;
        Seconds = seconds;
        Restart();
    }

    private protected override void Show(float progress)
    {
        _start ??= _get();
        _set(progress == 1f ? _end : Numbers<T>.Unpack(Vector4.Lerp(Numbers<T>.Pack(_start.Value), Numbers<T>.Pack(_end), progress)));
    }
}
