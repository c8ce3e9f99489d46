namespace Vexmoor.Simulation;

/// <summary>An entity kind: its model and its components in the order in which they are added.</summary>
[Resource("Config/Metas/EntityRes", ".bin", ResStorageType.Editor)]
public sealed class EntityRes
{
    public uint ResID;
    public uint GroupId;
    public string Name = "";
    [NoEffect("texts")] public string Desc = "";
    [NoEffect] public EntityType Type;
    public ResMetaPerformer PerformerRes = new();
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
