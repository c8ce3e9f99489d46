namespace Vexmoor.Client;

/// <summary>The player's boards, each of which is also a town.</summary>
[ResourceConfig("UI/Prefabs/Hall/Scene/UIHallScene", true)]
public sealed class UIHallScene : UIMenu<UIHallScene>
{
    public AppearancePage ScenePanel = null!;

    /// <param name="arg">The id of the board to begin with, or none.</param>
    public static void OpenUI(object? arg) => HallUSceneState.Enter(arg);

    public static void ShowUI(object? arg) => ShowWith(window => window.ScenePanel.Show(ITEMTYPE.SCENE, arg as uint? ?? 0));

    public void OnClose() => HallState.GoBack();
}
