namespace Vexmoor.Simulation;

public sealed class FcPlayAnimLoopMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The animation, such as skill01.</summary>
    public string AnimName;

    /// <summary>It replaces no animation of a higher priority.</summary>
    public int Priority;
}

/// <summary>Plays an animation for as long as it runs.</summary>
[ResMeta(typeof(FcPlayAnimLoopMeta))]
public sealed class FcPlayAnimLoop : EntityClip<FcPlayAnimLoopMeta>
{
    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity) =>
        entity.Performer.PlayAnim(Meta.AnimName, Meta.Priority, DurationMs / 1000f, DurationMs / 1000f);

    protected override void Detach(Entity entity) => entity.Performer.StopAnim(Meta.AnimName);
}
