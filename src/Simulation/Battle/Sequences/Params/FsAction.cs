namespace Vexmoor.Simulation;

/// <summary>What a clip does in answer to something: functions on a run of slots, then steering of its own sequence.</summary>
public sealed class FsAction
{
    /// <summary>The slot of the functions' executer; without an entity there they don't run.</summary>
    public FsParamIndex Src;

    /// <summary>The first target's slot.</summary>
    public FsParamIndex Tar = FsParamIndex.Param1;

    /// <summary>How many targets.</summary>
    public FsIntParam TgtCnt = new(1);

    /// <summary>What is done to each target.</summary>
    public FunctionRes[] Fn = [];

    /// <summary>Orders to the own sequence, after the functions.</summary>
    public FsClipCtrlItem[] Ccs = [];

    public void DoAction(FunctionClip clip)
    {
        if (Fn is { Length: > 0 } && clip.Param.GetEntity(Src) is { } executer)
        {
            RunOnTargets(clip, Fn, executer, Tar, TgtCnt);
        }

        FsClipCtrlItem.ExecAll(Ccs, clip);
    }

    public void Warmup(uint skinId) => Warmupper.WarmupFunction(Fn, skinId);

    internal static void RunOnTargets(FunctionClip clip, FunctionRes[] functions, Entity executer, FsParamIndex first, FsIntParam cnt)
    {
        int count = clip.Count(cnt);
        for (int i = 0; i < count; i++)
        {
            if (clip.Param.GetEntity(first + i) is { } target)
            {
                Function.ExecFunction(functions, clip.Area, executer, target);
            }
        }
    }
}
