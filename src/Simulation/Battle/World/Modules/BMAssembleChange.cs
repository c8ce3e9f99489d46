namespace Vexmoor.Simulation;

/// <summary>By chance, turns a freshly combined card into another piece of the same star that shares an identity with it.</summary>
[ResMeta(typeof(BMAssembleChangeMeta))]
public sealed class BMAssembleChange : BattleModule
{
    public BMAssembleChangeMeta? AssembleMeta => Meta as BMAssembleChangeMeta;

    public override void ModifyAssembleChessmanData(BattlePlayer player, ref ChessmanCardData card, ref List<ChessmanCardData> consumed)
    {
        if (player == null || card == null || AssembleMeta == null || Context.Random.NextLong(FixedMath.One) > AssembleMeta.ChangeProb)
        {
            return;
        }

        ChessmanCardRes kind = card.Res;
        if (AssembleMeta.ChessmanQualityToRatio.ElementAtOrDefault((int)kind.Quality) is not { } ratio)
        {
            return;
        }

        int copies = 3 * (int)kind.CardLvl - 3;
        uint[] identities = kind.Races.Concat(kind.Professions).Select(identity => identity.ResId).ToArray();
        foreach (QualityCardPooldata tier in TiersFrom(DrawTier(ratio.CardCntByQuality)))
        {
            List<ChessmanCardPoolItemData> candidates =
                tier.CardList.FindAll(item => item.LeftCnt >= copies && identities.Any(item.Res.CheckIdentityTypeByValue));
            if (candidates.Count == 0)
            {
                continue;
            }

            // The draw never reaches the last of several candidates; all clients agree on that.
            ChessmanCardPoolItemData chosen = candidates[Context.Random.NextInt(0, candidates.Count - 1)];

            // Taken first: the new piece may set off another star-up, which must not find the same copies in the pool.
            chosen.LeftCnt -= copies;
            tier.LeftCnt -= copies;
            if (Replace(player, card, chosen.Res, copies) is { } changed)
            {
                card = changed;
            }
            else
            {
                Context.CardPool.RecycleCards(chosen.Res, copies);
            }

            return;
        }
    }

    private static ChessmanCardData? Replace(BattlePlayer player, ChessmanCardData card, ChessmanCardRes poolKind, int copies)
    {
        if (ChessmanCardResManager.Instance.GetResByCardId(poolKind.CardResId, card.Res.CardLvl) is not { } kind)
        {
            return null;
        }

        var changed = new ChessmanCardData { Res = kind, State = card.State, OwnerId = player.ID, PosX = card.PosX, PosY = card.PosY };
        changed.AddAssembleSrcs(ChessmanCardData.GetAssembleSrcs(poolKind, copies));
        return player.TryChangeChessman(card, changed) ? changed : null;
    }

    private int DrawTier(long[] chances)
    {
        long roll = Context.Random.NextLong(FixedMath.One);
        for (int i = 0; i < chances.Length; i++)
        {
            if ((roll -= chances[i]) < 0)
            {
                return i;
            }
        }

        return 0;
    }

    /// <summary>From the drawn tier down, then upward from the one after it.</summary>
    private IEnumerable<QualityCardPooldata> TiersFrom(int drawn)
    {
        List<QualityCardPooldata> tiers = Context.CardPool.QualityCardPool;
        return tiers.Take(drawn + 1).Reverse().Concat(tiers.Skip(drawn + 1));
    }
}

public sealed class BMAssembleChangeMeta
{
    /// <summary>The chance that a piece turns into another when it gains a star.</summary>
    [FixedNumber(true)] public long ChangeProb = FixedMath.Half;

    /// <summary>By the quality of the combined card; a quality without an entry never changes.</summary>
    public ChessmanQualityAssembleRatio[] ChessmanQualityToRatio = new ChessmanQualityAssembleRatio[5];
}

/// <summary>What a piece of one quality can turn into.</summary>
public sealed class ChessmanQualityAssembleRatio
{
    /// <summary>The chance of each quality.</summary>
    [FixedNumber(true)] public long[] CardCntByQuality = [200_000, 200_000, 200_000, 200_000, 200_000];
}
