namespace Vexmoor.Workbench;

/// <summary>What the toolkit can do beyond the widgets: kinds of images and texts, masks, text in the scene, a popup.</summary>
public sealed class ToolkitScene : GalleryScene
{
    protected internal override bool IsSampleSheet => true;

    public void Graphics() => Assets.Load<Template>("Gallery/Graphics")!.Instantiate();

    public void Popup() => Assets.Load<Template>("Gallery/Popup")!.Instantiate();

    public void Load() => UILoad.Build();
}
