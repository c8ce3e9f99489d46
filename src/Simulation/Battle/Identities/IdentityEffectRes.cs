namespace Vexmoor.Simulation;

/// <summary>What the level of a synergy needs besides its pieces.</summary>
public enum NeedCondition
{
    None,

    /// <summary>Only while no other race is active.</summary>
    NonOherEffectiveRace,

    /// <summary>Only while no other profession is active.</summary>
    NonOherEffectiveProfession,
}

/// <summary>One level of a synergy. With the defaults, it is active at exactly one piece.</summary>
[SerializableMeta(typeof(IdentityEffect))]
public sealed class IdentityEffectRes : SharedClassRes<IdentityEffect>
{
    /// <summary>How the number of different pieces is compared with <see cref="Num"/>: GreaterEqual for "from so many on".</summary>
    public ComparisonOperator CondOpt = ComparisonOperator.Equal;

    /// <summary>The number of different pieces that it takes.</summary>
    public int Num = 1;

    /// <summary>What else must hold.</summary>
    public NeedCondition NeedCondition;

    [NoEffect("texts")] public string Desc;
    [NoEffect("texts")] public string Desc2;

    /// <summary>Where the game reads the numbers of a description. The build writes it from the labels in the texts.</summary>
    public string[] DescParams = [];

    /// <summary>The pass in which the level acts; later passes see the counts that earlier ones changed.</summary>
    public uint Order;

    /// <summary>What reaching this level is worth to a bot.</summary>
    public int Value = 1;

    public IdentityEffect? EftInstance => Instance;

    public string FormattedDesc => Format(Desc);

    public string FormattedDesc2 => Format(Desc2);

    public string GetLocalizedDesc(uint resId, int idx) => Format(BattleServices.Texts.GetText($"Identity_{resId}_Efect_{idx}"));

    public string GetLocalizedDesc2(uint resId, int idx) => Format(BattleServices.Texts.GetText($"Identity_{resId}_Efect2_{idx}"));

    private string Format(string template) => ObjectMemberReflector.Format(template, this, DescParams);
}
