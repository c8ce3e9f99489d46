namespace Vexmoor.Client;

public sealed class BecLineRendererMeta
{
    /// <summary>Where on the source the lines end.</summary>
    public EffectAttachPos AttachPos = EffectAttachPos.Body;
}

/// <summary>Stretches the lines of the effect's object from the owner to the buff's source.</summary>
[ResMeta(typeof(BecLineRendererMeta))]
public sealed class BecLineRenderer : BuffEffectCtrl<BecLineRenderer, BecLineRendererMeta>, IPresentationUpdator
{
    private readonly List<LineRenderer> _lines = [];

    public void UpdatePresentation(float deltaSeconds)
    {
        if (Buff.MainSource is not { } source)
        {
            return;
        }

        foreach (LineRenderer line in _lines)
        {
            line.SetPositions(View.GetAttachGlobalPos(Effect.Res.AttachPos), source.PerformerCtrl.GetAttachGlobalPos(Meta.AttachPos));
        }
    }

    protected override void OnInitialize()
    {
        Effect.EffectObj?.GetComponentsInChildren(_lines);
        View.Art.AddPresentationUpdator(this);
    }

    protected override void OnUninitialize()
    {
        View.Art.RemovePresentationUpdator(this);
        _lines.Clear();
    }
}
