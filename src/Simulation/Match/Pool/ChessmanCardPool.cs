namespace Vexmoor.Simulation;

/// <summary>The copies left of one kind of card.</summary>
public sealed class ChessmanCardPoolItemData
{
    public ChessmanCardRes Res;
    public int LeftCnt;
}

/// <summary>The kinds of one quality, and the sum of their copies.</summary>
public sealed class QualityCardPooldata
{
    public readonly List<ChessmanCardPoolItemData> CardList = [];
    public int LeftCnt;
}

/// <summary>A piece without stock, dealt with a chance out of <see cref="ChessmanCardPool.RandomProbBase"/>.</summary>
public sealed record SpeicalChessmanCardPoolItemData(ChessmanCardRes Res, long Prob);

/// <summary>
/// The stock of cards that all players of a match buy from. The number and order of its random draws are part of the rules.
/// </summary>
public sealed class ChessmanCardPool
{
    public const long RandomProbBase = 1_000_000_000_000_000;

    public List<QualityCardPooldata> QualityCardPool { get; } = [];

    public List<SpeicalChessmanCardPoolItemData> SpecialCardPool { get; } = [];

    public BattleContext Context { get; private set; }

    private BattleModeConfigBase Rules => Context.ModeCfgBase;

    /// <exception cref="InvalidDataException">The mode names a card that the records lack.</exception>
    public void Initialize(BattleContext context)
    {
        Context = context;
        QualityCardPool.Clear();
        SpecialCardPool.Clear();
        PlayerCntToCardSetCnt size = Rules.PlayerCntToCardSetCnts.AtOrLast(context.CreateInfo.PlayerList.Count);
        foreach (uint cardId in Rules.HeroChessmanIds)
        {
            ChessmanCardRes res = RequireCard(ChessmanCardRes.CardIdToEntityResId(cardId, 1));
            int quality = (int)res.Quality;
            while (QualityCardPool.Count <= quality)
            {
                QualityCardPool.Add(new QualityCardPooldata());
            }

            int copies = (int)(size.CardSetCnt * size.CardCntByQuality[quality]);
            QualityCardPool[quality].CardList.Add(new ChessmanCardPoolItemData { Res = res, LeftCnt = copies });
            QualityCardPool[quality].LeftCnt += copies;
        }

        foreach (SpecialChessmanInfo info in Rules.SpecialChessmanInfos)
        {
            SpecialCardPool.Add(new(RequireCard(info.EntityResId), info.ProbCnt == 0 ? 0 : RandomProbBase / info.ProbCnt));
        }
    }

    public void Uninitialize() => Context = null;

    /// <summary>One card a slot, null where nothing was left. <paramref name="ignoreList"/> holds card ids and may be null.</summary>
    public ChessmanCardRes[] GenerateCardsForPlayer(BattlePlayer player, int genCnt, List<uint> ignoreList)
    {
        var cards = new ChessmanCardRes[Math.Max(genCnt, 0)];
        for (int slot = 0; slot < cards.Length; slot++)
        {
            long draw = Context.Random.NextRandom();
            cards[slot] = PickSpecial(draw % RandomProbBase) ?? Deal(PickQuality(ChancesOf(player), draw % FixedMath.One), ignoreList);
        }

        return cards;
    }

    /// <summary>The fixed-point chance that one shop slot of the player shows a piece with the identity.</summary>
    public long GetPlayerIdentityProb(BattlePlayer player, uint identityId)
    {
        long[] chances = ChancesOf(player);
        long sum = 0;
        for (int quality = 0; quality < Math.Min(chances.Length, QualityCardPool.Count); quality++)
        {
            QualityCardPooldata tier = QualityCardPool[quality];
            int copies = 0;
            foreach (ChessmanCardPoolItemData kind in tier.CardList)
            {
                copies += kind.LeftCnt > 0 && kind.Res.CheckIdentityTypeByValue(identityId) ? kind.LeftCnt : 0;
            }

            sum += tier.LeftCnt == 0 ? 0 : chances[quality] * copies / tier.LeftCnt;
        }

        return sum;
    }

    /// <summary>Takes back every one-star copy that the card was made of.</summary>
    public void RecycleCards(ChessmanCardData cardData)
    {
        foreach (ChessmanCardResCountData source in cardData.AssembleSrcs)
        {
            RecycleCards(source.Res, source.Count);
        }
    }

    /// <summary>Cards that the pool does not stock vanish.</summary>
    public void RecycleCards(ChessmanCardRes cardRes, int cnt)
    {
        if (cardRes == null || cardRes.Quality >= QualityCardPool.Count)
        {
            return;
        }

        QualityCardPooldata tier = QualityCardPool[(int)cardRes.Quality];
        foreach (ChessmanCardPoolItemData kind in tier.CardList)
        {
            if (kind.Res == cardRes)
            {
                kind.LeftCnt += cnt;
                tier.LeftCnt += cnt;
                return;
            }
        }
    }

    private static ChessmanCardRes RequireCard(uint entityResId) => ChessmanCardResManager.Instance.GetResByEntityId(entityResId)
        ?? throw new InvalidDataException($"The mode offers the piece {entityResId}, but there is no entity record with that id.");

    private static int PickQuality(long[] chances, long draw)
    {
        for (int quality = 0; quality < chances.Length; quality++)
        {
            draw -= chances[quality];
            if (draw < 0)
            {
                return quality;
            }
        }

        return 0;
    }

    private static bool CanDeal(ChessmanCardPoolItemData kind, List<uint> ignored) =>
        kind.LeftCnt > 0 && ignored?.Contains(kind.Res.CardResId) != true;

    private static bool CanDeal(QualityCardPooldata tier, List<uint> ignored)
    {
        foreach (ChessmanCardPoolItemData kind in tier.CardList)
        {
            if (CanDeal(kind, ignored))
            {
                return true;
            }
        }

        return false;
    }

    private long[] ChancesOf(BattlePlayer player) => Rules.PlayerLvlInfos.AtOrLast(player.MatchLevel).CardProbByQuality;

    private ChessmanCardRes? PickSpecial(long draw)
    {
        if (Context.CurRound <= Rules.SpecialChessmanAppearMinRound)
        {
            return null;
        }

        foreach (SpeicalChessmanCardPoolItemData special in SpecialCardPool)
        {
            draw -= special.Prob;
            if (draw < 0)
            {
                return special.Res;
            }
        }

        return null;
    }

    /// <summary>Deals from the wanted quality, else from the nearest lower one, else from the nearest higher one.</summary>
    private ChessmanCardRes? Deal(int wanted, List<uint> ignored)
    {
        int start = Math.Min(wanted, QualityCardPool.Count - 1);
        for (int step = 0; step < QualityCardPool.Count; step++)
        {
            QualityCardPooldata tier = QualityCardPool[step <= start ? start - step : step];
            if (CanDeal(tier, ignored))
            {
                return Deal(tier, ignored);
            }
        }

        return null;
    }

    /// <summary>Draws a kind in proportion to its copies; a kind that may not be dealt passes its turn to the next.</summary>
    private ChessmanCardRes Deal(QualityCardPooldata tier, List<uint> ignored)
    {
        List<ChessmanCardPoolItemData> kinds = tier.CardList;
        int index = 0;
        for (long draw = Context.Random.NextLong(tier.LeftCnt); draw >= kinds[index].LeftCnt; index++)
        {
            draw -= kinds[index].LeftCnt;
        }

        while (!CanDeal(kinds[index], ignored))
        {
            index = (index + 1) % kinds.Count;
        }

        kinds[index].LeftCnt--;
        tier.LeftCnt--;
        return kinds[index].Res;
    }
}
