namespace Vexmoor.Simulation;

/// <summary>An amount that one entity does to another: a plain number, or a share of somebody's attribute.</summary>
public abstract class ScaledAmountMeta
{
    /// <summary>Who does it.</summary>
    public EntitySelection SourceType = EntitySelection.ExecuterOwner;

    /// <summary>To whom it is done.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The amount, or the share of an attribute.</summary>
    [FixedNumber] public long Value;

    /// <summary>Whose attribute <see cref="Value"/> is a share of. None: it is the amount itself.</summary>
    public EntitySelection AttrSource;

    /// <summary>The attribute that <see cref="Value"/> is a share of. None: it is the amount itself.</summary>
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
