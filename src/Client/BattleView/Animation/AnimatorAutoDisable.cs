namespace Vexmoor.Client;

/// <summary>Switches the animator beside it off a moment after an animation that does not loop has ended.</summary>
public sealed class AnimatorAutoDisable : Component, ILateUpdate
{
    private const float FinishedAt = 1.2f, GraceSeconds = 0.2f;

    /// <summary>Deactivated together with the animator. Whoever shows them again activates them.</summary>
    public List<SceneObject> AutoDisableObjs = [];

    private Animator? _animator;
    private float _finishedSeconds;

    public void LateUpdate()
    {
        if (_animator is { IsAlive: true, Enabled: true })
        {
            bool isFinished = _animator is { CurrentState: not { Clip.Loop: true }, NormalizedTime: > FinishedAt, IsInTransition: false };
            _finishedSeconds = isFinished ? _finishedSeconds + Time.Delta : 0;
            if (_finishedSeconds <= GraceSeconds)
            {
                return;
            }

            _finishedSeconds = 0;
            _animator.Enabled = false;
        }

        Enabled = false;
        foreach (SceneObject companion in AutoDisableObjs)
        {
            companion.IfAlive()?.SetActive(false);
        }
    }

    protected override void OnCreate() => _animator = GetComponent<Animator>();
}
