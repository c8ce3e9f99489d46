namespace Vexmoor.Simulation;

/// <summary>Card lists whose cards hold their slot in <c>PosX</c>, in ascending order and with gaps.</summary>
internal static class HandSlots
{
    public static ChessmanCardData? At(List<ChessmanCardData> cards, int slot)
    {
        foreach (ChessmanCardData card in cards)
        {
            if (card.PosX == slot)
            {
                return card;
            }
        }

        return null;
    }

    public static int CountOf(List<ChessmanCardData> cards, uint entityResId)
    {
        int count = 0;
        foreach (ChessmanCardData card in cards)
        {
            count += card.Res.EntityResId == entityResId ? 1 : 0;
        }

        return count;
    }

    public static int FirstSpare(List<ChessmanCardData> cards)
    {
        int slot = 0;
        while (slot < cards.Count && cards[slot].PosX <= slot)
        {
            slot++;
        }

        return slot;
    }

    /// <summary>The slot after the last card that is not part of a block at the right end.</summary>
    public static int LastSpare(List<ChessmanCardData> cards, int size)
    {
        int spare = size - cards.Count;
        for (int i = cards.Count - 1; i >= 0; i--)
        {
            if (cards[i].PosX < spare + i)
            {
                return cards[i].PosX + 1;
            }
        }

        return cards.Count == 0 ? 0 : spare - 1;
    }

    /// <summary>Puts the card into the slot of a hand that has room; at most one run of neighbours moves aside by one.</summary>
    public static void Insert(List<ChessmanCardData> cards, int size, ChessmanCardData card, int slot, bool preferRight)
    {
        slot = Math.Clamp(slot, 0, size - 1);
        int index = 0;
        while (index < cards.Count && cards[index].PosX < slot)
        {
            index++;
        }

        if (preferRight ? cards.Count - index < size - slot : index >= slot)
        {
            for (int i = index; i < cards.Count && cards[i].PosX <= slot + i - index; i++)
            {
                cards[i].PosX++;
            }
        }
        else if (index < cards.Count && cards[index].PosX == slot)
        {
            for (int i = index; i >= 0 && cards[i].PosX >= slot + i - index; i--)
            {
                cards[i].PosX--;
            }

            index++;
        }

        card.State = ChessmanCardState.OnHand;
        card.PosX = slot;
        card.PosY = 0;
        cards.Insert(index, card);
    }
}
