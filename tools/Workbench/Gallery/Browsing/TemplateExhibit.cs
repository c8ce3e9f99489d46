namespace Vexmoor.Workbench;

/// <summary>
/// Shows a template that has no gallery scene of its own. One of the UI gets a backdrop, and a canvas if it brings none;
/// any other stands on a board, unless it is a place itself.
/// </summary>
internal sealed class TemplateExhibit(string key) : GalleryScene
{
    private const float RepeatSeconds = 3;

    private static readonly Vector3 Eye = new(0, 3.6f, -6);

    /// <summary>Room for a part that fills whatever it is put into.</summary>
    private static readonly Vector2 PartSize = new(720, 440);

    protected internal override float SettleSeconds => 0.3f;

    protected internal override void Open()
    {
        if (Assets.Load<Template>(key) is not { } template)
        {
            return;
        }

        if (template.Prototype.Transform is not RectTransform)
        {
            ShowInScene(template);
            return;
        }

        // Some windows read the client's states as they wake.
        Boot.Launch();
        Transform stage = Assets.Load<Template>("Gallery/Stage")!.Instantiate().Transform;
        RectTransform holder = SceneObject.CreateRect("Part", stage).RectTransform;
        holder.Size = PartSize;
        template.Instantiate(template.Prototype.GetComponent<Canvas>() is null ? holder : null);
    }

    private static void ShowInScene(Template template)
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        SceneObject shown = template.Instantiate();
        if (Camera.Main is not null)
        {
            return;
        }

        if (shown.IfAlive()?.GetComponentInChildren<Scenery>() is { } own)
        {
            StageProps.ShowCamera(own);
            return;
        }

        (Scenery board, Camera camera) = StageProps.ShowPlace("moor");
        camera.Transform.Position = Eye;
        camera.Transform.LookAt(Vector3.UnitY * 0.6f);
        (camera.FieldOfView, camera.LensShift) = (30, default);

        // An effect is over in a moment, so it comes again.
        if (template.Prototype.GetComponentInChildren<EffectPlayer>() is not null)
        {
            board.InvokeRepeating(ShowAgain, RepeatSeconds, RepeatSeconds);
        }

        void ShowAgain()
        {
            shown.DestroyNow();
            shown = template.Instantiate();
        }
    }
}
