/*
 * Starts the animator's first state at its end with speed -1, and calls back once the clip's
 * length has passed, timed by a routine rather than by the animator.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Plays the first clip of a widget backwards. Its state takes its speed from the parameter "Spedd".</summary>
public sealed class AnimationReversePlay : Component
{
    private const string SpeedParameter = "Spedd";

    public Animator? Animator;

    public void ReversePlay(Action? callback)
    {
        // Without a state nothing plays and the callback is not called. After DelayReversePlay
        // this is checked only when the delay is over.
        if (Animator?.Controller?.States is not [var first, ..])
        {
            return;
        }

        AnimatorUtil.DoPlay(Animator, first.Name, normalizedTime: 1);
        AnimatorUtil.DoSetFloat(Animator, SpeedParameter, -1);
        StartRoutine(CallAfter(first.Clip.Length, callback));
    }

    public void DelayReversePlay(float time, Action? callback) => StartRoutine(CallAfter(time, () => ReversePlay(callback)));

    private static IEnumerator CallAfter(float seconds, Action? callback)
    {
        yield return Wait.Seconds(seconds);
        callback?.Invoke();
    }
}
