namespace Vexmoor.Simulation;

public sealed class FcChangeModelMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The model's key; empty shows none.</summary>
    [ResourcePath] public string ModelPath = "";

    /// <summary>Of several changes the one with the highest is seen, of equals the newest.</summary>
    public int Priority;

    /// <summary>At the end, leave the shown model behind in the scene.</summary>
    public bool Detach;
}

/// <summary>Shows another model for an entity while it runs.</summary>
[ResMeta(typeof(FcChangeModelMeta))]
public sealed class FcChangeModel : EntityClip<FcChangeModelMeta>
{
    private readonly PerformerChangeNode _change = new();

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity)
    {
        _change.Res = Meta.ModelPath;
        _change.Priority = Meta.Priority;
        entity.Performer.ChangePerformerRes(_change);
        if (string.IsNullOrEmpty(Meta.ModelPath) && Area.ArtBase.Visible)
        {
            entity.Performer.InitModel();
        }
    }

    protected override void Detach(Entity entity)
    {
        if (Meta.Detach)
        {
            entity.Performer.DetachModel();
        }

        entity.Performer.RevertPerformerRes(_change);
    }
}
