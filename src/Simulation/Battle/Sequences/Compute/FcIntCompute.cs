namespace Vexmoor.Simulation;

/// <summary>One operation with plain integers whose result goes to a long slot.</summary>
public sealed class FcIntComputeItem
{
    /// <summary>What is done with the arguments. Random never gives the second itself, and Lerp the middle of the two.</summary>
    public ComputeOperator Opt;

    /// <summary>The first number, and the only one for Store and Abs.</summary>
    public FsIntParam Arg1 = new();

    /// <summary>The second number.</summary>
    public FsIntParam Arg2 = new();

    /// <summary>The number slot that gets the result; -1 leaves the operation out.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

public sealed class FcIntComputeMeta : FunctionClipTickMeta
{
    /// <summary>The operations, one after another; later ones see the results of earlier ones.</summary>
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
