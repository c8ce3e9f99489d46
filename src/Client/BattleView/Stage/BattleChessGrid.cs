namespace Vexmoor.Client;

/// <summary>Names the cell that a touch has hit.</summary>
public sealed class BattleChessGrid : Component
{
    /// <summary>The board's id.</summary>
    public uint OwnId { get; set; }

    public int GridX { get; set; }

    public int GridY { get; set; }
}
