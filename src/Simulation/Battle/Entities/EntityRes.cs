namespace Vexmoor.Simulation;

/// <summary>A kind of entity: a piece at one star, a summon, a bullet. Its components work in the order in which they are listed.</summary>
[Resource("Config/Metas/EntityRes", ".bin", ResStorageType.Editor)]
public sealed class EntityRes
{
    /// <summary>Its number, which the build gives it unless it is written here. Pieces need it: card x 1000 + star x 100.</summary>
    public uint ResID;

    /// <summary>A number that several kinds can share, for the filter <see cref="TfGroupId"/>.</summary>
    public uint GroupId;

    /// <summary>What the tools call it; players read its texts.</summary>
    public string Name = "";

    [NoEffect("texts")] public string Desc = "";
    [NoEffect] public EntityType Type;

    /// <summary>Its model.</summary>
    public ResMetaPerformer PerformerRes = new();

    /// <summary>What it can do: its components, a component before those that need it.</summary>
    public ComResData[] ComMetas = [];

    public string LocalizedName => BattleServices.Texts.GetText($"Entity_{ResID}_Name");

    public string LocalizedDesc => BattleServices.Texts.GetText($"Entity_{ResID}_Desc");
}

public enum EntityType
{
    Default,
    Player,
    GamePlay,
    Map,
}
