namespace Vexmoor.Simulation;

/// <summary>An instant operation of an executor on a target: the smallest unit of battle behaviour.</summary>
[TypeRegister(typeof(Function), true)]
public abstract class Function
{
    /// <summary>How deep lists may start each other (through branches, buffs, hits, new entities).</summary>
    public const int MaxDepth = 48;

    /// <summary>How many functions one list may run, counting everything that it sets off.</summary>
    public const int MaxCalls = 10_000;

    /// <summary>How many bullets or drops one function may make.</summary>
    public const int MaxRepeats = 128;

    private static int s_depth;
    private static int s_callsLeft;

    /// <summary>False when an entity or component that the function needs is missing; nothing has changed then.</summary>
    public abstract bool Exec(FunctionRes res, BattleArea area, Entity executor, Entity target);

    public virtual void Warmup(FunctionRes res, uint skinId)
    {
    }

    /// <summary>Runs a list in order, whatever its functions answer. Always true.</summary>
    public static bool ExecFunction(FunctionRes[] list, BattleArea area, Entity executor, Entity target)
    {
        if (list == null || list.Length == 0)
            return true;

        if (s_depth == 0)
            s_callsLeft = MaxCalls;
        s_depth++;
        try
        {
            foreach (FunctionRes res in list)
            {
                if (res?.FnInstance != null && MayRun(res))
                    res.FnInstance.Exec(res, area, executor, target);
            }
        }
        finally
        {
            s_depth--;
        }
        return true;
    }

    protected static int LimitRepeats(int count, string field)
    {
        if (count > MaxRepeats)
            Log.Error($"{field} is {count}; only {MaxRepeats} are made. Lower it in the record.");
        return Math.Min(count, MaxRepeats);
    }

    private static bool MayRun(FunctionRes res)
    {
        if (s_callsLeft < 0)
            return false;
        if (--s_callsLeft >= 0 && s_depth <= MaxDepth)
            return true;

        s_callsLeft = -1;
        Log.Error($"Effect functions keep starting each other (last: {res.Type.Name}); the rest of this chain is dropped.");
        return false;
    }
}

/// <summary>A function with a parameter record.</summary>
public abstract class Function<TMeta> : Function where TMeta : class
{
    public sealed override bool Exec(FunctionRes res, BattleArea area, Entity executor, Entity target)
    {
        return res.Meta is TMeta meta && Exec(meta, area, executor, target);
    }

    public sealed override void Warmup(FunctionRes res, uint skinId)
    {
        if (res.Meta is TMeta meta)
            Warmup(meta, skinId);
    }

    protected abstract bool Exec(TMeta meta, BattleArea area, Entity executor, Entity target);

    protected virtual void Warmup(TMeta meta, uint skinId)
    {
    }
}
