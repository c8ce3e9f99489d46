/*
 * Hooks a modifier into a unit's attacks while it runs, and raises the damage of each LoopCnt-th
 * hit that matches.
 */
namespace Vexmoor.Simulation;

public sealed class FcAttackModifyMeta : FcBeAttackModifyMeta
{
    /// <summary>Only every so many matching hits one is changed.</summary>
    public int LoopCnt = 1;
}

/// <summary>Scales the damage that a unit deals.</summary>
[ResMeta(typeof(FcAttackModifyMeta))]
public sealed class FcAttackModify : UnitClip<FcAttackModifyMeta>
{
    private readonly AttackModifier _onAttack;
    private int _hits;

    public FcAttackModify() => _onAttack = OnAttack;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Hook(ComUnit unit)
    {
        // Each hooking starts a new count.
        _hits = 0;
        unit.AttackModifiers += _onAttack;
    }

    protected override void Unhook(ComUnit unit) => unit.AttackModifiers -= _onAttack;

    private void OnAttack(ComUnit target, ref AttackInfo info)
    {
        // The count comes last in the condition, so hits that fail the match or filter don't
        // advance it; with LoopCnt 3, two matching hits pass unchanged and the third is raised.
        if (Meta.MatchesGroupOrTypes(info) && TargetFilter.Check(Meta.Filter, Area, info.Attacker ?? Subject, target.Entity)
            && ++_hits == Meta.LoopCnt)
        {
            _hits = 0;
            info.RaiseDamage(Meta.AtkRatio.GetLength(Param));
        }
    }
}
