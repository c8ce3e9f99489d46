namespace Vexmoor.Client;

/// <summary>Hands the events of the animator beside it to a callback.</summary>
public sealed class RoleAnimActionListener : Component
{
    public Action<string>? AnimationEventCallback;

    public void OnAnimationAction(string key) => AnimationEventCallback?.Invoke(key);

    protected override void OnCreate() => GetComponent<Animator>()?.OnEvent.Add(OnAnimationAction);
}
