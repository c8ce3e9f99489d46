/*
 * Destroys the scene screen on hiding, so nothing of it is kept.
 */
namespace Vexmoor.Client;

public sealed class HallUSceneState : CoveringHallState<HallUSceneState>
{
    protected override void Show(object? arg) => UIHallScene.ShowUI(arg);

    protected override void Hide() => UIHallScene.DestroyInstance();
}
