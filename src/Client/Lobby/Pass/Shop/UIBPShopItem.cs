/*
 * Draws one row of the pass shop and reports clicks on it. SetFillParam takes its BPShopData from
 * the list that UIHallBPShopView gives to the scroll view. A click hands the Id back to that view,
 * which refreshes the rows and so moves the selection mark.
 */
namespace Vexmoor.Client;

/// <summary>An entry of the pass shop.</summary>
public sealed class UIBPShopItem : Component, IScrollViewFillItem
{
    public CardView Card = null!;
    public Text CountText = null!;
    public Text BuyNumberText = null!;
    public SceneObject LockObj = null!;

    private BPShopData? _shopData;

    private UIHallBPShopView View => field ??= GetComponentInParent<UIHallBPShopView>()!;

    public void SetFillParam(object? p, int idx)
    {
        _shopData = p as BPShopData;
        if (_shopData is not { GoodsData: { } goods } entry)
        {
            return;
        }

        string note = entry.IsUnlock ? entry.RefreshTypeTxt : Localization.GetText("BattlePassport_Tips_26", entry.LvLimit);
        Card.Show(goods.GetSprite(), goods.QualityIndex(), goods.Name, note);
        Card.ShowPrice(UIHallBPShopView.CoinOf(entry), entry.Consume.Count);
        Card.IsSelected = entry.Id == View.CurSelectId;
        CountText.Value = goods.Count > 1 ? NumberText.Of(goods.Count) : "";
        // Progress needs an unlocked entry with a limit above 0; otherwise the text is cleared, so
        // that a reused row keeps no old value.
        BuyNumberText.Value = entry is { IsUnlock: true, BuyLimit: > 0 } ? entry.BuyProgressTxt : "";
        LockObj.SetActive(!entry.IsUnlock);
    }

    public void OnClickItem() => View.UpdateCurSelectItem(_shopData!.Id);
}
