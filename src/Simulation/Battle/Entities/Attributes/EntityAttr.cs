/*
 * Keeps an entity's attributes in an array indexed by AttrType and makes the objects on demand.
 * For a valid type, GetAttr and the methods that go through it create a missing attribute from its
 * default, while GetAttrValue answers with that same default and creates nothing. The strategy of
 * a type decides which pooled class Create takes, and Reset recycles them and empties the array.
 */
namespace Vexmoor.Simulation;

/// <summary>The attributes of one entity; each comes into being when it is first touched.</summary>
public sealed class EntityAttr(Entity owner)
{
    private readonly BaseAttr[] _attrs = new BaseAttr[(int)AttrType.Max];

    public static AttrStrategy GetAttrStrategy(AttrType type) => type switch
    {
        AttrType.Hp or AttrType.Mp => AttrStrategy.Dynamic,
        AttrType.MagicResistance or AttrType.Dodge => AttrStrategy.InvNormal,
        _ => AttrStrategy.Normal,
    };

    public static long GetAttrDefaultValue(AttrType type) => type switch
    {
        AttrType.HpCureRatio or AttrType.HpRecoverRatio or AttrType.Scale or AttrType.AttackSpeed or AttrType.SkillCDRatio
            or AttrType.DamageMpRecoverRatio or AttrType.SufferMpRecoverRatio => FixedMath.One,
        AttrType.MpRecover => 100 * FixedMath.One,
        _ => 0,
    };

    /// <summary>Null for a type that is no attribute.</summary>
    public BaseAttr? GetAttr(AttrType type) => IsAttr(type) ? _attrs[(int)type] ?? Create(type, GetAttrDefaultValue(type)) : null;

    /// <summary>
    /// An existing attribute is not made anew, so in a NormalAttr the modifiers stay and apply to
    /// the new base.
    /// </summary>
    public BaseAttr? InitAttrAttr(AttrType type, long baseValue)
    {
        if (!IsAttr(type))
        {
            return null;
        }

        if (_attrs[(int)type] is not { } attr)
        {
            return Create(type, baseValue);
        }

        attr.SetBaseValue(baseValue, null);
        return attr;
    }

    public long GetAttrValue(AttrType type) => IsAttr(type) ? _attrs[(int)type]?.Value ?? GetAttrDefaultValue(type) : 0;

    /// <summary>The current value, like <see cref="GetAttrValue"/>; not the attribute's base.</summary>
    public long GetAttrBaseValue(AttrType type) => GetAttrValue(type);

    public long GetAttrRatio(AttrType type) => GetAttr(type)?.ValueRatio ?? 0;

    public void ChangeAttr(AttrType type, AttrParam param, long chgVal, Entity causer, bool inv = false)
    {
        // A negative amount for Mp is dropped before the attribute is touched; gains pass even
        // under IgnoreMpCost.
        if (type == AttrType.Mp && chgVal < 0 && owner.Abnormity.Check(EntityAbnormityType.IgnoreMpCost))
        {
            return;
        }

        GetAttr(type)?.ChangeValue(param, chgVal, causer, inv);
    }

    internal void Reset()
    {
        foreach (BaseAttr attr in _attrs)
        {
            attr?.Recycle();
        }

        // Without this the slots would still point at recycled attributes, and the next GetAttr
        // would return one of them.
        Array.Clear(_attrs);
    }

    private static bool IsAttr(AttrType type) => type is > AttrType.None and < AttrType.Max;

    private BaseAttr Create(AttrType type, long value)
    {
        BaseAttr attr = GetAttrStrategy(type) switch
        {
            AttrStrategy.Dynamic => ObjectPool<DynamicAttr>.DefaultAlloc(),
            AttrStrategy.InvNormal => ObjectPool<InvNormalAttr>.DefaultAlloc(),
            _ => ObjectPool<NormalAttr>.DefaultAlloc(),
        };
        _attrs[(int)type] = attr;
        // Hp takes MaxHp as its range and Mp takes MaxMp, created at 0 if still missing. Other
        // types ask for None and get null, which ends the recursion.
        attr.Initialize(value, GetAttr(type == AttrType.Hp ? AttrType.MaxHp : type == AttrType.Mp ? AttrType.MaxMp : AttrType.None));
        return attr;
    }
}
