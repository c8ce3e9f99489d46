namespace Vexmoor.Simulation;

public sealed class BaFindTargetMeta
{
    /// <summary>Whose health makes them the target.</summary>
    public StfHpSortType SortType = StfHpSortType.MinCurHp;

    /// <summary>Whether units that nobody can select are left out.</summary>
    public bool CheckSelection = true;

    /// <summary>The target must pass all of these.</summary>
    public TargetFilterRes[] Filter = [];
}

/// <summary>Makes a piece choose its target by health among the enemies in range.</summary>
[ResMeta(typeof(BaFindTargetMeta))]
public sealed class BaFindTarget : ChessmanAimAction<BaFindTargetMeta>
{
    private readonly FindTargetModifier _onFindTarget;

    public BaFindTarget() => _onFindTarget = OnFindTarget;

    protected override void Hook(ComUnit unit) => unit.FindTargetModifiers += _onFindTarget;

    protected override void Unhook(ComUnit unit) => unit.FindTargetModifiers -= _onFindTarget;

    private void OnFindTarget(ComUnit own, ref ComUnit target)
    {
        if (!IsActive || own is not ComChessmanUnit)
        {
            return;
        }

        long best = long.MinValue;
        for (int i = 0; i < Area.UnitList.Count; i++)
        {
            ComUnit unit = Area.UnitList[i];
            long value = StfUnitSortByHp.Key(Meta.SortType, unit.HpAttr.Value, unit.HpAttr.MaxValue);
            if (value > best && IsCandidate(unit) && Passes(Meta.Filter, Owner, unit.Entity))
            {
                best = value;
                target = unit;
            }
        }
    }

    private bool IsCandidate(ComUnit unit)
    {
        Entity entity = unit.Entity;
        return unit.IsAlive && entity.CampId != Owner.CampId && IsInRange(entity) && entity.Abnormity.CheckVisableForEnemy()
            && !(Meta.CheckSelection && entity.Abnormity.Check(EntityAbnormityType.ForbidSelection));
    }
}
