/*
 * Moves a card from a player's hand or board into the teammate's mailbox, and from there into the
 * receiver's hand or board or back to the giver's hand. ChessmanGive runs on the giver;
 * ChessmanMailBoxAccept and ChessmanMailBoxBack run on the receiver, whose MailboxCards holds the
 * card meanwhile. Giving and sending back move no gold; the receiver pays on acceptance.
 */
namespace Vexmoor.Simulation;

// Giving a card to the teammate, who takes it for its sell price or sends it back.
public sealed partial class BattlePlayer
{
    /// <summary>
    /// One gift at a time: the next is refused until the mailbox is empty again.
    /// </summary>
    public bool CanAcceptChessman => MailboxCards.Count == 0;

    public bool CanGiveChessman => Teammate is { CanAcceptChessman: true };

    public ChessmanCardData? GetMailBoxByPos(int pos) => HandSlots.At(MailboxCards, pos);

    /// <summary>Gives the card in hand slot <paramref name="dstX"/>, or the piece on the cell.</summary>
    public CommandExecResult ChessmanGive(bool isHand, uint chessmanEntId, int dstX, int dstY)
    {
        if (!Rules.TeamModelFuntion.IsGivpChess || IsFinish)
        {
            return CommandExecResult.Fail;
        }

        ChessmanCardData card = isHand ? GetHandCardByPos(dstX) : GetOwnCardByCell(dstX, dstY);
        if (card == null || card.Res.EntityResId != chessmanEntId || !(isHand || CanChangeBoard))
        {
            return CommandExecResult.SelfInvalid;
        }

        if (!CanGiveChessman)
        {
            return Teammate == null ? CommandExecResult.Fail : CommandExecResult.TargetInvalid;
        }

        // TakeOut has to run while State and PosX still name the old place. Slot 0 fits because
        // CanGiveChessman has found the mailbox empty.
        TakeOut(card);
        card.State = ChessmanCardState.InMailBox;
        card.PosX = 0;
        card.OwnerId = Teammate.ID;
        Teammate.MailboxCards.Add(card);
        Teammate.MailBoxCardsChangeCallback.Invoke(Teammate);
        // The count change also rechecks the giver's shares. Owns is false for a card in a
        // mailbox, so a lent card's share ends with the gift.
        CardsChange(isHand);
        return CommandExecResult.Success;
    }

    public CommandExecResult ChessmanMailBoxAccept(bool isHand, uint chessmanEntId, int mailBoxPos, int dstX, int dstY)
    {
        if (IsFinish)
        {
            return CommandExecResult.TimeInvalid;
        }

        ChessmanCardData card = GetMailBoxByPos(mailBoxPos);
        if ((RefusePurchase(card, chessmanEntId) ?? (isHand ? null : RefuseCell(dstX, dstY))) is { } refusal)
        {
            return refusal;
        }

        // A full hand has no slot left, so the card can only come in by completing a star-up
        // there.
        if (isHand && IsHandFull)
        {
            return AssembleWithAnyHandCard(card);
        }

        if (TryAssembleByUseCard(card, isHand ? GetHandCardByPos(dstX) : GetBattleChessmanByPos(dstX, dstY)?.Data))
        {
            return CommandExecResult.Success;
        }

        // The cell may be replaced through ref by a free one; without one the command ends before
        // anything is paid.
        if (!isHand && !FindFreeCell(ref dstX, ref dstY))
        {
            return CommandExecResult.TargetInvalid;
        }

        // PriceOf reads State, so payment has to come while the card is still marked InMailBox;
        // otherwise the buy price would apply.
        PayForMail(card);
        if (isHand)
        {
            AddHandCardToPosImpl(card, dstX, true);
        }
        else
        {
            PlaceOnBoard(card, dstX, dstY);
        }

        CardsChange(isHand);
        return CommandExecResult.Success;
    }

    public CommandExecResult ChessmanMailBoxBack(uint chessmanEntId, int mailBoxPos)
    {
        if (IsFinish)
        {
            return CommandExecResult.TimeInvalid;
        }

        if (GetMailBoxByPos(mailBoxPos) is not { } card || card.Res.EntityResId != chessmanEntId)
        {
            return CommandExecResult.SelfInvalid;
        }

        // The pattern fails for a missing teammate as well as for a full hand; the return tells
        // the two apart.
        if (Teammate is not { IsHandFull: false })
        {
            return Teammate == null ? CommandExecResult.Fail : CommandExecResult.TargetInvalid;
        }

        MailboxCards.Remove(card);
        card.OwnerId = Teammate.ID;
        Teammate.AddHandCardToPosImpl(card, Teammate.GetHeadSpareHandCardPos(), true);
        Teammate.HandCardsChange(true);
        MailBoxCardsChangeCallback.Invoke(this);
        return CommandExecResult.Success;
    }

    private void PayForMail(ChessmanCardData card)
    {
        MailboxCards.Remove(card);
        CostGold(PAYSOURCE.BUY_CHESS, PriceOf(card));
        MailBoxCardsChangeCallback.Invoke(this);
    }

    /// <summary>
    /// Passes true either way because a card has joined or left, so star-ups and shares are checked
    /// again.
    /// </summary>
    private void CardsChange(bool isHand)
    {
        if (isHand)
        {
            HandCardsChange(true);
        }
        else
        {
            BattleCardsChange(true);
        }
    }
}
