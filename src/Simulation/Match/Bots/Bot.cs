/*
 * Plays one player's preparation one action at a time. Step tries the actions in a fixed order
 * until one returns a pause, and BotScheduler waits that long, scaled by DelayRatio, before the
 * next Step. Gold limits come from the round and HP settings, read afresh at each use; ShopAdvisor
 * picks purchases and CardTally rates cards against the board. Pauses and some choices draw from
 * the match's random source, so changing the order or number of draws changes the match.
 */
namespace Vexmoor.Simulation;

/// <summary>
/// A computer player. A step does the first action that applies, through the operations that humans' commands use.
/// Every action returns the pause after it in milliseconds, or null when it did nothing.
/// </summary>
internal sealed partial class Bot(VexmoorContext context, BattlePlayer player)
{
    private const int IdlePauseMs = 1000;
    private const int GoldToLearn = 6;
    private const int GoldToRefresh = 4;

    private readonly CardTally _board = new();
    private readonly ShopAdvisor _shop = new(player);
    private readonly List<ChessmanCardRes> _readyKinds = [];

    /// <summary>
    /// Takes the last entry whose StartRound has been reached, which needs the list in ascending
    /// order: with starts 1, 5 and 10, round 7 gives the entry of 5. Before the first start, the
    /// first entry serves. A null entry stands for Default, as does a null or empty list.
    /// </summary>
    private PlayerRoundAiConfig RoundConfig
    {
        get
        {
            PlayerRoundAiConfig chosen = null;
            foreach (PlayerRoundAiConfig config in player.AiConfig.RoundAiConfigs ?? [])
            {
                if (config?.StartRound > context.CurRound)
                {
                    return chosen ?? config;
                }

                chosen = config ?? PlayerRoundAiConfig.Default;
            }

            return chosen ?? PlayerRoundAiConfig.Default;
        }
    }

    private PlayerRoundHpAiConfig HpBand => RoundConfig.GetHpConfig(player.Hp);

    /// <summary>
    /// Buys before learning while hand and board together hold fewer cards than the match level: at
    /// level 5, 2 in hand and 2 fielded make 4, so BuyCard goes first.
    /// </summary>
    public int Step() =>
        ForceShareCard() ?? PickEquipment() ?? AssembleCards()
        ?? (player.HandCards.Count + player.OwnPieces.Count < player.MatchLevel ? BuyCard() ?? AddExp() : AddExp() ?? BuyCard())
        ?? GiveCard() ?? RefreshShop() ?? FieldCard() ?? ShareCards() ?? EquipPiece() ?? IdlePauseMs;

    private int Pause(int minMs, int maxMs) => context.Random.NextInt(minMs, maxMs);

    private int LongPause() => Pause(300, 2000);

    private int? PickEquipment()
    {
        if (player.BattleArea.GroundEquipments is not [.., var item])
        {
            return null;
        }

        player.PickEquipment(item.DropId);
        return Pause(100, 400);
    }

    private int? AssembleCards()
    {
        _readyKinds.Clear();
        player.FindCanAssemblyChessmans(_readyKinds, includeShop: false, includeBattle: true);
        foreach (ChessmanCardRes kind in _readyKinds)
        {
            AssembleInHand(kind);
        }

        // The count is read before UseWildcard, which clears and refills the same list; wildcards
        // get their turn only when no kind is ready.
        return _readyKinds.Count > 0 || UseWildcard() ? Pause(100, 800) : null;
    }

    private void AssembleInHand(ChessmanCardRes kind)
    {
        foreach (ChessmanCardData card in player.HandCards)
        {
            if (card.Res == kind)
            {
                player.ChessmanHandAssembly(card.PosX);
                return;
            }
        }
    }

    private int? AddExp()
    {
        PlayerRoundAiConfig config = RoundConfig;
        bool isRich = player.Gold >= HpBand.GoldThresh + GoldToLearn;
        bool isBehind = player.Gold >= GoldToLearn && player.Exp < config.ExpThresh;
        // DoLearning stands last because it acts; a refusal gives null and lets Step go on. With a
        // GoldThresh of 20, 26 gold is enough in itself, while 6 is enough only below the round's
        // ExpThresh.
        return config.CanAddExp && (isRich || isBehind) && player.DoLearning() == CommandExecResult.Success ? Pause(100, 200) : null;
    }

