namespace Vexmoor.Client;

/// <summary>Shows a board's surroundings outside a match, from where a player would see them.</summary>
public static class HallSceneObjShow
{
    private const float CameraDistance = 20;

    public static bool IsLoadingScene => BoardScenes.IsLoading;

    /// <summary>Null asks for no scene.</summary>
    public static void SetScene(string? name) => BoardScenes.Show(name);

    public static void UnloadScene() => BoardScenes.Unload();

    public static void CreateCamera()
    {
        DestroyCamera();
        HallSceneCamera.Instance.LookAt(Vector3.Zero, Vector3.Normalize(new Vector3(0, -0.5f, 0.35f)), CameraDistance);
    }

    public static void DestroyCamera() => HallSceneCamera.DestroyInstance();
}
