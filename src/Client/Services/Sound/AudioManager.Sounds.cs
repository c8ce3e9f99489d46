/*
 * Plays the sound effects and voices, each tracked by a pooled AudioHandle in _sounds that holds
 * an AudioSource of its own. The short play calls all lead to the full PlaySound, which refuses
 * the sound or takes a handle and a source and starts the clip if it is loaded. LateUpdate then
 * advances every tracked sound: it starts those whose clip has arrived, updates volume and pan,
 * and ends those that are over. Whatever the cause, a sound leaves through End, which frees its
 * source and handle for reuse.
 */
namespace Vexmoor.Client;

// Each play call gives the sound's id, or 0 when nothing plays.
public sealed partial class AudioManager : ILateUpdate
{
    public const int PreAllocSourceCount = 10;
    /// <summary>
    /// Counts sounds that still wait for their clip as well as those that play.
    /// </summary>
    public const int MaxSoundCount = 64;

    /// <summary>A sound this far to the listener's side, half a board, is heard as far to that side as its bus allows.</summary>
    private const float FullPanDistance = 4f;

    private readonly Stack<AudioSource> _freeSources = [];
    private readonly List<AudioHandle> _sounds = [];
    /// <summary>
    /// Raised before use, so the first id is 1 and 0 can mean that nothing plays.
    /// </summary>
    private uint _soundHandleId;

    private Vector3 Listener => AudioListenerNode.Position;

    /// <summary><paramref name="onFinishTime"/> is told the clip's length at once, or 0 while that is not known.</summary>
    public uint PlaySound(string? clipName, AudioGroupType group = AudioGroupType.Effect, Action<float>? onFinishTime = null) =>
        PlaySound(clipName, null, Listener, loop: false, 1f, group, onFinishTime);

    public uint PlaySound(string? clipName, float volume, AudioGroupType group = AudioGroupType.Effect) =>
        PlaySound(clipName, null, Listener, loop: false, volume, group);

    public uint PlaySound(string? clipName, Vector3 pos, float volume = 1f, AudioGroupType group = AudioGroupType.Effect) =>
        PlaySound(clipName, null, pos, loop: false, volume, group);

    public uint PlaySound(string? clipName, Transform? posNode, float volume = 1f, AudioGroupType group = AudioGroupType.Effect) =>
        PlaySound(clipName, posNode, Vector3.Zero, loop: false, volume, group);

    public uint PlayLoopSound(string? clipName, float volume = 1f, AudioGroupType group = AudioGroupType.Effect) =>
        PlaySound(clipName, null, Listener, loop: true, volume, group);

    public uint PlayLoopSound(string? clipName, Vector3 pos, float volume = 1f, AudioGroupType group = AudioGroupType.Effect) =>
        PlaySound(clipName, null, pos, loop: true, volume, group);

    /// <summary>The sound follows the node until it is stopped.</summary>
    public uint PlayLoopSound(string? clipName, Transform? posNode, float volume = 1f, AudioGroupType group = AudioGroupType.Effect) =>
        PlaySound(clipName, posNode, Vector3.Zero, loop: true, volume, group);

    /// <summary>A sound whose clip is still loading begins later, as far into the clip as it is late.</summary>
    public uint PlaySound(
        string? clipName, Transform? posNode, Vector3 pos, bool loop, float volume, AudioGroupType group,
        Action<float>? onFinishTime = null)
    {
        // A live node wins over the given position. Taking the listener's Z leaves depth out of
        // the distance: with the listener at (0, 0, -10), a sound at (3, 4, 0) is 5 away, not
        // about 11.
        pos = (posNode.IfAlive()?.Position ?? pos) with { Z = Listener.Z };
        // A loop is accepted even out of range, since its volume is worked out anew each frame and
        // it may come nearer.
        if (_sounds.Count >= MaxSoundCount || (!loop && (!AudioEnable || Vector3.Distance(pos, Listener) > MaxSourceDistance)))
        {
            return 0;
        }

        if (group == AudioGroupType.RoleVoice && GetCurrentLanguageAudioFileAppend() is { Length: > 0 } suffix)
        {
            clipName = $"{clipName}_{suffix}";
        }

        EngineResHandle clip = GetAudioClipResHandle(clipName);
        // Refused before a handle or source is taken, so nothing has to be given back. A clip that
        // is still loading passes.
        if (clip is { IsLoading: false, Asset: not AudioClip })
        {
            return 0;
        }

        AudioHandle sound = ObjectPool<AudioHandle>.DefaultAlloc();
        sound.HandleId = ++_soundHandleId;
        sound.StartTime = Time.Real;
        // The handle is reused, so an old length must not remain; 0 is also what onFinishTime gets
        // for a loop or a clip still loading.
        sound.ClipLength = 0f;
        sound.ResHandle = clip;
        sound.PosNode = posNode;
        sound.Loop = loop;
        sound.Volume = volume;
        sound.Source = _freeSources.TryPop(out AudioSource? free) ? free : CreateSource();
        sound.Source.Group = group;
        sound.Source.Loop = loop;
        sound.Source.Transform.Position = pos;
        _sounds.Add(sound);
        // Sets volume and pan before the first moment is heard, as a reused source still has those
        // of its last sound.
        Attenuate(sound);
        if (!clip.IsLoading)
        {
            Begin(sound, lateBy: 0f);
        }

        onFinishTime?.Invoke(sound.ClipLength);
        return sound.HandleId;
    }

