/*
 * Deals a player's offer from the card pool, turns offered cards into hand cards or pieces, and
 * sells owned cards for gold. The two buying commands check with RefusePurchase and try a star-up
 * before they place the card and call Buy. Selling takes the card out of hand or board first, then
 * Sell settles gold, items and pool. _lastOfferIds links one refresh to the next: Offer adds ids,
 * Buy removes them, and CollectExcludedIds hands them to the draw.
 */
namespace Vexmoor.Simulation;

// The offer, buying and selling.
public sealed partial class BattlePlayer
{
    // Card ids of the last offer that the next one avoids.
    private readonly List<uint> _lastOfferIds = [];
    /// <summary>
    /// Scratch list that CollectExcludedIds refills and returns directly, so its content holds only
    /// until the next draw.
    /// </summary>
    private readonly List<uint> _excludedIds = [];

    /// <summary>A locked offer stays into the next round.</summary>
    public bool ShopLocked { get; set; }

    public ChessmanCardData? GetShopCardByPos(int pos) => HandSlots.At(ShopCards, pos);

    /// <summary>False for an empty place. The card does not go back to the pool.</summary>
    public bool RemoveShopCardByPos(int pos) => GetShopCardByPos(pos) is { } card && ShopCards.Remove(card);

    public int GetShopCardCountByEntityResId(uint entResId) => HandSlots.CountOf(ShopCards, entResId);

    /// <summary>
    /// ShopLocked is not looked at here, so a caller that should respect the lock has to test it
    /// first.
    /// </summary>
    public CommandExecResult RefreshShopCards(bool free)
    {
        if (IsFinish)
        {
            return CommandExecResult.SelfInvalid;
        }

        if (!free)
        {
            if (Gold < Rules.ShopRefreshCost)
            {
                return CommandExecResult.ResInValid;
            }

            CostGold(PAYSOURCE.RECRUIT_CHESS, Rules.ShopRefreshCost);
        }

        // The old offer goes back only after the draw, so its copies cannot be dealt again at once.
        ChessmanCardRes[] dealt = Context.CardPool.GenerateCardsForPlayer(this, Rules.ShopCardCount, CollectExcludedIds());
        ReturnToPool(ShopCards);
        // Cleared only now because the draw above still needed the old ids; Offer collects the new
        // ones.
        _lastOfferIds.Clear();
        for (int slot = 0; slot < dealt.Length; slot++)
        {
            // A null in the draw leaves its slot empty, and later cards keep their own slot
            // numbers.
            if (dealt[slot] != null)
            {
                Offer(dealt[slot], slot);
            }
        }

        CurRoundStat.ShopRefreshCnt++;
        GuideShopCardsChangeCallback.Invoke(this);
        ShopCardsChangeCallback.Invoke(this);
        return CommandExecResult.Success;
    }

    /// <summary>Sets the offer for the tutorial; the pool is not touched.</summary>
    public void GuideRefreshShopCards(List<ChessmanCardData> cards)
    {
        if (IsFinish)
        {
            return;
        }

        ShopCards.Clear();
        ShopCards.AddRange(cards);
        ShopCardsChangeCallback.Invoke(this);
    }

    public CommandExecResult ChessmanStoreToHand(uint chessmanEntId, int shopPos, int handPos)
    {
        if (IsFinish)
        {
            return CommandExecResult.TimeInvalid;
        }

        ChessmanCardData card = GetShopCardByPos(shopPos);
        if (RefusePurchase(card, chessmanEntId) is { } refusal)
        {
            return refusal;
        }

        // Tried before the full-hand check, since a star-up on the target needs no extra slot.
        // Both star-up paths return before Buy and BuyCardCallback.
        if (TryAssembleByUseCard(card, GetHandCardByPos(handPos)))
        {
            return CommandExecResult.Success;
        }

        if (IsHandFull)
        {
            return AssembleWithAnyHandCard(card);
        }

        card.OwnerId = ID;
        AddHandCardToPosImpl(card, handPos, true);
        Buy(card);
        // This can already use the new card in a star-up, so BuyCardCallback may receive a card
        // that has left the hand.
        HandCardsChange(true);
        BuyCardCallback.Invoke(this, card);
        return CommandExecResult.Success;
    }

