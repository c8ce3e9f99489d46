/*
 * Looks up hand slots, moves cards between them and exchanges two cards in the hand or on the
 * board. A drop on an occupied slot first tries a star-up and only then a swap; a drop on an empty
 * one moves the card. Moves, hand swaps and the tutorial hand finish with HandCardsChange, while
 * AddHandCardToPosImpl only inserts, so its callers must notify.
 */
namespace Vexmoor.Simulation;

// The hand and moves within it.
public sealed partial class BattlePlayer
{
    public bool IsHandFull => HandCards.Count >= Rules.MaxCardInHand;

    public ChessmanCardData? GetHandCardByPos(int pos) => HandSlots.At(HandCards, pos);

    public int GetHandCardCountByEntityResId(uint entResId) => HandSlots.CountOf(HandCards, entResId);

    public int GetHeadSpareHandCardPos() => HandSlots.FirstSpare(HandCards);

    public int GetLastSpareHandCardPos() => HandSlots.LastSpare(HandCards, Rules.MaxCardInHand);

    public void AddHandCardToPosImpl(ChessmanCardData card, int handPos, bool rightAdjust) =>
        HandSlots.Insert(HandCards, Rules.MaxCardInHand, card, handPos, rightAdjust);

    public bool ChessmanHandToHand(int srcPos, int handPos)
    {
        if (IsFinish)
        {
            return false;
        }

        // With a limit of 10, a drop at 12 lands in slot 9. Comparing after the clamp makes that a
        // successful no-op for a card already in slot 9.
        handPos = Math.Clamp(handPos, 0, Rules.MaxCardInHand - 1);
        if (handPos == srcPos)
        {
            return true;
        }

        if (GetHandCardByPos(srcPos) is not { } card)
        {
            return false;
        }

        if (GetHandCardByPos(handPos) is { } target)
        {
            return TryAssembleByUseCard(card, target) || SwapChessmanPosition(card, target);
        }

        // Taken out first, or the card would still occupy its old slot during the insert. The
        // number of cards stays the same, hence the false below.
        HandCards.Remove(card);
        AddHandCardToPosImpl(card, handPos, handPos < srcPos);
        HandCardsChange(false);
        return true;
    }

    /// <summary>False for cards in different places, and where dropping the first on the second would be a wildcard's star-up.</summary>
    public bool IsChessmanSwappable(ChessmanCardData chessA, ChessmanCardData chessB)
    {
        if (chessA == null || chessB == null || chessA.State != chessB.State)
        {
            return false;
        }

        uint kind = chessB.Res.EntityResId;
        int copies = GetHandCardCountByEntityResId(kind) + GetBattlAreaCardCountByEntityResId(kind);
        if (!chessA.Res.IsWildcard || copies == 0)
        {
            return true;
        }

        // With two copies of chessB and a wildcard that can stand in for it, CanAssemble is asked
        // about 3, and a yes refuses the swap.
        int standIns = StandsInFor(chessA.Res, chessB.Res) ? 1 : 0;
        return !CanAssemble(chessB.Res, copies + standIns);
    }

    /// <summary>Sets the hand for the tutorial; pool and gold are not touched.</summary>
    public void GuideRefreshHandCards(List<ChessmanCardData> cards)
    {
        if (IsFinish)
        {
            return;
        }

        HandCards.Clear();
        HandCards.AddRange(cards);
        HandCardsChange(true);
    }

    private bool SwapChessmanPosition(ChessmanCardData chessA, ChessmanCardData chessB)
    {
        if (!IsChessmanSwappable(chessA, chessB))
        {
            return false;
        }

        (chessA.PosX, chessB.PosX) = (chessB.PosX, chessA.PosX);
        (chessA.PosY, chessB.PosY) = (chessB.PosY, chessA.PosY);
        if (chessA.State == ChessmanCardState.OnHand)
        {
            // The list entries trade places along with PosX, so list order and positions stay in
            // step.
            int a = HandCards.IndexOf(chessA);
            int b = HandCards.IndexOf(chessB);
            (HandCards[a], HandCards[b]) = (chessB, chessA);
            HandCardsChange(true);
            return true;
        }

        // The coordinates are already exchanged, so each lookup uses the cell its card has moved
        // to.
        GetBattleChessmanByPos(chessA.PosX, chessA.PosY).SetEntityPosition();
        GetBattleChessmanByPos(chessB.PosX, chessB.PosY).SetEntityPosition();
        BattleCardsChange(false);
        return true;
    }
}
