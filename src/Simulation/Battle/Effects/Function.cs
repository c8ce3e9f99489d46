namespace Vexmoor.Simulation;

/// <summary>An instant operation of an executor on a target: the smallest unit of battle behaviour.</summary>
[TypeRegister(typeof(Function), true)]
public abstract class Function
{
    /// <summary>How deep lists may start each other (through branches, buffs, hits, new entities).</summary>
    public const int MaxDepth = 48;

    /// <summary>How many functions a board runs in one frame. A limit for each list would multiply with contacts and targets.</summary>
    public const int MaxCallsPerFrame = 10_000;

    /// <summary>How many bullets or drops one function may make.</summary>
    public const int MaxRepeats = 128;

    [ThreadStatic]
    private static int s_depth;

    /// <summary>False when an entity or component that the function needs is missing; nothing has changed then.</summary>
    public abstract bool Exec(FunctionRes res, BattleArea area, Entity executor, Entity target);

    public virtual void Warmup(FunctionRes res, uint skinId)
    {
    }

    /// <summary>Runs a list in order, whatever its functions answer. Always true.</summary>
    public static bool ExecFunction(FunctionRes[] list, BattleArea area, Entity executor, Entity target)
    {
        if (list == null || list.Length == 0)
        {
            return true;
        }

        // Between fights there are no frames to count by.
        if (s_depth == 0 && !area.IsRunning)
        {
            area.FunctionCalls = 0;
        }

        s_depth++;
        try
        {
            foreach (FunctionRes res in list)
            {
                if (res?.FnInstance != null && MayRun(res, area))
                {
                    res.FnInstance.Exec(res, area, executor, target);
                }
            }
        }
        finally
        {
            s_depth--;
        }
        return true;
    }

    /// <summary>Each repeat counts as a function of the frame.</summary>
    protected static int LimitRepeats(BattleArea area, int count, string field)
    {
        if (count > MaxRepeats)
        {
            area.ReportLimit($"a {field} is {count}, and {MaxRepeats} is the most");
        }

        int repeats = Math.Clamp(count, 0, MaxRepeats);
        area.FunctionCalls = Math.Min(area.FunctionCalls + repeats, MaxCallsPerFrame);
        return repeats;
    }

    private static bool MayRun(FunctionRes res, BattleArea area)
    {
        if (area.FunctionCalls > MaxCallsPerFrame)
        {
            return false;
        }

        if (++area.FunctionCalls <= MaxCallsPerFrame && s_depth <= MaxDepth)
        {
            return true;
        }

        area.ReportLimit($"effect functions keep starting each other (last: {res.Type.Name})");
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
        {
            Warmup(meta, skinId);
        }
    }

    protected abstract bool Exec(TMeta meta, BattleArea area, Entity executor, Entity target);

    protected virtual void Warmup(TMeta meta, uint skinId)
    {
    }
}
