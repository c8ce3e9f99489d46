namespace Vexmoor.Workbench;

/// <summary>Shows a template that has no gallery scene of its own.</summary>
internal sealed class TemplateExhibit(string key) : GalleryScene
{
    protected internal override void Open() => Assets.Load<Template>(key)?.Instantiate();
}
