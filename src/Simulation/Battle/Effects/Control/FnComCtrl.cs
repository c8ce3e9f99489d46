namespace Vexmoor.Simulation;

public sealed class FnComCtrlMeta
{
    /// <summary>Whose component is switched.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The component's class, such as ComAuras.</summary>
    public string ComType;

    /// <summary>True takes back one switching-off, false adds one. The component is on while none is left.</summary>
    public bool State;

    /// <summary>Do nothing when the component is already switched that way, instead of counting once more.</summary>
    public bool NoOverlap;
}

/// <summary>Switches a component on or off.</summary>
[ResMeta(typeof(FnComCtrlMeta))]
public sealed class FnComCtrl : Function<FnComCtrlMeta>
{
    protected override bool Exec(FnComCtrlMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComBase component = BattleCommon.GetEntity(meta.TargetType, executor, target)?.GetComponent(meta.ComType);
        if (component == null)
        {
            return false;
        }

        if (!meta.NoOverlap || component.SelfEnabled != meta.State)
        {
            component.ModifySelfEnable(meta.State);
        }

        return true;
    }
}
