namespace Vexmoor.Simulation;

/// <summary>For whom equipment is good.</summary>
public enum EquipmentTypeGroup
{
    /// <summary>For pieces that do much physical damage.</summary>
    Physical,

    /// <summary>For pieces that do much magic damage.</summary>
    Magical,

    /// <summary>For pieces that suffer much.</summary>
    Defensive,

    /// <summary>For any piece.</summary>
    Other,
}

/// <summary>One attribute change on the carrier.</summary>
public sealed class EquipmentAttrItem
{
    /// <summary>The attribute.</summary>
    public AttrType Attr;

    /// <summary>To which term of the attribute <see cref="ChgVal"/> is added.</summary>
    public AttrParam ChgParam = AttrParam.AddRatio1;

    /// <summary>What is added.</summary>
    [FixedNumber] public long ChgVal;
}

/// <summary>One ingredient of a recipe, and its count.</summary>
public sealed class EquipmentAssembleSource
{
    /// <summary>The part.</summary>
    [ResId(typeof(EquipmentRes))] public uint Id;

    /// <summary>How many of it.</summary>
    public int Count = 1;
}

/// <summary>An item that a piece carries into the fight: what it gives and what it is made of.</summary>
[Resource("Config/Metas/EquipmentRes", ".bin", ResStorageType.Editor)]
public sealed class EquipmentRes
{
    /// <summary>Its number, which the build gives it unless it is written here. Players' accounts and pictures rely on it.</summary>
    public uint ResId;

    /// <summary>What the tools call it; players read its texts.</summary>
    public string Name;

    [NoEffect("texts")] public string Desc;
    [NoEffect("texts")] public string Desc2;

    /// <summary>Where the game reads the numbers of a description. The build writes it from the labels in the texts.</summary>
    public string[] DescParams = [];

    /// <summary>To which pieces bots give it.</summary>
    public EquipmentTypeGroup TypeGroup;

    /// <summary>Its worth: lists are sorted by it, and bots prefer more.</summary>
    public int Value;

    /// <summary>What it changes on its wearer.</summary>
    public EquipmentAttrItem[] Attrs = [];

    /// <summary>A buff that its wearer has all the time. May be left out.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>Skills that its wearer gets.</summary>
    [ResId(typeof(SkillRes))] public uint[] SkillId = [];

    /// <summary>What it is made of; a part has none.</summary>
    public EquipmentAssembleSource[] SrcList = [];

    public string LocalizedName => BattleServices.Texts.GetText($"Equipment_{ResId}_Name");

    public string LocalizedDesc => BattleServices.Texts.GetText($"Equipment_{ResId}_Desc");

    public string LocalizedDesc2 =>
        ObjectMemberReflector.Format(BattleServices.Texts.GetText($"Equipment_{ResId}_Desc2"), this, DescParams);

    public string FormattedDesc => ObjectMemberReflector.Format(Desc2, this, DescParams);
}
