namespace Vexmoor.Simulation;

public sealed class FcDestroyEntityMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>Whether it is simply gone. Off: a unit dies the ordinary way, killed by the sequence's starter.</summary>
    public bool Immediate = true;
}

/// <summary>Removes an entity, or kills its unit.</summary>
[ResMeta(typeof(FcDestroyEntityMeta))]
public sealed class FcDestroyEntity : FunctionClipTick<FcDestroyEntityMeta>
{
    public override void OnTick()
    {
        Entity entity = Param.GetEntity(Meta.Ent);
        if (!Meta.Immediate && entity?.Unit is { } unit)
        {
            unit.GoDie(DeathReason.Logic, Param.GetEntity(0));
        }
        else
        {
            entity?.DestroySelf();
        }
    }
}
