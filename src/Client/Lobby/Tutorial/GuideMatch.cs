namespace Vexmoor.Client;

/// <summary>What lessons ask of the running match. Many do so in every frame, so nothing here allocates.</summary>
internal static class GuideMatch
{
    public static VexmoorContext Context => (VexmoorContext)BattleStuff.BattleContext!;

    public static BattlePlayer Host => BattleStuff.HostPlayer!;

    public static List<UIBattleHeroCardElement> ShopSlots => UIHeroSelectPanel.Instance.HeroSelectList;

    public static List<HeroCardElement> HandSlots => UIChessmanPresenterPanel.Instance.HandCards;

    public static bool IsCenterTaken => UISwitchViewControl.Instance.CheckIsExitActiveView(BattleSwitchConfig.CenterArea);

    public static bool CanHandStarUp => HandSlots.Exists(static slot => OffersStarUp(slot));

    public static bool CanShopStarUp => ShopSlots.Exists(static slot => slot is { IsCanStarUp: true, Data: not null });

    /// <summary>The host's board is empty, though there is a piece to place or to buy.</summary>
    public static bool AwaitsFirstPiece => Host.BattleCardsData is not { Chessmans.Count: > 0 }
        && (Host.HandCards.Count > 0 || FindOffer(0, isPartner: false) != null);

    /// <summary>The first item in the first row of the depot's list.</summary>
    public static UIEquipElement? FirstEquip =>
        UIBattleEquipPanel.Instance.ScrollFiller.ActiveItems is [UIEquipLabel { EquipViews: [{ EquipSrc: not null } first, ..] }, ..]
            ? first
            : null;

    public static bool OffersStarUp(HeroCardElement slot) => slot is { Data: not null, MountView.IsPresenterStarUp: true };

    public static BattlePlayer? FindPlayer(uint id) => Context.PlayerMgr.GetPlayer(id);

    /// <summary>The last such card of the shop that the host can pay.</summary>
    public static UIBattleHeroCardElement? FindOffer(uint entityResId, bool isPartner)
    {
        for (int i = ShopSlots.Count - 1; i >= 0; i--)
        {
            if (IsPiece(ShopSlots[i].Data, entityResId, isPartner) && ShopSlots[i].Data!.Res.BuyPrice <= Host.Gold)
            {
                return ShopSlots[i];
            }
        }

        return null;
    }

    /// <summary>0 stands for any piece.</summary>
    public static bool IsPiece(ChessmanCardData? card, uint entityResId, bool isPartner = false) =>
        card != null && (entityResId == 0 || card.Res.EntityResId == entityResId) && (!isPartner || IsPartner(card.Res));

    /// <summary>The cheapest kind that is a partner; none while the host has no piece on the board.</summary>
    public static ChessmanCardRes? FindPartner() =>
        ChessmanCardResManager.Instance.HeroCards.Select(static stars => stars[0]).Where(IsPartner).MinBy(static card => card.BuyPrice);

    /// <summary>It would begin a synergy with another kind on the host's board.</summary>
    public static bool IsPartner(ChessmanCardRes card)
    {
        foreach (ChessmanBattleData piece in Host.BattleCardsData.Chessmans)
        {
            if (piece.Data.Res is var own && own.CardResId != card.CardResId
                && (BeginsAtTwo(own.Races, card.Races) || BeginsAtTwo(own.Professions, card.Professions)))
            {
                return true;
            }
        }

        return false;
    }

    private static bool BeginsAtTwo(List<IdentityRes> own, List<IdentityRes> others)
    {
        foreach (IdentityRes identity in own)
        {
            if (identity.Effects is [{ Num: 2 }, ..] && others.Contains(identity))
            {
                return true;
            }
        }

        return false;
    }
}
