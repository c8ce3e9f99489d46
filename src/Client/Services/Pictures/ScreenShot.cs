namespace Vexmoor.Client;

/// <summary>
/// For developers: Space saves the target as a numbered file, A the screen; both into "ScreenShot" in the player's folder.
/// </summary>
public sealed class ScreenShot : Component, IUpdate
{
    public RenderTexture? Target;

    private int _index;

    public static Texture2D CreateFrom(RenderTexture renderTexture) => renderTexture.ReadPixels();

    public static void Save(string path, Texture2D texture)
    {
        Log.Info("Save Path:" + path);
        SafeFile.Write(path, texture.EncodePng());
    }

    public void Update()
    {
        if (Input.WentDown(Key.Space))
        {
            OnUserSave();
        }

        if (!Input.WentDown(Key.A))
        {
            return;
        }

        Screen.CaptureToFile(PathOf(0));
        Log.Info("takeshot");
    }

    public void OnUserSave()
    {
        Save(PathOf(_index), CreateFrom(Target ?? throw new InvalidOperationException($"{this} has no target to save.")));
        _index++;
    }

    private static string PathOf(int index) => $"{Utility.PersistentDataPath}/ScreenShot/EFX{index}.png";
}
