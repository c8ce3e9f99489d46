namespace Vexmoor.Simulation;

/// <summary>The two lists of a function that asks a question.</summary>
public abstract class BranchMeta
{
    public FunctionRes[] TFuncs = [];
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
