namespace Vexmoor.Workbench;

/// <summary>Shows a template that has no gallery scene of its own. One of the UI gets a backdrop, and a canvas if it brings none.</summary>
internal sealed class TemplateExhibit(string key) : GalleryScene
{
    /// <summary>Room for a part that fills whatever it is put into.</summary>
    private static readonly Vector2 PartSize = new(720, 440);

    protected internal override void Open()
    {
        if (Assets.Load<Template>(key) is not { } template)
            return;

        if (template.Prototype.Transform is not RectTransform)
        {
            template.Instantiate();
            return;
        }

        Transform stage = Assets.Load<Template>("Gallery/Stage")!.Instantiate().Transform;
        RectTransform holder = SceneObject.CreateRect("Part", stage).RectTransform;
        holder.Size = PartSize;
        template.Instantiate(template.Prototype.GetComponent<Canvas>() is null ? holder : null);
    }
}
