namespace Vexmoor.Simulation;

public sealed class FnAreaRandomMeta : BranchMeta
{
    /// <summary>How far the units can be from the executor, in cells.</summary>
    [FixedNumber] public long Distance;

    /// <summary>Which units count: those that pass all of these.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>Whether units that nobody can select are left out.</summary>
    public bool CheckSelection = true;

    /// <summary>How many units are rolled for. 0: all of them.</summary>
    public int MaxTgtCnt;

    /// <summary>Without <see cref="MaxTgtCnt"/>: units that failed their roll succeed after all, until this many have.</summary>
    public int MinSuccessCount;

    /// <summary>The chance that a unit's roll succeeds.</summary>
    [FixedNumber] public long Prob = FixedMath.One / 2;
}

/// <summary>Rolls for the units around the executor, in random order.</summary>
[ResMeta(typeof(FnAreaRandomMeta))]
public sealed class FnAreaRandom : Function<FnAreaRandomMeta>
{
    protected override bool Exec(FnAreaRandomMeta meta, BattleArea area, Entity executor, Entity target)
    {
        if (executor == null)
        {
            return false;
        }

        List<Entity> units = ObjectPool<List<Entity>>.DefaultAlloc();
        units.Clear();
        for (int i = 0; i < area.UnitList.Count; i++)
        {
            Entity candidate = area.UnitList[i].Entity;
            if (NearbyUnits.Qualifies(executor, candidate, meta.Distance, meta.CheckSelection, meta.Filter))
            {
                units.Add(candidate);
            }
        }
        NearbyUnits.Shuffle(units, units.Count, area.Random);

        // Units that fail move to the front of the list, overwriting entries that were already rolled.
        int rolls = meta.MaxTgtCnt > 0 ? Math.Min(meta.MaxTgtCnt, units.Count) : units.Count;
        int failures = 0;
        for (int i = 0; i < rolls; i++)
        {
            Entity unit = units[i];
            bool success = area.Random.Roll(meta.Prob);
            if (!success)
            {
                units[failures++] = unit;
            }

            meta.Run(success, area, executor, unit);
        }

        int topUp = meta.MaxTgtCnt > 0 ? 0 : Math.Min(meta.MinSuccessCount - (rolls - failures), failures);
        for (int i = 0; i < topUp; i++)
        {
            meta.Run(true, area, executor, units[i]);
        }

        ObjectPool<List<Entity>>.DefaultRecycle(units);
        return true;
    }

    protected override void Warmup(FnAreaRandomMeta meta, uint skinId) => meta.Warmup(skinId);
}
