namespace Vexmoor.Simulation;

public sealed class FcWaitConditionMeta : WaitMeta
{
    /// <summary>The slot of the entity from which the filters look.</summary>
    public FsParamIndex Source;

    /// <summary>The first slot of those that are tested.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>How many are tested.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>One passing entity is enough; otherwise all must pass.</summary>
    public bool Any = true;

    /// <summary>The filters.</summary>
    public TargetFilterRes[] Cond;
}

/// <summary>Waits until entities pass filters, testing at its start and in every frame.</summary>
[ResMeta(typeof(FcWaitConditionMeta))]
public sealed class FcWaitCondition : WaitClip<FcWaitConditionMeta>
{
    protected override void BeginWaiting() => OnUpdate(0);

    protected override void OnUpdate(int timeMs)
    {
        if (IsWaiting && IsMet())
        {
            Succeed();
        }
    }

    private bool IsMet()
    {
        Entity executer = Param.GetEntity(Meta.Source);
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            if (TargetFilter.Check(Meta.Cond, Area, executer, Param.GetEntity(Meta.Target + i)) == Meta.Any)
            {
                return Meta.Any;
            }
        }

        return !Meta.Any;
    }
}
