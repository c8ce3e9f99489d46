/*
 * Swaps fractions of full health, not points, between the two owners, and returns false with both
 * unchanged when an owner is missing or has no health left.
 */
namespace Vexmoor.Simulation;

/// <summary>The owners of executor and target swap their shares of health.</summary>
public sealed class FnHpExchange : Function
{
    public override bool Exec(FunctionRes res, BattleArea area, Entity executor, Entity target)
    {
        Entity causer = executor.GetOwnerEntity();
        Entity other = target.GetOwnerEntity();
        if (causer == null || other == null)
        {
            return false;
        }

        if (causer.Attr.GetAttr(AttrType.Hp) is not DynamicAttr { Value: > 0 } own
            || other.Attr.GetAttr(AttrType.Hp) is not DynamicAttr { Value: > 0 } theirs)
        {
            return false;
        }

        // Both ratios are read before either write, because the first write changes own's ratio.
        // With 50 of 100 against 30 of 300, the results are 10 and 150.
        long ownRatio = own.ValueRatio;
        long theirRatio = theirs.ValueRatio;
        own.SetBaseValue(FixedMath.FixMul(own.MaxValue, theirRatio), causer);
        theirs.SetBaseValue(FixedMath.FixMul(theirs.MaxValue, ownRatio), causer);
        return true;
    }
}
