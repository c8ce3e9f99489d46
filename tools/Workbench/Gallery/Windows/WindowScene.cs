namespace Vexmoor.Workbench;

/// <summary>The gallery scene of a window that does not fill the screen: it stands before a backdrop.</summary>
public abstract class WindowScene : GalleryScene
{
    protected internal override void Open() => Assets.Load<Template>("Gallery/Stage")!.Instantiate();
}
