namespace Vexmoor.Client;

/// <summary>Gives its object back to the pool some time after each activation. It stays on a pooled copy, for the next user too.</summary>
public sealed class AutoDestroyObject : Component
{
    public float DestroyTime = 1;

    private Action? _doDestroy;

    public static AutoDestroyObject AutoDestroy(SceneObject target, float time)
    {
        AutoDestroyObject timer = target.GetOrAddComponent<AutoDestroyObject>();
        timer.DestroyTime = time;
        timer.WaitDestroy();
        return timer;
    }

    public static SceneObject? Spawn(string resKey, float time, Transform? parent, Vector3 position) =>
        Spawn(resKey, time, parent, position, Vector3.One, Quaternion.Identity);

    /// <summary>A pooled copy of the template for that long; none when there is no such template.</summary>
    public static SceneObject? Spawn(string resKey, float time, Transform? parent, Vector3 position, Vector3 scale, Quaternion rotation) =>
        GameObjectPoolMgr.Alloc(resKey, parent, position, scale, rotation) is { } copy ? AutoDestroy(copy, time).SceneObject : null;

    public void WaitDestroy()
    {
        CancelInvoke();
        Invoke(_doDestroy ??= DoDestroy, DestroyTime);
    }

    public void DoDestroy() => GameObjectPoolMgr.Recycle(SceneObject);

    protected override void OnEnable() => WaitDestroy();
}
