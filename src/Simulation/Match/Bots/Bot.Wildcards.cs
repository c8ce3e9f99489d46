/*
 * Spends wildcards on star-ups, trying the hand first and the board's cards after it, and stops at
 * the first success, so one call uses at most one. AssembleCards turns to it when no kind is ready
 * without a wildcard.
 */
namespace Vexmoor.Simulation;

internal sealed partial class Bot
{
    private bool UseWildcard()
    {
        foreach (ChessmanCardData card in player.HandCards)
        {
            if (UseWildcard(card))
            {
                return true;
            }
        }

        foreach (ChessmanBattleData piece in player.BattleCardsData.Chessmans)
        {
            if (UseWildcard(piece.Data))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Uses the card for the star-up that is worth most.</summary>
    private bool UseWildcard(ChessmanCardData card)
    {
        if (!card.Res.IsWildcard || card.Tag != ChessmanCardTag.None)
        {
            return false;
        }

        _readyKinds.Clear();
        player.FindCanAssemblyChessmansByUseCard(_readyKinds, card.Res, includeBattle: true);
        ChessmanCardRes best = null;
        foreach (ChessmanCardRes kind in _readyKinds)
        {
            // While best is null the comparison is false, so the first kind is taken; a tie keeps
            // the earlier one. Values 3, 5, 5 pick the second kind.
            best = best?.Value >= kind.Value ? best : kind;
        }

        return best != null && player.TryAssembleByUseCard(card, FindCard(best));
    }

    /// <summary>
    /// Prefers a board piece to a hand copy; null when neither is of the kind.
    /// </summary>
    private ChessmanCardData? FindCard(ChessmanCardRes kind)
    {
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            if (piece.Data.Res == kind)
            {
                return piece.Data;
            }
        }

        return player.HandCards.Find(card => card.Res == kind);
    }
}
