namespace Vexmoor.Workbench;

/// <summary>Tweens that a template sets up, and the button that opens rules.</summary>
public sealed class SmallPartsScene : GalleryScene
{
    public void Moving()
    {
    }

    public void RulesOpened() => Driver.Tap("Rules");

    protected internal override void Open() => Assets.Load<Template>("Gallery/SmallParts")!.Instantiate();
}
