namespace Vexmoor.Client;

/// <summary>What the screens ask about a card.</summary>
public static class CardFacts
{
    private const uint LastPieceCard = 1999;

    extension(ChessmanCardData card)
    {
        /// <summary>It lies in the shop or the mailbox, and is not the player's yet.</summary>
        public bool IsOffered => card.State is ChessmanCardState.InShop or ChessmanCardState.InMailBox;
    }

    extension(ChessmanCardRes card)
    {
        /// <summary>A piece that players buy and merge, as against a beast or something summoned.</summary>
        public bool IsHero => card.CardResId <= LastPieceCard;

        /// <summary>A piece that has no levels shows all stars.</summary>
        public int Stars => (int)(card.CardLvl == 0 && card.IsHero ? ChessmanCardResManager.HighestStar : card.CardLvl);
    }
}
