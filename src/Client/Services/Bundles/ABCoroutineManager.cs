using System.Collections;

namespace Vexmoor.Client;

/// <summary>Owns the objects on which the loader's routines run, so that they outlast a change of scene.</summary>
public sealed class ABCoroutineManager : Singleton<ABCoroutineManager>
{
    private SceneObject _root = null!;

    public override void Initialize()
    {
        _root = new SceneObject("___ABCoroutineRoot");
        _root.MoveToScene(Scene.Persistent);
    }

    public override void Uninitialize() => _root.DestroyNow();

    public Routine Start(IEnumerator steps) => CreateHandler().StartHandler(steps, stopCallback: null);

    internal ABCoroutineHandler CreateHandler() => new SceneObject("coroutine", _root.Transform).AddComponent<ABCoroutineHandler>();
}
