namespace Vexmoor.Client;

/// <summary>The figures that the bars over a piece show. Without a maximum of mana there is no mana bar.</summary>
public readonly record struct UnitHudValues(float Hp, float MaxHp, float Shield = 0, float Mp = 0, float MaxMp = 0)
{
    public float HpFill => Share(Hp, MaxHp + Shield);

    /// <summary>Where the shield ends, which begins at the end of the health.</summary>
    public float ShieldFill => Share(Hp + Shield, MaxHp + Shield);

    public float MpFill => Share(Mp, MaxMp);

    public static UnitHudValues Of(ComUnit unit) => new(
        FixedMath.FixToFloat(unit.HpAttr.Value), FixedMath.FixToFloat(unit.HpAttr.MaxValue), FixedMath.FixToFloat(unit.ShieldVal),
        FixedMath.FixToFloat(unit.MpAttr.Value), FixedMath.FixToFloat(unit.MpAttr.MaxValue));

    private static float Share(float part, float whole) => whole > 0 ? Mathf.Clamp01(part / whole) : 0;
}
