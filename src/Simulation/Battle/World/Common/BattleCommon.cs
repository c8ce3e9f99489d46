namespace Vexmoor.Simulation;

/// <summary>Small helpers shared by all the rules.</summary>
public static class BattleCommon
{
    public static Entity? GetEntity(EntitySelection selection, Entity executor, Entity target) => selection switch
    {
        EntitySelection.Executer => executor,
        EntitySelection.Target => target,
        EntitySelection.ExecuterOwner => executor.GetOwnerEntity(),
        EntitySelection.TargetOwner => target.GetOwnerEntity(),
        EntitySelection.ExecuterDirectOwner => executor.GetDirectOwnerEntity(),
        EntitySelection.TargetDirectOwner => target.GetDirectOwnerEntity(),
        _ => null,
    };

    public static bool Check(ComparisonOperator comparison, long left, long right) => comparison switch
    {
        ComparisonOperator.Less => left < right,
        ComparisonOperator.LessEqual => left <= right,
        ComparisonOperator.Equal => left == right,
        ComparisonOperator.GreaterEqual => left >= right,
        ComparisonOperator.Greater => left > right,
        _ => false,
    };

    public static CampType GetCampTypeMask(Entity source, Entity target) =>
        source == null || target == null ? CampType.None : source.CampId == target.CampId ? CampType.SelfCamp : CampType.EnemyCamp;

    public static CampCheckType ToCampCheckType(CampType mask) => (CampCheckType)mask;

    public static bool Check(CampType filter, uint sourceCamp, uint targetCamp) =>
        (filter & (sourceCamp == targetCamp ? CampType.SelfCamp : CampType.EnemyCamp)) != 0;

    public static bool Check(CampType filter, Entity source, Entity target) =>
        filter == CampType.AllCamp || (filter & GetCampTypeMask(source, target)) != 0;

    public static bool Check(UnitTypeFlag filter, Entity entity) => entity?.Unit is { } unit && Check(filter, unit.UnitFlag);

    public static bool Check(UnitTypeFlag filter, UnitTypeFlag flag) => (filter & flag) != 0;

    /// <summary>The id after the given one; 0 is skipped because it means "none".</summary>
    public static uint NextId(uint last) => last == uint.MaxValue ? 1 : last + 1;
}

/// <summary>Whom a function means.</summary>
public enum EntitySelection
{
    /// <summary>Nobody.</summary>
    None,

    /// <summary>Who runs the functions: a fighter, its bullet, its trap.</summary>
    Executer,

    /// <summary>On whom they run.</summary>
    Target,

    /// <summary>The fighter behind the executor: itself, or whose bullet, trap or summon it is.</summary>
    ExecuterOwner,

    /// <summary>The fighter behind the target.</summary>
    TargetOwner,

    /// <summary>Who made the executor, only one step up; itself if nobody did.</summary>
    ExecuterDirectOwner,

    /// <summary>Who made the target, only one step up; itself if nobody did.</summary>
    TargetDirectOwner,
}

/// <summary>How two numbers are compared.</summary>
public enum ComparisonOperator
{
    Less,
    LessEqual,
    Equal,
    GreaterEqual,
    Greater,
}

/// <summary>Sides, as seen by the executor.</summary>
[Flags]
public enum CampType
{
    None = 0,

    /// <summary>The own side.</summary>
    SelfCamp = 1,

    /// <summary>The other side.</summary>
    EnemyCamp = 2,

    AllCamp = 3,
}
