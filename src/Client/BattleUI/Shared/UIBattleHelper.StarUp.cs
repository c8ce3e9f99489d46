namespace Vexmoor.Client;

// Which kinds of card the watched player could merge.
public static partial class UIBattleHelper
{
    private static readonly HashSet<ChessmanCardRes> CanStartUpCardSet = [];

    /// <summary>The kinds that can gain a star without a purchase, as of the last check.</summary>
    public static HashSet<ChessmanCardRes> CanPresenterStartUpCardSet { get; } = [];

    /// <summary>Searches all pieces, so it is called once after a frame's changes and not for each.</summary>
    public static void CheckChessmanCanStarUpTip()
    {
        if (BattleStuff.LockPlayer is not { BattleArea: { } area } player)
        {
            return;
        }

        ForgetStarUps();
        player.FindCanAssemblyChessmans(CanStartUpCardSet, includeShop: true, includeBattle: true);
        player.FindCanAssemblyChessmans(CanPresenterStartUpCardSet, includeShop: false, includeBattle: area.IsModifiable);
        UIBattleInfoPanel.Instance?.Fx_StoreStarup.SetActive(player.ShopCards.Exists(static card => CanStartUpCardSet.Contains(card.Res)));
        UIHeroSelectPanel.Instance.MarkStarUps(CanStartUpCardSet);
        UIChessmanPresenterPanel.Instance.MarkStarUps(CanStartUpCardSet);
    }

    internal static void ForgetStarUps()
    {
        CanStartUpCardSet.Clear();
        CanPresenterStartUpCardSet.Clear();
    }
}
