namespace Vexmoor.Engine;

/// <summary>Plays the states of a controller on its object. Deactivating the object starts it afresh; disabling only halts it.</summary>
public sealed partial class Animator : Component
{
    private static readonly List<Animator> Running = [];
    private static readonly List<Animator> Pass = [];

    private Playback _current;
    private Playback _fading;
    private float _fadeSeconds;
    private float _fadeElapsed;
    private int _changeCount;

    static Animator() => FrameLoop.Add(FramePhase.Animation, AdvanceAll);

    public AnimatorController? Controller
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            Rewind();
        }
    }

    public float Speed { get; set; } = 1f;

    public bool UsesUnscaledTime { get; set; }

    /// <summary>Raised with the name of each event that the current state's clip passes.</summary>
    public Signal<string> OnEvent { get; } = new();

    /// <summary>The state that was entered last, also while an earlier one still fades out.</summary>
    public AnimatorState? CurrentState => _current.State;

    /// <summary>1 at the end of the clip, growing on beyond it.</summary>
    public float NormalizedTime => _current.NormalizedTime;

    public bool IsInTransition => _fading.State != null;

    /// <summary>The weight of the clips that were sampled before the present one in this frame.</summary>
    public float SampledWeight { get; private set; }

    internal Dictionary<Track, TrackTarget?> Targets => field ??= [];

    public bool HasState(string name) => Controller?.FindState(name) != null;

    /// <summary>Enters the state at once; without a name, the current one again.</summary>
    public void Play(string? state = null, float normalizedTime = 0f)
    {
        if ((state == null ? CurrentState : Require(state)) is { } found)
        {
            Enter(found, fadeSeconds: 0f, normalizedTime * found.Clip.Length);
            if (IsActiveAndEnabled)
            {
                Pose();
            }
        }
    }

    public void CrossFade(string state, float seconds, float offsetSeconds = 0f)
    {
        if (Require(state) is { } found)
        {
            Enter(found, seconds, offsetSeconds);
        }
    }

    /// <summary>Moves on by that time and poses the objects. The frame does this by itself while the animator is enabled.</summary>
    public void Advance(float seconds)
    {
        if (_current.State == null)
        {
            return;
        }

        seconds *= Speed;
        TakeTransition();
        if (IsInTransition && (_fadeElapsed += MathF.Abs(seconds)) >= _fadeSeconds)
        {
            _fading = default;
        }

        Playback before = _current;
        _current.Time += seconds * SpeedOf(_current.State);
        if (_fading.State != null)
        {
            _fading.Time += seconds * SpeedOf(_fading.State);
        }

        Pose();
        RaiseEvents(before, _current.Time);
    }

    protected override void OnEnable()
    {
        Running.Add(this);

        // It may appear after this frame's animation, and must not be drawn as it was left.
        Pose();
    }

    protected override void OnDisable()
    {
        Running.Remove(this);
        if (!SceneObject.ActiveInHierarchy)
        {
            Rewind();
        }
    }

    private static void AdvanceAll()
    {
        Pass.AddRange(Running);
        foreach (Animator animator in Pass)
        {
            if (animator.IsActiveAndEnabled)
            {
                Guarded.Call(static animator => animator.Advance(animator.UsesUnscaledTime ? Time.UnscaledDelta : Time.Delta), animator);
            }
        }
        Pass.Clear();
    }

    private void Rewind()
    {
        _changeCount++;
        _fading = default;
        _current = new Playback { State = Controller?.States is [var first, ..] ? first : null };
        ResetParameters();
    }

    private AnimatorState? Require(string name)
    {
        AnimatorState? state = Controller?.FindState(name);
        if (state == null)
        {
            Log.Warning($"{this} has no state '{name}'.");
        }

        return state;
    }

    private void Enter(AnimatorState state, float fadeSeconds, float time)
    {
        // During a cross-fade, the new fade starts from the state with the larger weight.
        if (fadeSeconds <= 0f)
        {
            _fading = default;
        }
        else if (!IsInTransition || _fadeElapsed * 2f >= _fadeSeconds)
        {
            _fading = _current;
        }

        _changeCount++;
        _current = new Playback { State = state, Time = time };
        (_fadeSeconds, _fadeElapsed) = (fadeSeconds, 0f);
    }

    private void TakeTransition()
    {
        foreach (AnimatorTransition transition in Controller!.Transitions)
        {
            bool leavesCurrent = transition.From == null ? transition.To != CurrentState!.Name : transition.From == CurrentState!.Name;
            if (leavesCurrent && !(NormalizedTime < transition.ExitTime) && TryMeet(transition.Conditions))
            {
                CrossFade(transition.To, transition.Seconds);
                return;
            }
        }
    }

    private float SpeedOf(AnimatorState state) => state.Speed * (state.SpeedParameter == null ? 1f : GetFloat(state.SpeedParameter));

    private void Pose()
    {
        Playback current = _current;
        float fadingWeight = IsInTransition ? 1f - _fadeElapsed / _fadeSeconds : 0f;
        SampledWeight = 0f;
        _fading.State?.Clip.Sample(this, _fading.ClipTime, fadingWeight);
        SampledWeight = fadingWeight;
        current.State?.Clip.Sample(this, current.ClipTime, 1f - fadingWeight);
    }

    private void RaiseEvents(Playback before, float now)
    {
        AnimationClip clip = before.State!.Clip;
        int change = _changeCount;
        foreach (AnimationEvent mark in clip.Events)
        {
            float due = mark.Time;
            if (clip.Loop && clip.Length > 0f)
            {
                due += MathF.Ceiling((before.Time - due) / clip.Length) * clip.Length;
            }

            if (before.Time <= due && due < now && change == _changeCount)
            {
                OnEvent.Raise(mark.Name);
            }
        }
    }

    private struct Playback
    {
        public AnimatorState? State;
        public float Time;

        public readonly float NormalizedTime => State is { Clip.Length: > 0f } ? Time / State.Clip.Length : 1f;

        public readonly float ClipTime =>
            State!.Clip.Loop ? Mathf.Repeat(Time, State.Clip.Length) : Math.Clamp(Time, 0f, State.Clip.Length);
    }
}
