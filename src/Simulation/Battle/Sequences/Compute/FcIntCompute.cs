namespace Vexmoor.Simulation;

public sealed class FcIntComputeItem
{
    public ComputeOperator Opt;
    public FsIntParam Arg1 = new();
    public FsIntParam Arg2 = new();
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

public sealed class FcIntComputeMeta : FunctionClipTickMeta
{
    public FcIntComputeItem[] Items = [];
}

/// <summary>Computes 32-bit integers into long slots. Lerp gives the midpoint.</summary>
[ResMeta(typeof(FcIntComputeMeta))]
public sealed class FcIntCompute : FunctionClipTick<FcIntComputeMeta>
{
    public override void OnTick()
    {
        foreach (FcIntComputeItem item in Meta.Items)
        {
            if (item.StoreIndex >= 0)
            {
                Param.SetLong(item.StoreIndex, Compute(item.Opt, item.Arg1.GetInt(Param), item.Arg2.GetInt(Param)));
            }
        }
    }

    private int Compute(ComputeOperator opt, int a, int b) => opt switch
    {
        ComputeOperator.Multiply => a * b,
        ComputeOperator.Divide => (int)FixedMath.Div(a, b),
        ComputeOperator.Random => Area.Random.NextInt(a, b),
        ComputeOperator.Lerp => (a + b) / 2,
        _ => (int)FcComputeItem.ComputePlain(opt, a, b),
    };
}
