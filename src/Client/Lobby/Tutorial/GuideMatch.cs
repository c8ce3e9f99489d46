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

    /// <summary>The first item in the first row of the depot's list.</summary>
    public static UIEquipElement? FirstEquip =>
        UIBattleEquipPanel.Instance.ScrollFiller.ActiveItems is [UIEquipLabel { EquipViews: [{ EquipSrc: not null } first, ..] }, ..]
            ? first
            : null;

    public static bool OffersStarUp(HeroCardElement slot) => slot is { Data: not null, MountView.IsPresenterStarUp: true };

    public static BattlePlayer? FindPlayer(uint id) => Context.PlayerMgr.GetPlayer(id);

    /// <summary>The last card of that piece in the shop; 0 stands for any piece.</summary>
    public static UIBattleHeroCardElement? FindOffer(uint entityResId)
    {
        for (int i = ShopSlots.Count - 1; i >= 0; i--)
        {
            if (IsPiece(ShopSlots[i].Data, entityResId))
            {
                return ShopSlots[i];
            }
        }

        return null;
    }

    public static bool IsPiece(ChessmanCardData? card, uint entityResId) =>
        card != null && (entityResId == 0 || card.Res.EntityResId == entityResId);
}
