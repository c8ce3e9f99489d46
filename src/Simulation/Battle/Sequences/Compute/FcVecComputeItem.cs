namespace Vexmoor.Simulation;

public enum VecComputeOperator
{
    /// <summary>The first vector as it is.</summary>
    Store,

    Plus,
    Minus,

    /// <summary>The first vector times Long2.</summary>
    Multiply,

    /// <summary>The first vector divided by Long2.</summary>
    Divide,

    /// <summary>The first vector with the length Long2.</summary>
    Normalize,

    /// <summary>The first vector turned by Long2 degrees.</summary>
    Rotate,

    /// <summary>A point between the first and the second; Long2 is the share of the way.</summary>
    Lerp,
}

/// <summary>One vector operation whose result goes to a vector slot.</summary>
public sealed class FcVecComputeItem
{
    /// <summary>What is done with the vector. Normalize gives it the length of Long2.</summary>
    public VecComputeOperator Opt;

    /// <summary>The vector that is worked on.</summary>
    public FsVecParam Vec1 = new();

    /// <summary>The second vector, for Plus, Minus and Lerp.</summary>
    public FsVecParam Vec2 = new();

    /// <summary>The number for all but Store, Plus and Minus: a factor, divisor, length, angle in degrees or share of the way.</summary>
    public FsLengthParam Long2 = new(FixedMath.One);

    /// <summary>The vector slot that gets the result.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;

    public static void RunAll(FcVecComputeItem[] items, FsParam param)
    {
        foreach (FcVecComputeItem item in items)
        {
            param.SetVector(item.StoreIndex, item.Compute(param));
        }
    }

    private Vector2d Compute(FsParam param)
    {
        Vector2d vec = Vec1.GetVec(param);
        long number = Long2.GetLength(param);
        return Opt switch
        {
            VecComputeOperator.Store => vec,
            VecComputeOperator.Plus => vec + Vec2.GetVec(param),
            VecComputeOperator.Minus => vec - Vec2.GetVec(param),
            VecComputeOperator.Multiply => vec.FixMul(number),
            VecComputeOperator.Divide => vec.FixDiv(number),
            VecComputeOperator.Normalize => vec.GetNormalizeTo(number),
            VecComputeOperator.Rotate => vec.Rotated(FixedMath.FixMul(number, FixedMath.Deg2Rad)),
            VecComputeOperator.Lerp => Vector2d.Lerp(vec, Vec2.GetVec(param), number),
            _ => Vector2d.Zero,
        };
    }
}
