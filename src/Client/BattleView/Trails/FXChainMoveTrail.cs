using System.Collections;

namespace Vexmoor.Client;

/// <summary>A trail in three stages from a piece to a widget: an effect on the piece, one that flies, and one on the widget.</summary>
public sealed class FXChainMoveTrail : FXMoveTrail
{
    public string BornEffectPath = "";
    public string MoveEffectPath = "";
    public string EndEffectPath = "";

    /// <summary>Carries the flying and the last effect.</summary>
    public Transform? MoveEffectContent;

    public float BornWaitTime = 0.3f;
    public float MoveTime = 0.5f;
    public float EndWaitTime = 0.5f;

    private SceneObject? _stageEffect;
    private Routine? _chain;

    /// <summary><paramref name="start"/> stands in the scene, <paramref name="end"/> on a screen canvas; the end may move.</summary>
    public void Play(Transform start, Transform end) => StartRoutine(ref _chain, RunChain(start, end));

    protected override void OnDisable()
    {
        base.OnDisable();
        GameObjectPoolMgr.Recycle(ref _stageEffect);
    }

    private static Vector3 OnScreen(Vector3 inScene, Vector3 widget)
    {
        if (Camera.Main is not { } scene)
        {
            return widget;
        }

        Camera screen = UIScreen.Camera;
        return screen.ScreenToWorldPoint(scene.WorldToScreenPoint(inScene) with { Z = screen.WorldToScreenPoint(widget).Z });
    }

    private IEnumerator RunChain(Transform start, Transform end)
    {
        ShowStage(BornEffectPath, start);
        yield return Wait.Seconds(BornWaitTime);

        Vector3 origin = OnScreen(start.Position, end.Position);
        ShowStage(MoveEffectPath, MoveEffectContent);
        Fresh(origin, end.Position);
        for (float seconds = 0; seconds <= MoveTime; seconds += Time.Delta)
        {
            FreshPos(origin, end.Position);
            yield return null;
        }

        ShowStage(EndEffectPath, MoveEffectContent);
        yield return Wait.Seconds(EndWaitTime);
        GameObjectPoolMgr.Recycle(ref _stageEffect);
    }

    private void ShowStage(string path, Transform? parent)
    {
        GameObjectPoolMgr.Recycle(ref _stageEffect);
        _stageEffect = path == "" ? null : GameObjectPoolMgr.Alloc(path, parent);
        _stageEffect?.SetLayerRecursively(parent?.SceneObject.Layer ?? Layers.Default);
    }
}
