namespace Vexmoor.Simulation;

public sealed class FcWaitGrouppStateMeta : WaitMeta
{
    /// <summary>The groups. One that the sequence doesn't list counts as off.</summary>
    public int[] GroupIds = [];

    /// <summary>Whether to wait until they are on, or until they are off.</summary>
    public bool State;

    /// <summary>One group in that state is enough; otherwise all must be.</summary>
    public bool Any = true;
}

/// <summary>Waits until groups of its own sequence are enabled or disabled.</summary>
[ResMeta(typeof(FcWaitGrouppStateMeta))]
public sealed class FcWaitGrouppState : WaitClip<FcWaitGrouppStateMeta>
{
    private readonly Action _test;

    public FcWaitGrouppState() => _test = Test;

    protected override void BeginWaiting()
    {
        Sequnece.GroupUpdateCallback += _test;
        Test();
    }

    protected override void EndWaiting() => Sequnece.GroupUpdateCallback -= _test;

    private void Test()
    {
        if (IsWaiting && IsMet())
        {
            Succeed();
        }
    }

    private bool IsMet()
    {
        foreach (int id in Meta.GroupIds)
        {
            bool matches = (Sequnece.FindGroup(id) is { Enable: true }) == Meta.State;
            if (matches == Meta.Any)
            {
                return Meta.Any;
            }
        }

        return !Meta.Any;
    }
}
