namespace Vexmoor.Workbench;

/// <summary>Plays one clip of a figure again and again, with a breath between.</summary>
public sealed class ClipRepeater : Component, IUpdate
{
    private const float Breath = 0.35f;

    private Animator _animator = null!;
    private ModelMotion? _motion;
    private float _secondsLeft;

    /// <summary>Begins at the share <paramref name="start"/> of the clip. A model without that clip stays as it is.</summary>
    public static void Play(ModelRenderer model, string clip, float start = 0)
    {
        if (model.Model?.Motions?.Find(clip) is not { } motion)
        {
            return;
        }

        ClipRepeater repeater = model.SceneObject.GetOrAddComponent<ClipRepeater>();
        (repeater._animator, repeater._motion) = (model.GetComponent<Animator>()!, motion);
        repeater.Begin(start);
    }

    public void Update()
    {
        if (_motion is { End: not MotionEnd.Loop } && (_secondsLeft -= Time.Delta) <= 0)
        {
            Begin(0);
        }
    }

    private void Begin(float start)
    {
        _animator.SetBool(_motion!.Name, true);
        _animator.CrossFade(_motion.Name, MotionSet.BlendSeconds, start * _motion.Length);
        _secondsLeft = (1 - start) * _motion.Length + Breath;
    }
}
