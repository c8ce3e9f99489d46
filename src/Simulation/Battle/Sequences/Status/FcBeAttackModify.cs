namespace Vexmoor.Simulation;

public class FcBeAttackModifyMeta : AttackMatchMeta
{
    /// <summary>The unit's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>By how much the damage grows: 100% doubles it, and less than 0 lowers it.</summary>
    public FsLengthParam AtkRatio = new(FixedMath.One);
}

/// <summary>Scales the damage that a unit takes.</summary>
[ResMeta(typeof(FcBeAttackModifyMeta))]
public sealed class FcBeAttackModify : UnitClip<FcBeAttackModifyMeta>
{
    private readonly AttackModifier _onBeAttack;

    public FcBeAttackModify() => _onBeAttack = OnBeAttack;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Hook(ComUnit unit) => unit.BeAttackModifiers += _onBeAttack;

    protected override void Unhook(ComUnit unit) => unit.BeAttackModifiers -= _onBeAttack;

    private void OnBeAttack(ComUnit target, ref AttackInfo info)
    {
        if (Meta.MatchesGroupOrTypes(info) && TargetFilter.Check(Meta.Filter, Area, Subject, info.Attacker))
        {
            info.RaiseDamage(Meta.AtkRatio.GetLength(Param));
        }
    }
}
