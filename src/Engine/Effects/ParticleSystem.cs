namespace Vexmoor.Engine;

/// <summary>
/// Plays particles. It starts anew whenever it is enabled, so an object from a pool begins like a new one.
/// Its clock starts with the first frame in which it is shown, when its object has been put in place.
/// </summary>
public abstract class ParticleSystem : Drawable
{
    private static int _lastSeed;

    public bool PlayOnEnable = true;

    /// <summary>The same seed gives the same picture; 0 takes a new one for each playback.</summary>
    public int Seed;

    /// <summary>A factor on its time; 0 holds the picture.</summary>
    public float Speed = 1;

    private bool _hasBegun;
    private bool _isHeld;

    /// <summary>Raised when the last particle is gone, but not when it is disabled or cleared.</summary>
    public event Action? Finished;

    /// <summary>True until its last particle is gone.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The seconds of one round.</summary>
    public float Duration => Recipe?.Timing.Length ?? 0;

    /// <summary>Seconds until the first particle is born.</summary>
    public virtual float StartDelay => 0;

    /// <summary>Seconds from then until the first round is over.</summary>
    public float StartLifetime => (Recipe?.Duration ?? 0) - StartDelay;

    /// <summary>Whether solid things are in sight while it plays. Those of a single burst fly by, so they don't count.</summary>
    public bool HoldsModels => Recipe is { Timing.Loops: true } recipe && Array.Exists(recipe.Layers, layer => layer.ModelName.Length > 0);

    /// <summary>The state of the playback; valid while <see cref="IsPlaying"/>.</summary>
    public EffectRun State { get; } = new();

    /// <summary>None when there is nothing to play.</summary>
    private protected abstract ParticleEffect? Recipe { get; }

    /// <summary>Starts from the beginning. A system that is not active and enabled does not play.</summary>
    public void Play(bool withChildren = true)
    {
        Restart();
        ForChildren(withChildren, static (child, _) => child.Restart());
    }

    /// <summary>No more particles are born, and a loop fades out.</summary>
    public void Stop(bool withChildren = true)
    {
        State.StopAge = Math.Min(State.StopAge, State.Age);
        ForChildren(withChildren, static (child, _) => child.Stop(withChildren: false));
    }

    /// <summary>Ends at once.</summary>
    public void Clear(bool withChildren = true)
    {
        if (IsPlaying)
        {
            IsPlaying = false;
            EffectDirector.Remove(this);
        }

        ForChildren(withChildren, static (child, _) => child.Clear(withChildren: false));
    }

    /// <summary>
    /// Moves on by that many seconds, from the beginning when asked, and then holds the picture until it is played again.
    /// </summary>
    public void Simulate(float seconds, bool withChildren = true, bool restart = true)
    {
        if (restart)
        {
            Restart();
        }

        _isHeld = false;
        Advance(0, speed: 1);
        Advance(seconds, speed: 1);
        _isHeld = true;
        ForChildren(withChildren, static (child, how) => child.Simulate(how.Seconds, withChildren: false, how.Restart), (seconds, restart));
    }

    internal void Advance(float seconds, float? speed = null)
    {
        if (!IsPlaying || Recipe is not { } recipe)
        {
            return;
        }

        State.Replace(recipe);
        State.Age += _hasBegun && !_isHeld ? Math.Max(0, seconds * (speed ?? Speed)) : 0;
        State.Unit = MathF.Abs(Transform.WorldScale.X);
        Observe(isFirst: !_hasBegun);
        _hasBegun = true;
        if (State.IsOver)
        {
            Clear(withChildren: false);
            Guarded.Call(Finished);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnEnable)
        {
            Restart();
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear(withChildren: false);
    }

    protected sealed override void Submit(RenderQueue queue)
    {
        if (IsPlaying && _hasBegun)
        {
            EffectPainter.Paint(queue, State, shakes: !_isHeld && Speed > 0 && queue.Camera is { IsMain: true });
        }
    }

    /// <summary>Tells the run where its nodes and axes are now, and its colours.</summary>
    private protected abstract void Observe(bool isFirst);

    private void Restart()
    {
        Clear(withChildren: false);
        if (!IsActiveAndEnabled || Recipe is not { } recipe)
        {
            return;
        }

        State.Start(recipe, Seed != 0 ? Seed : ++_lastSeed, EffectDirector.StartsWeak);
        State.Age = recipe.Timing.IsFiller && EffectDirector.LeavesOutFillers ? recipe.Duration : 0;
        IsPlaying = true;
        _isHeld = false;
        _hasBegun = false;
        EffectDirector.Add(this);
    }

    private void ForChildren(bool wanted, Action<ParticleSystem, (float Seconds, bool Restart)> action, (float, bool) how = default)
    {
        if (!wanted || Transform.ChildCount == 0)
        {
            return;
        }

        foreach (ParticleSystem system in SceneObject.GetComponentsInChildren<ParticleSystem>())
        {
            if (system != this)
            {
                action(system, how);
            }
        }
    }
}
