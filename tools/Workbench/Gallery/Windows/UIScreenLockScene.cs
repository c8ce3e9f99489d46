namespace Vexmoor.Workbench;

/// <summary>The lock over a screen, which takes clicks again after three seconds.</summary>
public sealed class UIScreenLockScene : GalleryScene
{
    private const float Seconds = 3;

    public void Loading() => UIScreenLock.Add(this, Seconds);

    public void Unseen() => UIScreenLock.Add(this, Seconds, bShow: false);

    protected internal override void Open() => Assets.Load<Template>("Gallery/Widgets")!.Instantiate();
}
