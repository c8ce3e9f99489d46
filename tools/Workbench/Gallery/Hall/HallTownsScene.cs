/*
 * Loads lobby scenes synchronously and points the lobby camera at them, without entering the hall
 * state. The public methods pick a scene and hand over to ShowTown or ShowStand, which set the
 * camera first and fill in the model from the load callback. Close unloads the scene and destroys
 * the camera.
 */
namespace Vexmoor.Workbench;

/// <summary>The scenes behind the lobby, as its camera sees them: the town in the weather of each board, and the book's stand.</summary>
public sealed class HallTownsScene : GalleryScene
{
    private const uint ShownPiece = 103200;

    protected internal override float SettleSeconds => 1.5f;

    public void Moor() => ShowTown("Scene_2_0_Hall", "p001");

    public void Harbour() => ShowTown("Scene_2_1_Hall", "p002");

    public void Workshop() => ShowTown("Scene_2_2_Hall", "p003");

    public void Snow() => ShowTown("Scene_2_3_Hall", "p001");

    public void Stand() => ShowStand(isUnlocked: true);

    public void LockedStand() => ShowStand(isUnlocked: false);

    public void BoardPreview()
    {
        MainCityManager.Instance.SetSceneSync(BoardScenes.DefaultName, null, LoadSceneType.None);
        CityModelCamera.SetScenePreviewCamera();
    }

    protected internal override void Close()
    {
        MainCityManager.Instance.UnloadSence();
        CityModelCamera.DestroyInstance();
    }

    private static void ShowTown(string name, string avatar)
    {
        CityModelCamera.ResetCamera();
        // The avatar is set up in the callback, and skipped if there is no BackModel. For "p001"
        // the path becomes "role/prefabs/p001:p001_q2".
        MainCityManager.Instance.SetSceneSync(
            name, _ => CityMain.BackModel?.InitUI(new UIContex($"role/prefabs/{avatar}:{avatar}_q2")), LoadSceneType.CityBackModel);
    }

    private static void ShowStand(bool isUnlocked)
    {
        CityModelCamera.SetPicCamera();
        MainCityManager.Instance.UnloadSence();
        MainCityManager.Instance.SetSceneSync("Race_102", _ => CityPicModel.InitModel(ShownPiece, isUnlocked), LoadSceneType.CityPicModel);
    }
}
