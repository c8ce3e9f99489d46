namespace Vexmoor.Client;

/// <summary>Lets a pooled object stand for a while, shrinks it and gives it back. Disabled earlier, it goes back at once.</summary>
public sealed class ScaleDestory : Component
{
    private const float StaySeconds = 2, ShrinkSeconds = 0.5f;

    private Tween? _shrinking;

    public bool bSuccessDestory { get; private set; }

    protected override void OnEnable()
    {
        bSuccessDestory = false;
        Invoke(Shrink, StaySeconds);
    }

    protected override void OnDisable()
    {
        CancelInvoke();
        _shrinking?.Kill();
        if (!bSuccessDestory && !SceneObject.IsDestroying)
        {
            GameObjectPoolMgr.Recycle(SceneObject);
        }
    }

    private void Shrink() => _shrinking = Transform.TweenScale(Vector3.Zero, ShrinkSeconds).OnComplete(GiveBack);

    private void GiveBack()
    {
        bSuccessDestory = true;
        GameObjectPoolMgr.Recycle(SceneObject);
    }
}
