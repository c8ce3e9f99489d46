/*
 * Restart gathers the animators, particle systems and skeletons under the active scene roots and
 * sets them to their start. DoUpdate, called from outside, then moves them on by Time.Real, and
 * Stop, also run on destruction, winds them back. DoUpdate and Stop do nothing unless Restart has
 * run since the last Stop. The three arrays are a snapshot, so what is spawned later joins only at
 * the next Restart.
 */
namespace Vexmoor.Client;

/// <summary>
/// Plays all animators, particles and skeletons of the loaded scenes by the real clock, when asked: a preview outside the frame.
/// </summary>
public sealed class AnimSimulator : Component
{
    private Animator[] _animators = [];
    private ParticleSystem[] _particles = [];
    private SkeletonAnimation[] _skeletons = [];
    private double _startTime;
    private double _lastTime;
    private bool _isStarted;

    public void Restart()
    {
        _animators = Collect<Animator>();
        _particles = Collect<ParticleSystem>();
        _skeletons = Collect<SkeletonAnimation>();
        _startTime = _lastTime = Time.Real;
        _isStarted = true;
        SampleAnimators(0);
        Array.ForEach(_particles, static system => system.Simulate(0));
        foreach (SkeletonAnimation skeleton in _skeletons)
        {
            if (skeleton.Enabled)
            {
                skeleton.Reset();
            }
        }
    }

    public void DoUpdate()
    {
        if (!_isStarted)
        {
            return;
        }

        double now = Time.Real;
        float elapsed = (float)(now - _startTime);
        // Animators and skeletons are set to the total time, particles are moved by the
        // difference: started at 10.0 and called at 10.5 and 11.25, elapsed is 0.5 and 1.25, step
        // 0.5 and 0.75.
        float step = (float)(now - _lastTime);
        _lastTime = now;
        SampleAnimators(elapsed);
        foreach (ParticleSystem system in _particles)
        {
            if (system.SceneObject.ActiveInHierarchy)
            {
                system.Simulate(step, withChildren: false, restart: false);
            }
        }

        foreach (SkeletonAnimation skeleton in _skeletons)
        {
            if (!skeleton.IsActiveAndEnabled || skeleton.state?.GetCurrent(0) is not { } entry)
            {
                continue;
            }

            // The track's time is set outright, so the update by 0 poses the skeleton without
            // adding to it.
            entry.Time = elapsed;
            skeleton.Update(0);
            skeleton.UpdateMesh();
        }
    }

    /// <summary>Puts everything back to its start.</summary>
    public void Stop()
    {
        if (!_isStarted)
        {
            return;
        }

        _isStarted = false;
        SampleAnimators(0);
        Array.ForEach(_particles, static system => system.Stop());
        foreach (SkeletonAnimation skeleton in _skeletons)
        {
            if (!skeleton.IsDestroying)
            {
                skeleton.Reset();
            }
        }
    }

    protected override void OnDestroy() => Stop();

    private static T[] Collect<T>()
        where T : Component =>
        [.. Scene.Loaded.SelectMany(scene => scene.Roots).Where(root => root.ActiveSelf)
            .SelectMany(root => root.GetComponentsInChildren<T>())];

    private void SampleAnimators(float seconds)
    {
        foreach (Animator animator in _animators)
        {
            if (animator is not { IsActiveAndEnabled: true, Controller.States: [var first, ..] })
            {
                continue;
            }

            // A fade of zero seconds jumps to the given time in the first state, and advancing by
            // 0 applies that pose.
            animator.CrossFade(first.Name, seconds: 0, offsetSeconds: seconds);
            animator.Advance(0);
        }
    }
}
