namespace Vexmoor.Simulation;

public enum ComputeOperator
{
    /// <summary>The first number as it is.</summary>
    Store,

    Plus,
    Minus,
    Multiply,
    Divide,
    Max,
    Min,

    /// <summary>Takes the second number as a plain integer, so that 2 raw doubles the first.</summary>
    MultiplyInt,

    /// <summary>Takes the second number as a plain integer, so that 2 raw halves the first.</summary>
    DivideInt,

    /// <summary>The first number without its sign.</summary>
    Abs,

    /// <summary>A random number from the first up to the second.</summary>
    Random,

    /// <summary>A number between the first and the second; the third is the share of the way.</summary>
    Lerp,
}

/// <summary>One fixed-point operation whose result goes to a long slot.</summary>
public sealed class FcComputeItem
{
    /// <summary>What is done with the arguments.</summary>
    public ComputeOperator Opt;

    /// <summary>The first number, and the only one for Store and Abs.</summary>
    public FsLengthParam Arg1 = new();

    /// <summary>The second number.</summary>
    public FsLengthParam Arg2 = new();

    /// <summary>For Lerp, the share of the way from the first number to the second.</summary>
    public FsLengthParam Arg3 = new();

    /// <summary>The number slot that gets the result; -1 leaves the operation out.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;

    /// <summary>Later items see the results of earlier ones. An item without a store slot does nothing and draws nothing.</summary>
    public static void RunAll(FcComputeItem[] items, FsParam param, FastRandom random)
    {
        foreach (FcComputeItem item in items)
        {
            if (item.StoreIndex >= 0)
            {
                param.SetLong(item.StoreIndex, item.Compute(param, random));
            }
        }
    }

    private long Compute(FsParam param, FastRandom random)
    {
        long a = Arg1.GetLength(param);
        long b = Arg2.GetLength(param);
        return Opt switch
        {
            ComputeOperator.Multiply => FixedMath.FixMul(a, b),
            ComputeOperator.Divide => FixedMath.FixDiv(a, b),
            ComputeOperator.Random => random.NextLong(a, b),
            ComputeOperator.Lerp => FixedMath.FixLerp(a, b, Arg3.GetLength(param)),
            _ => ComputePlain(Opt, a, b),
        };
    }

    /// <summary>The operations that are the same for integers and fixed-point numbers.</summary>
    internal static long ComputePlain(ComputeOperator opt, long a, long b) => opt switch
    {
        ComputeOperator.Store => a,
        ComputeOperator.Plus => a + b,
        ComputeOperator.Minus => a - b,
        ComputeOperator.Max => Math.Max(a, b),
        ComputeOperator.Min => Math.Min(a, b),
        ComputeOperator.MultiplyInt => a * b,
        ComputeOperator.DivideInt => FixedMath.Div(a, b),
        ComputeOperator.Abs => FixedMath.Abs(a),
        _ => 0,
    };
}
