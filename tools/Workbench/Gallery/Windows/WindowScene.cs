namespace Vexmoor.Workbench;

/// <summary>The gallery scene of a window: it stands before a backdrop, and is closed with the scene.</summary>
public abstract class WindowScene : GalleryScene
{
    protected internal override void Open() => Assets.Load<Template>("Gallery/Stage")!.Instantiate();

    protected internal override void Close() => UIMenuManager.CloseAll();
}
