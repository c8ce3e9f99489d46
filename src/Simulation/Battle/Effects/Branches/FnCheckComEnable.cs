namespace Vexmoor.Simulation;

public sealed class FnCheckComEnableMeta : BranchMeta
{
    /// <summary>Whose component is looked at.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The component's class, such as ComAuras.</summary>
    public string ComType;

    [NoEffect] public bool State;
}

/// <summary>Branches on whether a component is enabled; without that component nothing runs.</summary>
[ResMeta(typeof(FnCheckComEnableMeta))]
public sealed class FnCheckComEnable : Function<FnCheckComEnableMeta>
{
    protected override bool Exec(FnCheckComEnableMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComBase component = BattleCommon.GetEntity(meta.TargetType, executor, target)?.GetComponent(meta.ComType);
        return component != null && meta.Run(component.Enabled, area, executor, target);
    }
}
