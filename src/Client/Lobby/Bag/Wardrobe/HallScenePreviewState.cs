/*
 * Switches the model camera on for the preview and undoes that on leaving, when the player's own
 * scene is requested again.
 */
namespace Vexmoor.Client;

/// <summary>Shows the scene that <see cref="UIHallScenePreview.OpenUI"/> has loaded, and brings the player's town back after it.</summary>
public sealed class HallScenePreviewState : THallState<HallScenePreviewState>
{
    public override bool CanGoBack => false;

    public override void OnEnterState(object? arg)
    {
        CityModelCamera.IsVisable = true;
        // Only a scene name without the hall suffix gets the high bloom and preview camera;
        // leaving resets both in any case.
        if (arg is string name && !name.EndsWith(MainCityManager.HallSuffix, StringComparison.Ordinal))
        {
            CityModelCamera.IsrHighBloom = true;
            CityModelCamera.SetScenePreviewCamera();
        }

        // The back model may be absent at this point.
        CityMain.BackModel?.SceneObject.SetActive(false);
        UIHallScenePreview.ShowPopup();
    }

    public override void OnLeaveState()
    {
        CityModelCamera.IsVisable = false;
        UIHallScenePreview.DestroyInstance();
        CityModelCamera.IsrHighBloom = false;
        CityModelCamera.ResetCamera();
        MainCityManager.Instance.SetSceneSync(SelfPlayerInfo.Instance.PlayerInfo.SceneName, null, LoadSceneType.CityBackModel);
    }
}
