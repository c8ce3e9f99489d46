/*
 * Works out which kind of move fits a card's present place and its target, and turns the result
 * into a command for the match. The factory methods switch on the card's State and give None when
 * no move fits. None can still carry a slot or cell, so test Kind instead of comparing with the
 * default.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client;

/// <summary>A kind of move with its target: a cell, or a slot and 0. The default is no move.</summary>
public readonly record struct CardMove(EMoveType Kind, int X = 0, int Y = 0)
{
    /// <summary>The rows of a board on which its owner places pieces.</summary>
    public const int OwnRows = 4;

    public bool IsSale => Kind is EMoveType.HandToStore or EMoveType.BattleToStore;

    /// <summary>
    /// Only for these kinds is Y a row that can be compared with OwnRows.
    /// </summary>
    public bool IsOntoBoard =>
        Kind is EMoveType.HandToBattle or EMoveType.BattleToBattle or EMoveType.StoreToBattle or EMoveType.BattleAccept;

    /// <summary>
    /// A shared card is not for sale, and a piece on the board is for sale only while isBoardOpen
    /// holds. An offer gives None.
    /// </summary>
    public static CardMove Sale(ChessmanCardData card, bool isBoardOpen) => new(card.State switch
    {
        ChessmanCardState.OnHand when card.Tag != ChessmanCardTag.Share => EMoveType.HandToStore,
        ChessmanCardState.InBattle when isBoardOpen && card.Tag != ChessmanCardTag.Share => EMoveType.BattleToStore,
        _ => EMoveType.None,
    });

    public static CardMove ToShare(ChessmanCardData card, int slot) => new(card.State switch
    {
        ChessmanCardState.OnHand => EMoveType.HandToShare,
        ChessmanCardState.InBattle => EMoveType.BattleToShare,
        ChessmanCardState.InShop => EMoveType.ShopToShare,
        _ => EMoveType.None,
    }, slot);

    /// <summary>
    /// Dropping a bench card on its own slot is no move: with PosX 3, slot 3 gives None and slot 5
    /// gives HandToHand with X 5.
    /// </summary>
    public static CardMove ToHand(ChessmanCardData card, int slot) => new(card.State switch
    {
        ChessmanCardState.InShop => EMoveType.StoreToHand,
        ChessmanCardState.OnHand when slot != card.PosX => EMoveType.HandToHand,
        ChessmanCardState.InBattle when card.Tag != ChessmanCardTag.Share => EMoveType.BattleToHand,
        ChessmanCardState.InMailBox => EMoveType.HandAccept,
        _ => EMoveType.None,
    }, slot);

    /// <summary>
    /// Rules out only the cell where the piece already stands. Whether the cell is taken or lies
    /// within OwnRows is not checked here.
    /// </summary>
    public static CardMove ToCell(ChessmanCardData card, int x, int y) => new(card.State switch
    {
        ChessmanCardState.InShop => EMoveType.StoreToBattle,
        ChessmanCardState.OnHand => EMoveType.HandToBattle,
        ChessmanCardState.InBattle when (x, y) != (card.PosX, card.PosY) => EMoveType.BattleToBattle,
        ChessmanCardState.InMailBox => EMoveType.BattleAccept,
        _ => EMoveType.None,
    }, x, y);

    /// <summary>The watched player's command that moves the card from where it lies now.</summary>
    public CommandMoveChessman ToCommand(ChessmanCardData card)
    {
        // The source position is read from the card at this moment, so build the command before
        // the card's position changes.
        CommandMoveChessman command = FrameCommandHelper.CreateLockPlayerCommand<CommandMoveChessman>();
        command.MoveType = Kind;
        command.SrcCardEntId = card.Res.EntityResId;
        command.CurX = card.PosX;
        command.CurY = card.PosY;
        command.TargetX = X;
        command.TargetY = Y;
        return command;
    }
}
