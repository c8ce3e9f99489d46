namespace Vexmoor.Engine;

/// <summary>A named event that an animator raises when a clip passes its time.</summary>
public readonly record struct AnimationEvent(float Time, string Name);

/// <summary>A motion that poses the objects below an animator.</summary>
public abstract class AnimationClip(string name, float length, bool loop, AnimationEvent[] events)
{
    public string Name => name;

    public float Length => length;

    public bool Loop => loop;

    public AnimationEvent[] Events => events;

    /// <summary>
    /// Called once a frame for each playing state, the fading one first; the weights of a frame add up to 1.
    /// <paramref name="time"/> lies between 0 and the length.
    /// </summary>
    public abstract void Sample(Animator animator, float time, float weight);
}
