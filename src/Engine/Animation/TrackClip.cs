namespace Vexmoor.Engine;

/// <summary>A value at a second, and the ease of the way there.</summary>
public readonly record struct TrackKey(float Time, Vector4 Value, Ease Ease);

/// <summary>The keys of one field of the object at <c>path</c> below the animator; the empty path is the animator's own object.</summary>
public sealed class Track(string path, string fieldName, TrackKey[] keys)
{
    public string Path => path;

    public string Field => fieldName;

    public Vector4 Evaluate(float time)
    {
        for (int i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
                return Vector4.Lerp(keys[i - 1].Value, keys[i].Value, keys[i].Ease.At(Mathf.InverseLerp(keys[i - 1].Time, keys[i].Time, time)));
        }
        return keys[^1].Value;
    }
}

/// <summary>A clip that moves fields of scene objects and components by name.</summary>
public sealed class TrackClip(string name, float length, bool loop, AnimationEvent[] events, Track[] tracks) : AnimationClip(name, length, loop, events)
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
                    Log.Error($"{animator}, clip '{Name}': {fault}");
            }

            if (target is { Owner.IsAlive: true })
                target.Set(animator.SampledWeight > 0f ? Vector4.Lerp(target.Get(), track.Evaluate(time), weight) : track.Evaluate(time));
        }
    }
}
