namespace Vexmoor.Simulation;

public sealed class FcMultiEntityTriggerMeta : FunctionClipTickMeta
{
    /// <summary>The first entity's slot, where the group finds each of them in turn.</summary>
    public FsParamIndex Ent = FsParamIndex.Param1;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The group that is triggered.</summary>
    public int Group = 1;
}

/// <summary>Triggers a group once for each entity of a run, with that entity in the run's first slot.</summary>
[ResMeta(typeof(FcMultiEntityTriggerMeta))]
public sealed class FcMultiEntityTrigger : FunctionClipTick<FcMultiEntityTriggerMeta>
{
    public override void OnTick()
    {
        int count = Count(Meta.Cnt);
        Entity first = Param.GetEntity(Meta.Ent);
        for (int i = 0; i < count; i++)
        {
            Param.SetEntity(Meta.Ent, Param.GetEntity(Meta.Ent + i));
            Sequnece.TriggerClip(Meta.Group);
        }

        Param.SetEntity(Meta.Ent, first);
    }
}
