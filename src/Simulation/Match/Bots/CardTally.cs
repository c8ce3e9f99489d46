namespace Vexmoor.Simulation;

/// <summary>Counts the kinds and identities of some cards, and values other cards by the synergy levels they would complete.</summary>
internal sealed class CardTally
{
    private readonly List<ChessmanCardRes> _cards = new(32);

    /// <summary>In order of first appearance, each with the number of different pieces that carry it.</summary>
    public List<(IdentityRes Identity, int Count)> Identities { get; } = new(32);

    /// <summary>The number of one-star kinds with exactly two copies.</summary>
    public int PairCount
    {
        get
        {
            int cardsInPairs = 0;
            foreach (ChessmanCardRes card in _cards)
            {
                cardsInPairs += card.CardLvl == 1 && CopiesOf(card.CardResId, star: 1) == 2 ? 1 : 0;
            }

            return cardsInPairs / 2;
        }
    }

    /// <summary>Counts the player's own board pieces.</summary>
    public void CountBoard(BattlePlayer player, ChessmanCardData except = null)
    {
        Clear();
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            if (piece.Data != except)
            {
                Add(piece.Data.Res);
            }
        }
    }

    /// <summary>Counts the whole board, mirrors too, and the hand.</summary>
    public void CountBoardAndHand(BattlePlayer player)
    {
        Clear();
        foreach (ChessmanBattleData piece in player.BattleCardsData.Chessmans)
        {
            Add(piece.Data.Res);
        }

        foreach (ChessmanCardData card in player.HandCards)
        {
            Add(card.Res);
        }
    }

    public int CountOf(IdentityRes identity) => IndexOf(identity) is >= 0 and var index ? Identities[index].Count : 0;

    /// <summary>The worth of a card that is not among the counted ones.</summary>
    public int ValueOfAdding(ChessmanCardData card) => PlainValue(card) + (CopiesOf(card.Res.CardResId) == 0 ? SynergyValue(card, 1) : 0);

    /// <summary>The worth of one of the counted cards.</summary>
    public int ValueOfKeeping(ChessmanCardData card) => PlainValue(card) + (CopiesOf(card.Res.CardResId) == 1 ? SynergyValue(card, 0) : 0);

    /// <summary>The first card that adds most, or null.</summary>
    public ChessmanCardData? Best(List<ChessmanCardData> cards, out int value) => Extreme(cards, 1, -1, out value);

    /// <summary>The first card that adds least, or null.</summary>
    public ChessmanCardData? Weakest(List<ChessmanCardData> cards, out int value) => Extreme(cards, -1, int.MaxValue, out value);

    private static int PlainValue(ChessmanCardData card)
    {
        int value = card.Res.Value;
        foreach (EquipmentData item in card.EquipmentList)
        {
            value += item.Res.Value;
        }

        return value;
    }

    private static int LevelValue(IdentityRes identity, int count)
    {
        foreach (IdentityEffectRes level in identity.Effects)
        {
            if (level.Num == count)
            {
                return level.Value;
            }
        }

        return 0;
    }

    private ChessmanCardData? Extreme(List<ChessmanCardData> cards, int sign, int start, out int extreme)
    {
        ChessmanCardData chosen = null;
        extreme = start;
        foreach (ChessmanCardData card in cards)
        {
            int value = ValueOfAdding(card);
            if (value.CompareTo(extreme) == sign)
            {
                (chosen, extreme) = (card, value);
            }
        }

        return chosen;
    }

    private int SynergyValue(ChessmanCardData card, int added)
    {
        int value = 0;
        foreach (uint id in card.Res.ChessmanUnitRes.Identities)
        {
            value += BattleMetas.Instance.GetIdentityRes(id) is { } identity ? LevelValue(identity, CountOf(identity) + added) : 0;
        }

        return value;
    }

    private void Clear()
    {
        _cards.Clear();
        Identities.Clear();
    }

    private void Add(ChessmanCardRes card)
    {
        _cards.Add(card);
        if (CopiesOf(card.CardResId) > 1)
        {
            return;
        }

        foreach (uint id in card.ChessmanUnitRes.Identities)
        {
            if (BattleMetas.Instance.GetIdentityRes(id) is not { } identity)
            {
                continue;
            }

            int index = IndexOf(identity);
            if (index < 0)
            {
                Identities.Add((identity, 1));
            }
            else
            {
                Identities[index] = (identity, Identities[index].Count + 1);
            }
        }
    }

    private int CopiesOf(uint cardId, uint? star = null)
    {
        int count = 0;
        foreach (ChessmanCardRes card in _cards)
        {
            count += card.CardResId == cardId && card.CardLvl == (star ?? card.CardLvl) ? 1 : 0;
        }

        return count;
    }

    private int IndexOf(IdentityRes identity)
    {
        int index = Identities.Count - 1;
        while (index >= 0 && Identities[index].Identity != identity)
        {
            index--;
        }

        return index;
    }
}
