namespace Vexmoor.Simulation;

public sealed class TfComCheckMeta
{
    /// <summary>The component's class.</summary>
    public string ComType = nameof(ComPhysics2D);

    /// <summary>It must be enabled too.</summary>
    public bool CheckState = true;
}

/// <summary>The target has a component, and has it enabled when that is asked for.</summary>
[ResMeta(typeof(TfComCheckMeta))]
public sealed class TfComCheck : TargetFilter<TfComCheckMeta>
{
    protected override bool Check(TfComCheckMeta meta, BattleArea area, Entity src, Entity target)
    {
        return target?.GetComponent(meta.ComType) is { } component && (!meta.CheckState || component.Enabled);
    }
}
