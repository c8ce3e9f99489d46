namespace Vexmoor.Simulation;

/// <summary>A chance or resistance: each factor takes its share off what is missing to 1.</summary>
public sealed class InvNormalAttr : NormalAttr
{
    internal override void Recycle() => ObjectPool<InvNormalAttr>.DefaultRecycle(this);

    private protected override long FactorOf(long ratio) => FixedMath.One - ratio;

    private protected override long Compose(long basis, long ratio, long add, long product) =>
        FixedMath.One - FixedMath.FixMul(FixedMath.One - FixedMath.FixMul(basis, ratio) - add, product);
}
