/*
 * Carries one card move as a type, an entity id and two coordinate pairs, and hands it to the
 * matching player method. PlayerCommand checks the sender and calls Exec, which lets only a
 * VexmoorContext through to Move. Which fields count depends on the move type, as the switch in
 * Move shows.
 */
namespace Vexmoor.Simulation;

/// <summary>Every move of a card between shop, hand, board, mailbox and share area.</summary>
[CommandType(SEQTYPE.SEQTYPE_MOVE_CHESSMAN)]
public sealed class CommandMoveChessman : PlayerCommand
{
    /// <summary>The kind that the sender saw in the slot; a command made against a stale view fails on it.</summary>
    public uint SrcCardEntId;

    /// <summary>
    /// A hand, shop or mailbox source is a slot given by CurX alone; a board source needs CurX and
    /// CurY.
    /// </summary>
    public int CurX;
    public int CurY;
    /// <summary>
    /// StoreToBattle reads TargetX 3 and TargetY 2 as a board cell, while StoreToHand reads TargetX
    /// 3 as a slot and ignores TargetY.
    /// </summary>
    public int TargetX;
    public int TargetY;
    public EMoveType MoveType;

    /// <summary>
    /// The numbers travel on the wire, so both ends need the same order: HandToBattle is 1 and
    /// RemoveShare is 18.
    /// </summary>
    public enum EMoveType
    {
        None,
        HandToBattle,
        BattleToBattle,
        BattleToHand,
        HandToStore,
        BattleToStore,
        StoreToHand,
        StoreToBattle,
        HandToHand,
        HandAssembly,
        HandGive,
        BattleGive,
        HandAccept,
        BattleAccept,
        ChessmanBack,
        HandToShare,
        BattleToShare,
        ShopToShare,
        RemoveShare,
    }

    /// <summary>
    /// A move leaves the sender's online mark as it is, so a player marked off line stays open to a
    /// teammate's commands.
    /// </summary>
    protected override bool MarksSenderOnline => false;

    public override void Pack(SeqData data) => data.MoveChessman = new SeqMoveChessman
    {
        Id = SrcCardEntId,
        MoveType = (uint)MoveType,
        SrcX = (uint)CurX,
        SrcY = (uint)CurY,
        DstX = (uint)TargetX,
        DstY = (uint)TargetY,
    };

    /// <summary>
    /// A missing payload reads as None, which Move answers with Fail.
    /// </summary>
    public override void Unpack(SeqData data)
    {
        SeqMoveChessman payload = data.MoveChessman ?? new();
        SrcCardEntId = payload.Id;
        MoveType = (EMoveType)payload.MoveType;
        CurX = (int)payload.SrcX;
        CurY = (int)payload.SrcY;
        TargetX = (int)payload.DstX;
        TargetY = (int)payload.DstY;
    }

    protected override CommandExecResult Exec(BattlePlayer player) =>
        player.Context is not VexmoorContext ? CommandExecResult.Fail : Move(player);

    /// <summary>
    /// Sales check SrcCardEntId here through IsSeen before anything is sold; an empty slot gives a
    /// null card, which matches no id, not even 0. Shop, gift and mailbox moves pass the id on to
    /// the player, while moves between hand and board go by position alone.
    /// </summary>
    private CommandExecResult Move(BattlePlayer player) => MoveType switch
    {
        EMoveType.HandToBattle => ResultOf(player.ChessmanHandToBattle(CurX, TargetX, TargetY)),
        EMoveType.BattleToBattle => ResultOf(player.ChessmanBattleToBattle(CurX, CurY, TargetX, TargetY)),
        EMoveType.BattleToHand => player.ChessmanBattleToHand(CurX, CurY, TargetX),
        EMoveType.HandToStore => ResultOf(IsSeen(player.GetHandCardByPos(CurX)) && player.ChessmanHandToStore(CurX)),
        EMoveType.BattleToStore => ResultOf(IsSeen(player.GetBattleChessmanByPos(CurX, CurY)?.Data) && player.ChessmanBattleToStore(CurX, CurY)),
        EMoveType.StoreToHand => player.ChessmanStoreToHand(SrcCardEntId, CurX, TargetX),
        EMoveType.StoreToBattle => player.ChessmanStoreToBattle(SrcCardEntId, CurX, TargetX, TargetY),
        EMoveType.HandToHand => ResultOf(player.ChessmanHandToHand(CurX, TargetX)),
        EMoveType.HandAssembly => ResultOf(player.ChessmanHandAssembly(CurX)),
        EMoveType.HandGive => player.ChessmanGive(true, SrcCardEntId, CurX, 0),
        EMoveType.BattleGive => player.ChessmanGive(false, SrcCardEntId, CurX, CurY),
        EMoveType.HandAccept => player.ChessmanMailBoxAccept(true, SrcCardEntId, CurX, TargetX, 0),
        EMoveType.BattleAccept => player.ChessmanMailBoxAccept(false, SrcCardEntId, CurX, TargetX, TargetY),
        EMoveType.ChessmanBack => player.ChessmanMailBoxBack(SrcCardEntId, CurX),
        EMoveType.HandToShare => player.HandToShareArea(CurX, TargetX),
        EMoveType.BattleToShare => player.BattleToShareArea(CurX, CurY, TargetX),
        EMoveType.ShopToShare => player.ShopToShareArea(SrcCardEntId, CurX, TargetX),
        EMoveType.RemoveShare => player.RemoveShareArea(CurX),
        _ => CommandExecResult.Fail,
    };

    // A purchase that was on its way may have moved the bench on, and a sale can't be taken back.
    private bool IsSeen(ChessmanCardData? card) => card?.Res.EntityResId == SrcCardEntId;
}
