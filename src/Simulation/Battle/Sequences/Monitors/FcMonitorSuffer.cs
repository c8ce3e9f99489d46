namespace Vexmoor.Simulation;

public class FcMonitorSufferMeta
{
    /// <summary>The slot of the unit that is watched.</summary>
    public FsParamIndex Ent;

    /// <summary>The kinds of attack that count.</summary>
    public AttackType AtkType = AttackType.All;

    /// <summary>The kinds of damage that count.</summary>
    public DamageType DmgType = DamageType.All;

    /// <summary>The number slot that gets the damage of the last hit that counted.</summary>
    public FsParamIndex DmgStoreIdx;

    /// <summary>What the other one in the hit must pass, seen from the watched entity.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>What is done at each such hit.</summary>
    public FsAction Act = new();
}

/// <summary>Runs an action whenever a unit takes a matching hit.</summary>
[ResMeta(typeof(FcMonitorSufferMeta))]
public sealed class FcMonitorSuffer : UnitClip<FcMonitorSufferMeta>
{
    private readonly SufferCallbackFunction _onSuffer;

    public FcMonitorSuffer() => _onSuffer = OnSuffer;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Hook(ComUnit unit) => unit.SufferCallback += _onSuffer;

    protected override void Unhook(ComUnit unit) => unit.SufferCallback -= _onSuffer;

    private void OnSuffer(Entity victim, Entity attacker, ref AttackInfo info)
    {
        if (victim == Subject && info.IsOfType(Meta.AtkType, Meta.DmgType) && TargetFilter.Check(Meta.Filter, Area, victim, attacker))
        {
            Param.SetLong(Meta.DmgStoreIdx, info.Damage);
            Meta.Act.DoAction(this);
        }
    }
}
