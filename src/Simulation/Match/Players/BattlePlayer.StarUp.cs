namespace Vexmoor.Simulation;

// Combining equal cards into one of the next star: by dropping a card on another, by command, and on the board by itself.
public sealed partial class BattlePlayer
{
    private Action<ChessmanBattleData, List<ChessmanCardData>> _onBattleCardAssembly;

    /// <summary>
    /// Stars up with a bought, accepted or wildcard card used on a target, which may be null. Copies are taken in this order:
    /// the used card, the target, the board from its end, the hand from its end. The caller has checked that a price can be paid.
    /// </summary>
    public bool TryAssembleByUseCard(ChessmanCardData useCard, ChessmanCardData assembleCard)
    {
        if (IsFinish || useCard.Tag == ChessmanCardTag.Share || assembleCard is not { Tag: ChessmanCardTag.None, Res: var res })
        {
            return false;
        }

        bool isNewCopy = useCard.State is ChessmanCardState.InShop or ChessmanCardState.InMailBox && useCard.Res == res;
        bool targetOnBoard = assembleCard.State == ChessmanCardState.InBattle;
        if (!(isNewCopy || StandsInFor(useCard.Res, res)) || (targetOnBoard && !CanChangeBoard) || !CanAssemble(res, CopiesAtHand(res) + 1))
        {
            return false;
        }

        int need = NeededCopies(res);
        List<ChessmanCardData> consumed = [useCard, assembleCard];
        ChessmanCardData lastFromBoard = PickBoardCopies(res, consumed, need);
        PickHandCopies(res, consumed, need);
        Assemble(res, consumed, targetOnBoard ? assembleCard : lastFromBoard ?? assembleCard);
        return true;
    }

    /// <summary>Stars up the kind in a hand slot. Board copies go first, so the chosen card may stay in the hand.</summary>
    public bool ChessmanHandAssembly(int handPos)
    {
        if (IsFinish || GetHandCardByPos(handPos) is not { Res: var res } card || !CanAssemble(res, CopiesAtHand(res)))
        {
            return false;
        }

        int need = NeededCopies(res);
        List<ChessmanCardData> consumed = [];
        ChessmanCardData lastFromBoard = PickBoardCopies(res, consumed, need);
        if (consumed.Count < need)
        {
            consumed.Add(card);
        }

        PickHandCopies(res, consumed, need);
        Assemble(res, consumed, lastFromBoard ?? card);
        return true;
    }

    /// <summary>Replaces the result of a star-up by a card that the caller has prepared; for the mode's modules.</summary>
    public bool TryChangeChessman(ChessmanCardData src, ChessmanCardData newCardData)
    {
        bool inHand = src?.State == ChessmanCardState.OnHand;
        bool onBoard = src?.State == ChessmanCardState.InBattle && CanChangeBoard && GetOwnCardByCell(src.PosX, src.PosY) == src;
        if (IsFinish || !(inHand || onBoard))
        {
            return false;
        }

        MoveItems(src.EquipmentList, newCardData.EquipmentList);
        TakeOut(src);
        Context.CardPool.RecycleCards(src);
        if (inHand)
        {
            AddHandCardToPosImpl(newCardData, newCardData.PosX, true);
            HandCardsChange(true);
        }
        else
        {
            BattleArea.AddChessman(CampId, newCardData);
            BattleCardsChange(true);
        }

        return true;
    }

    private void TryAssembleChessman()
    {
        int depotSize = EquipmentList.Count;
        if (!BattleArea.TryAssembleChessman(CampId, EquipmentList, _onBattleCardAssembly ??= (piece, used) => Assembled(piece.Data, used)))
        {
            return;
        }

        BattleCardsChange(false);
        if (EquipmentList.Count != depotSize)
        {
            DepotChanged();
        }
    }

    private CommandExecResult AssembleWithAnyHandCard(ChessmanCardData card)
    {
        foreach (ChessmanCardData target in HandCards)
        {
            if (target.Res == card.Res)
            {
                return TryAssembleByUseCard(card, target) ? CommandExecResult.Success : CommandExecResult.TargetInvalid;
            }
        }

        return CommandExecResult.TargetInvalid;
    }

    /// <summary>Adds board copies until there are enough, and returns the last one added.</summary>
    private ChessmanCardData? PickBoardCopies(ChessmanCardRes res, List<ChessmanCardData> consumed, int need)
    {
        ChessmanCardData last = null;
        List<ChessmanBattleData> pieces = OwnPieces;
        for (int i = pieces.Count - 1; i >= 0 && consumed.Count < need && CanChangeBoard; i--)
        {
            if (pieces[i].Data.Res == res && !consumed.Contains(pieces[i].Data))
            {
                last = pieces[i].Data;
                consumed.Add(last);
            }
        }

        return last;
    }

    private void PickHandCopies(ChessmanCardRes res, List<ChessmanCardData> consumed, int need)
    {
        for (int i = HandCards.Count - 1; i >= 0 && consumed.Count < need; i--)
        {
            if (HandCards[i].Res == res && !consumed.Contains(HandCards[i]))
            {
                consumed.Add(HandCards[i]);
            }
        }
    }

    /// <summary>The new card takes the cell or slot of <paramref name="place"/>, one of the consumed cards.</summary>
    private void Assemble(ChessmanCardRes res, List<ChessmanCardData> consumed, ChessmanCardData place)
    {
        var result = new ChessmanCardData { Res = res.NextStar, OwnerId = ID };
        bool boardChanged = false;
        foreach (ChessmanCardData card in consumed)
        {
            boardChanged |= card.State == ChessmanCardState.InBattle;
            MoveItems(card.EquipmentList, result.EquipmentList);
            result.AddAssembleSrcs(card.AssembleSrcs);
            TakeOut(card);
        }

        bool hasSurplus = result.EquipmentList.Count > Rules.ChessmanMaxEquipmentCnt;
        MoveItems(result.EquipmentList, EquipmentList, from: Rules.ChessmanMaxEquipmentCnt);
        if (place.State == ChessmanCardState.InBattle)
        {
            PlaceOnBoard(result, place.PosX, place.PosY);
        }
        else
        {
            AddHandCardToPosImpl(result, place.PosX, true);
        }

        Assembled(result, consumed);
        if (boardChanged)
        {
            BattleCardsChange(true);
        }

        HandCardsChange(true);
        if (hasSurplus)
        {
            DepotChanged();
        }
    }

    /// <summary>Removes a card from where it lies; a card from the shop or the mailbox is paid for.</summary>
    private void TakeOut(ChessmanCardData card)
    {
        switch (card.State)
        {
            case ChessmanCardState.InShop:
                Buy(card);
                BuyCardCallback.Invoke(this, card);
                break;
            case ChessmanCardState.InMailBox:
                PayForMail(card);
                break;
            case ChessmanCardState.InBattle:
                BattleArea.RemoveChessman(CampId, card);
                break;
            default:
                HandCards.Remove(card);
                break;
        }
    }

    private void Assembled(ChessmanCardData result, List<ChessmanCardData> consumed)
    {
        Context.ModifyAssembleChessmanData(this, ref result, ref consumed);
        CurRoundStat?.UpgradeChessList.Add(result.Res.EntityResId);
        AssemblyUpgradeShareCard(result, consumed);
        AssemblyCardCallback.Invoke(this, result, consumed);
    }
}
