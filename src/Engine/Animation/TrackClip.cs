namespace Vexmoor.Engine;

/// <summary>A clip that moves fields of scene objects and components by name.</summary>
public sealed class TrackClip(string name, float length, bool loop, AnimationEvent[] events, Track[] tracks)
    : AnimationClip(name, length, loop, events)
{
    /// <summary>What is wrong when this clip is played on that object.</summary>
    public IEnumerable<string> Check(SceneObject root) =>
        tracks.Select(track => TrackTarget.Find(root, track, out string? fault) == null ? fault : null).OfType<string>();

    public override void Sample(Animator animator, float time, float weight)
    {
        foreach (Track track in tracks)
        {
            if (!animator.Targets.TryGetValue(track, out TrackTarget? target))
            {
                animator.Targets[track] = target = TrackTarget.Find(animator.SceneObject, track, out string? fault);
                if (fault != null)
                {
                    Log.Error($"{animator}, clip '{Name}': {fault}");
                }
            }

            if (target is { Owner.IsAlive: true })
            {
                target.Set(animator.SampledWeight > 0f ? Vector4.Lerp(target.Get(), track.Evaluate(time), weight) : track.Evaluate(time));
            }
        }
    }
}