    public CommandExecResult ChessmanStoreToBattle(uint chessmanEntId, int shopPos, int dstX, int dstY)
    {
        if (IsFinish)
        {
            return CommandExecResult.TimeInvalid;
        }

        ChessmanCardData card = GetShopCardByPos(shopPos);
        if ((RefuseCell(dstX, dstY) ?? RefusePurchase(card, chessmanEntId)) is { } refusal)
        {
            return refusal;
        }

        if (TryAssembleByUseCard(card, GetBattleChessmanByPos(dstX, dstY)?.Data))
        {
            return CommandExecResult.Success;
        }

        // The cell is settled before Buy, so no gold is spent when there is no room.
        if (!FindFreeCell(ref dstX, ref dstY))
        {
            return CommandExecResult.TargetInvalid;
        }

        Buy(card);
        PlaceOnBoard(card, dstX, dstY);
        BattleCardsChange(true);
        BuyCardCallback.Invoke(this, card);
        return CommandExecResult.Success;
    }

    /// <summary>Sells the card in hand slot <paramref name="x"/>.</summary>
    public bool ChessmanHandToStore(int x)
    {
        if (IsFinish || GetHandCardByPos(x) is not { } card)
        {
            return false;
        }

        HandCards.Remove(card);
        Sell(card);
        HandCardsChange(true);
        return true;
    }

    public bool ChessmanBattleToStore(int x, int y)
    {
        if (!CanUseCell(x, y) || GetOwnCardByCell(x, y) is not { } card)
        {
            return false;
        }

        // Off the board before Sell, so the count change below no longer finds the card and a
        // share of it lapses.
        BattleArea.RemoveChessman(CampId, card);
        Sell(card);
        BattleCardsChange(true);
        return true;
    }

    /// <summary>
    /// State decides: with a buy price of 3 and a sell price of 2, a card in the mailbox costs 2
    /// and one in the shop 3.
    /// </summary>
    private static int PriceOf(ChessmanCardData card) =>
        card.State == ChessmanCardState.InMailBox ? card.Res.SellPrice : card.Res.BuyPrice;

    /// <summary>
    /// Null means the purchase may go on. The expected id catches a slot that holds another card
    /// than the caller meant; gold equal to the price is enough.
    /// </summary>
    private CommandExecResult? RefusePurchase(ChessmanCardData card, uint expectedEntId)
    {
        if (card == null || card.Res.EntityResId != expectedEntId)
        {
            return CommandExecResult.SelfInvalid;
        }

        return Gold < PriceOf(card) ? CommandExecResult.ResInValid : null;
    }

    private void Buy(ChessmanCardData card)
    {
        ShopCards.Remove(card);
        CostGold(PAYSOURCE.BUY_CHESS, card.Res.BuyPrice);
        CurRoundStat.BuyChessList.Add(card.Res.EntityResId);
        // Once bought, the card's id no longer counts as part of the last offer, so this list does
        // not keep it out of the next draw.
        _lastOfferIds.Remove(card.Res.CardResId);
        ShopCardsChangeCallback.Invoke(this);
    }

    /// <summary>
    /// Expects the card to be out of hand and board already. Its items move to the player's own
    /// list before the card returns to the pool, so they stay with the player.
    /// </summary>
    private void Sell(ChessmanCardData card)
    {
        GainGold(MONEYSOURCE.SELL_CHESS, card.Res.SellPrice);
        if (card.EquipmentList.Count > 0)
        {
            MoveItems(card.EquipmentList, EquipmentList);
            DepotChanged();
        }

        Context.CardPool.RecycleCards(card);
        CurRoundStat.RecycleChessList.Add(card.Res.EntityResId);
    }

    private List<uint> CollectExcludedIds()
    {
        _excludedIds.Clear();
        _excludedIds.AddRange(_lastOfferIds);
        // Cards of pieces at the highest star are excluded too. Only the board is searched, not
        // the hand, and an id may end up in the list twice.
        foreach (ChessmanBattleData piece in OwnPieces)
        {
            if (piece.Data.Res.CardLvl == ChessmanCardResManager.HighestStar)
            {
                _excludedIds.Add(piece.Data.Res.CardResId);
            }
        }

        return _excludedIds;
    }

    private void Offer(ChessmanCardRes res, int slot)
    {
        var card = new ChessmanCardData { Res = res, State = ChessmanCardState.InShop, PosX = slot };
        card.AddAssembleSrcs(ChessmanCardData.GetAssembleSrcs(res, 1));
        ShopCards.Add(card);
        CurRoundStat.ShopRefreshList.Add(res.EntityResId);
        // With a limit of 3, offers in round 3 leave no ids and may repeat at the next refresh;
        // from round 4 on each id is noted once.
        if (Context.CurRound > BattleConfig.Instance.ShopRepeatFreshMaxRound && !_lastOfferIds.Contains(res.CardResId))
        {
            _lastOfferIds.Add(res.CardResId);
        }
    }
}
