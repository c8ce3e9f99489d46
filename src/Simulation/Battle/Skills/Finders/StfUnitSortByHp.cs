namespace Vexmoor.Simulation;

public enum StfHpSortType
{
    /// <summary>The most health.</summary>
    MaxCurHp,

    /// <summary>The least health.</summary>
    MinCurHp,

    /// <summary>The most health lost.</summary>
    MaxLoseHp,

    /// <summary>The least health lost.</summary>
    MinLoseHp,

    /// <summary>The most health when full.</summary>
    MaxMaxHp,

    /// <summary>The least health when full.</summary>
    MinMaxHp,
}

public sealed class StfUnitSortByHpMeta : UnitFinderMeta
{
    /// <summary>Which health counts, and whether the most or the least of it wins.</summary>
    public StfHpSortType SortType = StfHpSortType.MinCurHp;
}

/// <summary>The unit with the most or least health, lost health or full health, anywhere on the board.</summary>
[ResMeta(typeof(StfUnitSortByHpMeta))]
public sealed class StfUnitSortByHp : SkillTargetFinder<StfUnitSortByHpMeta>
{
    protected override Entity? FindResult(Skill s, StfUnitSortByHpMeta meta)
    {
        Entity choice = null;
        long best = long.MinValue;
        foreach (ComUnit unit in s.BattleArea.UnitList)
        {
            long key = Key(meta.SortType, unit.HpAttr.Value, unit.HpAttr.MaxValue);
            if (key > best && meta.AcceptsPlain(s, unit.Entity))
            {
                (choice, best) = (unit.Entity, key);
            }
        }
        return choice;
    }

    protected override bool CheckResultValid(Skill s, StfUnitSortByHpMeta meta, Entity target) => meta.AcceptsPlain(s, target);

    internal static long Key(StfHpSortType type, long hp, long maxHp) => type switch
    {
        StfHpSortType.MaxCurHp => hp,
        StfHpSortType.MinCurHp => -hp,
        StfHpSortType.MaxLoseHp => maxHp - hp,
        StfHpSortType.MinLoseHp => hp - maxHp,
        StfHpSortType.MaxMaxHp => maxHp,
        StfHpSortType.MinMaxHp => -maxHp,
        _ => 0,
    };
}
