namespace Vexmoor.Simulation;

/// <summary>The two lists of a function that asks a question.</summary>
public abstract class BranchMeta
{
    /// <summary>Run when the answer is yes.</summary>
    public FunctionRes[] TFuncs = [];

    /// <summary>Run when it is no.</summary>
    public FunctionRes[] FFuncs = [];

    public bool Run(bool answer, BattleArea area, Entity executor, Entity target)
    {
        return Function.ExecFunction(answer ? TFuncs : FFuncs, area, executor, target);
    }

    public void Warmup(uint skinId)
    {
        Warmupper.WarmupFunction(TFuncs, skinId);
        Warmupper.WarmupFunction(FFuncs, skinId);
    }
}
