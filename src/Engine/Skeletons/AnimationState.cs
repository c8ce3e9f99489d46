namespace Vexmoor.Engine;

/// <summary>An animation as it plays on a track.</summary>
public sealed class TrackEntry(SkeletonClip animation, bool loop)
{
    public SkeletonClip Animation => animation;

    /// <summary>Seconds since its start. Without a loop the last pose stays.</summary>
    public float Time { get; set; }

    internal float ClipTime => loop ? Mathf.Repeat(Time, animation.Duration) : Time;

    internal TrackEntry? Fading { get; set; }

    internal float MixSeconds { get; init; }
}

/// <summary>Plays animations on numbered tracks. A higher track wins for all that it has keys for.</summary>
public sealed class AnimationState(AnimationStateData data)
{
    private readonly List<TrackEntry?> _tracks = [];

    // What these moved goes back to rest with the next pose.
    private readonly HashSet<SkeletonClip> _ended = [];

    public TrackEntry? GetCurrent(int track) => track < _tracks.Count ? _tracks[track] : null;

    /// <summary>Blends over from what the track plays. An unknown name is logged and changes nothing.</summary>
    public TrackEntry? SetAnimation(int track, string name, bool loop)
    {
        if (data.SkeletonData is not { IsPrepared: true } rig)
        {
            return null;
        }

        if (rig.FindAnimation(name) is not { } animation)
        {
            Log.Warning(Spelling.Unknown("animation", name, rig.Animations.Select(known => known.Name)));
            return null;
        }

        while (_tracks.Count <= track)
        {
            _tracks.Add(null);
        }

        TrackEntry? before = _tracks[track];
        EndFading(before);
        return _tracks[track] = new TrackEntry(animation, loop)
        {
            Fading = before,
            MixSeconds = before == null ? 0 : data.GetMix(before.Animation.Name, name),
        };
    }

    public void ClearTrack(int track)
    {
        if (GetCurrent(track) is not { } entry)
        {
            return;
        }

        EndFading(entry);
        _ended.Add(entry.Animation);
        _tracks[track] = null;
    }

    /// <summary>Moves the clocks on, and answers whether any track has an entry.</summary>
    public bool Update(float seconds)
    {
        bool plays = false;
        foreach (TrackEntry? entry in _tracks)
        {
            if (entry == null)
            {
                continue;
            }

            plays = true;
            entry.Time += seconds;
            entry.Fading?.Time += seconds;
            if (entry.Time >= entry.MixSeconds)
            {
                EndFading(entry);
            }
        }
        return plays;
    }

    public void Apply(Skeleton skeleton)
    {
        foreach (SkeletonClip clip in _ended)
        {
            clip.Rest(skeleton);
        }

        _ended.Clear();

        foreach (TrackEntry? entry in _tracks)
        {
            if (entry == null)
            {
                continue;
            }

            float weight = entry.Fading != null && entry.MixSeconds > 0 ? Mathf.Clamp01(entry.Time / entry.MixSeconds) : 1;
            entry.Animation.Rest(skeleton);
            entry.Fading?.Animation.Rest(skeleton);
            entry.Fading?.Animation.Add(skeleton, entry.Fading.ClipTime, 1 - weight);
            entry.Animation.Add(skeleton, entry.ClipTime, weight);
        }
    }

    private void EndFading(TrackEntry? entry)
    {
        if (entry?.Fading == null)
        {
            return;
        }

        _ended.Add(entry.Fading.Animation);
        entry.Fading = null;
    }
}
