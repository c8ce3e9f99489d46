namespace Vexmoor.Simulation;

public enum NeedCondition
{
    None,
    NonOherEffectiveRace,
    NonOherEffectiveProfession,
}

/// <summary>One level of a synergy. With the defaults, it is active at exactly one piece.</summary>
[SerializableMeta(typeof(IdentityEffect))]
public sealed class IdentityEffectRes : SharedClassRes<IdentityEffect>
{
    public ComparisonOperator CondOpt = ComparisonOperator.Equal;
    public int Num = 1;
    public NeedCondition NeedCondition;
    [NoEffect("texts")] public string Desc;
    [NoEffect("texts")] public string Desc2;
    public string[] DescParams = [];

    /// <summary>The pass in which the level acts; later passes see the counts that earlier ones changed.</summary>
    public uint Order;

    /// <summary>What reaching this level is worth to a bot.</summary>
    public int Value = 1;

    public IdentityEffect EftInstance => Instance;

    public string FormattedDesc => Format(Desc);

    public string FormattedDesc2 => Format(Desc2);

    public string GetLocalizedDesc(uint resId, int idx) => Format(BattleServices.Texts.GetText($"Identity_{resId}_Efect_{idx}"));

    public string GetLocalizedDesc2(uint resId, int idx) => Format(BattleServices.Texts.GetText($"Identity_{resId}_Efect2_{idx}"));

    private string Format(string template) => ObjectMemberReflector.Format(template, this, DescParams);
}
