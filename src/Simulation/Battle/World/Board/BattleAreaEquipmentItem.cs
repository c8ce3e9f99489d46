namespace Vexmoor.Simulation;

/// <summary>Equipment that lies on a board until it is picked up.</summary>
public sealed class BattleAreaEquipmentItem
{
    public uint DropId;
    public int DropTimeMs;

    /// <summary>Where it is thrown from; for showing only.</summary>
    public Vector2d SrcPos;

    public Vector2d Pos;
    public uint EquipmentId;
    public BattleEquipSrcType SrcType;
}

public enum BattleEquipSrcType
{
    Entity,
    Player,
}
