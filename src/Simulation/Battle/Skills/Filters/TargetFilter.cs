namespace Vexmoor.Simulation;

/// <summary>Answers whether a target qualifies, seen from a source. Filters change nothing and draw nothing.</summary>
[TypeRegister(typeof(TargetFilter), true)]
public abstract class TargetFilter
{
    public abstract bool Check(TargetFilterRes res, BattleArea area, Entity src, Entity target);

    /// <summary>Every filter accepts; so does an empty or absent list. An entry without a class rejects.</summary>
    public static bool Check(TargetFilterRes[] list, BattleArea area, Entity src, Entity target)
    {
        foreach (TargetFilterRes res in list ?? [])
        {
            if (!Accepts(res, area, src, target))
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>At least one filter accepts; an empty or absent list rejects.</summary>
    public static bool CheckAny(TargetFilterRes[] list, BattleArea area, Entity src, Entity target)
    {
        foreach (TargetFilterRes res in list ?? [])
        {
            if (Accepts(res, area, src, target))
            {
                return true;
            }
        }
        return false;
    }

    private static bool Accepts(TargetFilterRes res, BattleArea area, Entity src, Entity target)
    {
        return res?.FilterInstance != null && res.FilterInstance.Check(res, area, src, target);
    }
}

/// <summary>A filter with a parameter record. A record of another class rejects, also when the entry is inverted.</summary>
public abstract class TargetFilter<TMeta> : TargetFilter where TMeta : class
{
    public sealed override bool Check(TargetFilterRes res, BattleArea area, Entity src, Entity target)
    {
        return res.Meta is TMeta meta && Check(meta, area, src, target) == res.True;
    }

    protected abstract bool Check(TMeta meta, BattleArea area, Entity src, Entity target);
}