    private int? BuyCard()
    {
        // An open board place comes before hand and mailbox: if BuyToBoard finds nothing, BuyCard
        // ends there.
        if (player.OwnPieces.Count < player.MatchLevel)
        {
            return BuyToBoard();
        }

        if (player.IsHandFull)
        {
            return SellForBetterCard();
        }

        if (player.MailboxCards is [var mail, ..])
        {
            player.ChessmanMailBoxAccept(true, mail.Res.EntityResId, 0, player.HandCards.Count, 0);
            return LongPause();
        }

        if (_shop.Choose(HpBand) is not { } card)
        {
            return null;
        }

        player.ChessmanStoreToHand(card.Res.EntityResId, card.PosX, player.HandCards.Count);
        return LongPause();
    }

    private int? BuyToBoard()
    {
        if (_shop.Choose(HpBand) is not { } card || !FindCell(card, out int x, out int y))
        {
            return null;
        }

        player.ChessmanStoreToBattle(card.Res.EntityResId, card.PosX, x, y);
        return LongPause();
    }

    // The purchase follows in a later step.
    private int? SellForBetterCard()
    {
        _board.CountBoard(player);
        ChessmanCardData weakest = _board.Weakest(player.HandCards, out int weakestValue);
        // Equal worth keeps the hand card: a weakest of 3 is sold for an offer of 5, not for one
        // of 3. Choose may draw a random number, so testing it later would alter the draws.
        if (_shop.Choose(HpBand) is not { } offered || weakest == null || weakestValue >= _board.ValueOfAdding(offered))
        {
            return null;
        }

        player.ChessmanHandToStore(weakest.PosX);
        return LongPause();
    }

    private int? RefreshShop()
    {
        if (player.Gold < HpBand.GoldThresh + GoldToRefresh)
        {
            return null;
        }

        player.RefreshShopCards(free: false);
        return Pause(100, 500);
    }

    // A better card is put on a full board first; the weakest piece leaves in the step after.
    private int? FieldCard()
    {
        if (player.HandCards.Count == 0)
        {
            return null;
        }

        int freePlaces = player.MatchLevel - player.OwnPieces.Count;
        int valueToBeat = int.MinValue;
        ChessmanCardData weakest = freePlaces > 0 ? null : FindWeakestPiece(out valueToBeat);
        if (freePlaces < 0)
        {
            return Withdraw(weakest);
        }

        // Leaving the weakest piece out rates hand cards against the board as it would be after
        // the swap. FindWeakestPiece fills the same tally, so this count must come after it.
        _board.CountBoard(player, except: weakest);
        return _board.Best(player.HandCards, out int value) is { } best && value > valueToBeat
            && FindCell(best, out int x, out int y) && player.ChessmanHandToBattle(best.PosX, x, y)
            ? LongPause()
            : null;
    }

    private int Withdraw(ChessmanCardData piece)
    {
        if (player.IsHandFull)
        {
            player.ChessmanBattleToStore(piece.PosX, piece.PosY);
        }
        else
        {
            player.ChessmanBattleToHand(piece.PosX, piece.PosY, player.GetHeadSpareHandCardPos());
        }

        return Pause(300, 500);
    }

    /// <summary>
    /// An empty board gives null and int.MaxValue, which no hand card can beat; a tie goes to the
    /// first piece.
    /// </summary>
    private ChessmanCardData? FindWeakestPiece(out int lowest)
    {
        _board.CountBoard(player);
        ChessmanCardData weakest = null;
        lowest = int.MaxValue;
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            int value = _board.ValueOfKeeping(piece.Data);
            if (value < lowest)
            {
                (weakest, lowest) = (piece.Data, value);
            }
        }

        return weakest;
    }

    private bool FindCell(ChessmanCardData card, out int x, out int y) =>
        player.BattleArea.GetProperPosInArea(player.BattleArea, card.Res.ChessmanUnitRes.AiRowPos, out x, out y);
}