    public void StopSound(uint handleId, float fadeSeconds = 0f)
    {
        int index = IndexOf(handleId);
        if (index >= 0)
        {
            End(index, fadeSeconds);
        }
    }

    /// <summary>False from the sound's end on.</summary>
    public bool IsPlaying(uint handleId) => IndexOf(handleId) >= 0;

    public void StopAllSound()
    {
        while (_sounds.Count > 0)
        {
            End(_sounds.Count - 1);
        }
    }

    public void LateUpdate()
    {
        double now = Time.Real;
        for (int i = 0; i < _sounds.Count; i++)
        {
            if (!Advance(_sounds[i], now))
            {
                // End removes this entry and the next one moves into its place, so the index steps
                // back to avoid skipping it.
                End(i--);
            }
        }
    }

    /// <summary>False when there is no clip, or the sound is over before it began.</summary>
    private static bool Begin(AudioHandle sound, float lateBy)
    {
        // A 1.5 s clip that arrives 0.4 s late starts at 0.4 and still ends 1.5 s after the
        // request; 2 s late, it never starts. A loop starts from its beginning however late it is.
        if (sound.ResHandle!.Asset is not AudioClip clip || (!sound.Loop && lateBy >= clip.Length))
        {
            return false;
        }

        // Null marks the sound as begun, which moves Advance on to its later checks.
        sound.ResHandle = null;
        sound.ClipLength = sound.Loop ? 0f : clip.Length;
        sound.Source.Clip = clip;
        sound.Source.Play(sound.Loop ? 0f : lateBy);
        return true;
    }

    /// <summary>False when the sound is over.</summary>
    private bool Advance(AudioHandle sound, double now)
    {
        if (sound.ResHandle is { } clip)
        {
            return clip.IsLoading || Begin(sound, (float)(now - sound.StartTime));
        }

        if (!sound.Loop && sound.FinishTime <= now)
        {
            return false;
        }

        // If the node dies, the loop plays on at its last position.
        if (sound is { Loop: true, PosNode.IsAlive: true })
        {
            sound.Source.Transform.Position = sound.PosNode.Position with { Z = Listener.Z };
        }

        Attenuate(sound);
        return true;
    }

    private void Attenuate(AudioHandle sound)
    {
        Vector3 offset = sound.Source.Transform.Position - Listener;
        // With the default distances, a sound 25 away keeps (30 - 25) / (30 - 20) = 0.5 of its
        // volume.
        sound.Source.Volume = SoundVolume * sound.Volume * GetVolume(offset.Length());
        // Only the sideways part of the offset counts: 2 to the right gives 0.5, and 4 or more
        // gives 1.
        sound.Source.Pan = Math.Clamp(Vector3.Dot(offset, AudioListenerNode.Right) / FullPanDistance, -1f, 1f);
    }

    private int IndexOf(uint handleId)
    {
        for (int i = 0; i < _sounds.Count; i++)
        {
            if (_sounds[i].HandleId == handleId)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>
    /// The index must be valid, and later entries move down by one. The source is free again at
    /// once, even when the stop has a fade.
    /// </summary>
    private void End(int index, float fadeSeconds = 0f)
    {
        AudioHandle sound = _sounds[index];
        _sounds.RemoveAt(index);
        sound.Source.Stop(fadeSeconds);
        _freeSources.Push(sound.Source);
        sound.Source.Clip = null;
        // Cleared so that the pooled handle does not keep the node and the clip's handle
        // reachable.
        sound.PosNode = null;
        sound.ResHandle = null;
        ObjectPool<AudioHandle>.DefaultRecycle(sound);
    }

    /// <summary>
    /// Placed under AudioNode, because AudioEnable works by switching that object on and off.
    /// </summary>
    private AudioSource CreateSource() => new SceneObject("Sound", AudioNode).AddComponent<AudioSource>();
}
