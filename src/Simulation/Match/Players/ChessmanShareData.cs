namespace Vexmoor.Simulation;

/// <summary>A card lent to the teammate. Its three cards use one and the same equipment list.</summary>
public sealed class ChessmanShareData
{
    /// <summary>The card shown in the share area; its <c>PosX</c> is the share slot.</summary>
    public ChessmanCardData Data;

    /// <summary>The lender's own card, in the hand or on the board.</summary>
    public ChessmanCardData OrginData;

    /// <summary>The piece on the teammate's board, or null while there is none.</summary>
    public ChessmanCardData MirrorData;
}
