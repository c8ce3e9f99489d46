/*
 * Creates the first screen and shows the logo from the streaming assets on it.
 */
namespace Vexmoor.Workbench;

public sealed class UIInitScene : GalleryScene
{
    public void Logo()
    {
        UIInit.CreateInstance();
        UIInit.Instance.ShowSplash(Texture2D.FromImage(Utility.ReadStreamingAssetsBytes($"{InitState.Folder}/logo.png")), showTime: 2f);
    }
}
