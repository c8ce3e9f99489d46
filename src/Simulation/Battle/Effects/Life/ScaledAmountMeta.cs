namespace Vexmoor.Simulation;

/// <summary>An amount that one entity does to another: a plain number, or a share of somebody's attribute.</summary>
public abstract class ScaledAmountMeta
{
    public EntitySelection SourceType = EntitySelection.ExecuterOwner;
    public EntitySelection TargetType = EntitySelection.Target;
    [FixedNumber] public long Value;
    public EntitySelection AttrSource;
    public AttrType AttrType;

    /// <summary>False when the entity whose attribute scales the amount is missing.</summary>
    public bool TryGetAmount(Entity executor, Entity target, out long amount)
    {
        amount = Value;
        if (AttrType == AttrType.None || AttrSource == EntitySelection.None)
        {
            return true;
        }

        Entity scaler = BattleCommon.GetEntity(AttrSource, executor, target);
        if (scaler == null)
        {
            return false;
        }

        amount = FixedMath.FixMul(Value, scaler.Attr.GetAttrValue(AttrType));
        return true;
    }
}
