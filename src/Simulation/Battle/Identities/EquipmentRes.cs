namespace Vexmoor.Simulation;

public enum EquipmentTypeGroup
{
    Physical,
    Magical,
    Defensive,
    Other,
}

/// <summary>One attribute change on the carrier.</summary>
public sealed class EquipmentAttrItem
{
    public AttrType Attr;
    public AttrParam ChgParam = AttrParam.AddRatio1;
    [FixedNumber] public long ChgVal;
}

/// <summary>One ingredient of a recipe, and its count.</summary>
public sealed class EquipmentAssembleSource
{
    [ResId(typeof(EquipmentRes))] public uint Id;
    public int Count = 1;
}

/// <summary>An item that a piece carries into the fight: what it gives and what it is made of.</summary>
[Resource("Config/Metas/EquipmentRes", ".bin", ResStorageType.Editor)]
public sealed class EquipmentRes
{
    public uint ResId;
    public string Name;
    [NoEffect("texts")] public string Desc;
    [NoEffect("texts")] public string Desc2;
    public string[] DescParams = [];
    public EquipmentTypeGroup TypeGroup;

    /// <summary>Its worth: lists are sorted by it, and bots prefer more.</summary>
    public int Value;
    public EquipmentAttrItem[] Attrs = [];
    [ResId(typeof(BuffRes))] public uint BuffId;
    [ResId(typeof(SkillRes))] public uint[] SkillId = [];
    public EquipmentAssembleSource[] SrcList = [];

    public string LocalizedName => BattleServices.Texts.GetText($"Equipment_{ResId}_Name");

    public string LocalizedDesc => BattleServices.Texts.GetText($"Equipment_{ResId}_Desc");

    public string LocalizedDesc2 =>
        ObjectMemberReflector.Format(BattleServices.Texts.GetText($"Equipment_{ResId}_Desc2"), this, DescParams);

    public string FormattedDesc => ObjectMemberReflector.Format(Desc2, this, DescParams);
}
