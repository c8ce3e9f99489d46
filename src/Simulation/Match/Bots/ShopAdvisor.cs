/*
 * Picks at most one card per call from those the player can pay for, without buying it. Choose
 * first refills the tally of owned cards and the affordable list, which the helper methods then
 * read, so they must run after that. ChooseCopy goes first; if it finds nothing, a random draw
 * against FarSightProb can send the choice to ChooseForSynergy instead of the card worth most at
 * once.
 */
namespace Vexmoor.Simulation;

/// <summary>Chooses what a bot buys: a copy towards a star-up, else a piece for a likely synergy, else the one worth most now.</summary>
internal sealed class ShopAdvisor(BattlePlayer player)
{
    private const int SynergiesTried = 4;

    private readonly CardTally _owned = new();
    private readonly List<ChessmanCardData> _affordable = [];
    private readonly List<(IdentityRes Identity, long Score)> _prospects = [];
    private readonly List<ChessmanCardRes> _helpedKinds = [];

    /// <summary>A card of the offer, or null.</summary>
    public ChessmanCardData? Choose(PlayerRoundHpAiConfig band)
    {
        if (player.Gold < band.GoldThresh)
        {
            return null;
        }

        _owned.CountBoardAndHand(player);
        _affordable.Clear();
        foreach (ChessmanCardData card in player.ShopCards)
        {
            if (player.Gold >= card.Res.BuyPrice)
            {
                _affordable.Add(card);
            }
        }

        if (ChooseCopy() is { } copy)
        {
            return copy;
        }

        // A number is drawn only in a FarSight band. FarSightProb is a share of FixedMath.One, so
        // half of One looks ahead about every second time. Looking ahead without a result gives
        // null, not the best current card.
        bool looksAhead = band.FarSight && player.Context.Random.NextLong(FixedMath.One) < player.AiConfig.FarSightProb;
        return looksAhead ? ChooseForSynergy() : _owned.Best(_affordable, out _);
    }

    /// <summary>
    /// Relies on Effects rising by Num: with levels 2, 4 and 6, a count of 2 gives level 4 and a
    /// count of 6 gives null.
    /// </summary>
    private static IdentityEffectRes? FirstLevelAbove(IdentityRes identity, int count)
    {
        foreach (IdentityEffectRes level in identity.Effects)
        {
            if (level.Num > count)
            {
                return level;
            }
        }

        return null;
    }

    private ChessmanCardData? ChooseCopy()
    {
        foreach (ChessmanCardData card in _affordable)
        {
            if (card.Res.IsWildcard && CompletesDearKind(card))
            {
                return card;
            }

            uint kind = card.Res.EntityResId;
            int owned = player.GetHandCardCountByEntityResId(kind) + player.GetBattlAreaCardCountByEntityResId(kind);
            if (owned == 0)
            {
                continue;
            }

            int missing = player.BattleArea.GetChessmanAssembleNeedCnt(player.CampId, player.BattleCardsData.Identities, card.Res) - owned;
            // With 3 copies needed and 1 owned, 2 are missing: the card is taken if the shop shows
            // 2, or else while the number of owned pairs is below MaxDoubleCardCnt.
            if (missing >= 1
                && (player.GetShopCardCountByEntityResId(kind) >= missing || _owned.PairCount < player.AiConfig.MaxDoubleCardCnt))
            {
                return card;
            }
        }

        return null;
    }

    /// <summary>Whether the wildcard would complete a star-up now, of a piece that costs about as much.</summary>
    private bool CompletesDearKind(ChessmanCardData wildcard)
    {
        _helpedKinds.Clear();
        player.FindCanAssemblyChessmansByUseCard(_helpedKinds, wildcard.Res, includeBattle: true);
        foreach (ChessmanCardRes kind in _helpedKinds)
        {
            // A wildcard priced 4 qualifies when it completes a kind that costs 3 or more.
            if (kind.BuyPrice >= wildcard.Res.BuyPrice - 1)
            {
                return true;
            }
        }

        return false;
    }

    private ChessmanCardData? ChooseForSynergy()
    {
        _prospects.Clear();
        foreach ((IdentityRes identity, int count) in _owned.Identities)
        {
            AddProspect(identity, FirstLevelAbove(identity, count), count);
        }

        foreach (ChessmanCardData card in _affordable)
        {
            AddNewIdentitiesOf(card);
        }

        _prospects.InsertionSort(static (a, b) => b.Score.CompareTo(a.Score));
        for (int i = 0; i < Math.Min(SynergiesTried, _prospects.Count); i++)
        {
            // Owned identities are scored even if no affordable card carries them; the next
            // prospect is tried then.
            if (StrongestWith(_prospects[i].Identity) is { } card)
            {
                return card;
            }
        }

        return null;
    }

    private void AddNewIdentitiesOf(ChessmanCardData card)
    {
        foreach (uint id in card.Res.ChessmanUnitRes.Identities)
        {
            if (BattleMetas.Instance.GetIdentityRes(id) is { Effects: [var first, ..] } identity && _owned.CountOf(identity) == 0)
            {
                AddProspect(identity, first, 0);
            }
        }
    }

    /// <summary>Scores a level by its worth times the chance that the shop shows every missing piece.</summary>
    private void AddProspect(IdentityRes identity, IdentityEffectRes level, int count)
    {
        if (level == null)
        {
            return;
        }

        long chance = player.Context.CardPool.GetPlayerIdentityProb(player, identity.ResId);
        // The chance is raised to the number of missing pieces: at one half, 2 missing for a level
        // worth 8 score 2, less than 1 missing for a level worth 5, which scores 2.5.
        int missing = level.Num - count;
        (IdentityRes, long) prospect =
            (identity, (missing == 1 ? chance : FixedMath.FixPow(chance, FixedMath.IntToFix(missing))) * level.Value);
        // Two offered cards with the same new identity give equal prospects; a repeat would use up
        // one of the SynergiesTried attempts.
        if (!_prospects.Contains(prospect))
        {
            _prospects.Add(prospect);
        }
    }

    private ChessmanCardData? StrongestWith(IdentityRes identity)
    {
        ChessmanCardData strongest = null;
        foreach (ChessmanCardData card in _affordable)
        {
            if (card.Res.CheckIdentityTypeByValue(identity.ResId) && (strongest == null || card.Res.Value > strongest.Res.Value))
            {
                strongest = card;
            }
        }

        return strongest;
    }
}
