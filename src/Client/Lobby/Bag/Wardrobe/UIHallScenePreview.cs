namespace Vexmoor.Client;

/// <summary>A town, or a board's surroundings, with nothing over it but the way back.</summary>
[ResourceConfig("UI/Prefabs/Hall/Activities/UIHallScenePreview", true)]
public sealed class UIHallScenePreview : UIMenu<UIHallScenePreview>
{
    /// <param name="arg">The scene's name. Nothing opens when it cannot be loaded now.</param>
    public static void OpenUI(object? arg)
    {
        if (arg is not string name || !HallState.IsInstanceActive)
        {
            return;
        }

        MainCityManager.Instance.SetSceneSync(name, stands =>
        {
            if (stands)
            {
                HallScenePreviewState.Enter(name);
            }
        }, LoadSceneType.None);
    }

    public void OnClose() => HallState.GoBack();
}
