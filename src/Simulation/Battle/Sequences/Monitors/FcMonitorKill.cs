namespace Vexmoor.Simulation;

public sealed class FcMonitorKillMeta
{
    /// <summary>The slot of the unit that is watched.</summary>
    public FsParamIndex Ent;

    /// <summary>The slot that gets the killed entity.</summary>
    public FsParamIndex StoreIdx = FsParamIndex.Invalid;

    /// <summary>What is done at each kill.</summary>
    public FsAction Action = new();
}

/// <summary>Runs an action whenever a unit, or something that it owns, kills.</summary>
[ResMeta(typeof(FcMonitorKillMeta))]
public sealed class FcMonitorKill : UnitClip<FcMonitorKillMeta>
{
    private readonly Action<ComUnit, ComUnit> _onKill;

    public FcMonitorKill() => _onKill = OnKill;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Hook(ComUnit unit) => unit.KillCallback += _onKill;

    protected override void Unhook(ComUnit unit) => unit.KillCallback -= _onKill;

    private void OnKill(ComUnit killer, ComUnit dead)
    {
        if (IsRunning)
        {
            Param.SetEntity(Meta.StoreIdx, dead.Entity);
            Meta.Action.DoAction(this);
        }
    }
}
