namespace Vexmoor.Client;

public sealed class BecChangeModelMeta
{
    /// <summary>The other model's key.</summary>
    [ResourcePath] public string ModelPath = "";

    /// <summary>Of several changes the one with the highest priority is seen.</summary>
    public int Priority;

    /// <summary>Shown when the other model appears.</summary>
    public PlayEffectConfig Effect = new();
}

/// <summary>Shows the owner as another model.</summary>
[ResMeta(typeof(BecChangeModelMeta))]
public sealed class BecChangeModel : BuffEffectCtrl<BecChangeModel, BecChangeModelMeta>
{
    private readonly PerformerChangeNode _change = new();

    protected override void Warmup(BecChangeModelMeta meta, uint skinId)
    {
        Warmupper.WarmupArtRes(meta.ModelPath, skinId);
        meta.Effect?.Warmup(skinId);
    }

    protected override void OnInitialize()
    {
        _change.Res = SkinUtility.GetSkinnedResPath(Meta.ModelPath, Buff.SkinId);
        _change.Priority = Meta.Priority;

        // The controllers before this one are not in the view's list yet, so the view would not tell them.
        Effect.UninitModel();
        View.ChangePerformerRes(_change);
        if (View.IsActive)
        {
            View.InitModel();
        }

        Effect.InitModel();
    }

    protected override void OnInitModel()
    {
        if (View.CurPerformerRes == _change.Res)
        {
            View.Art.ShowEffect(Meta.Effect, View);
        }
    }

    protected override void OnUninitialize() => View.RevertPerformerRes(_change);
}
