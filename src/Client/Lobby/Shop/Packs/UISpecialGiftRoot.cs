/*
 * Shows one gift pack as an entry of a scroll list, with its pictures, texts, price and a cell for
 * each award. The list hands the pack to SetFillParam, which keeps it so that a tap opens the same
 * pack on its own screen.
 */
namespace Vexmoor.Client;

/// <summary>A gift pack in the shop's list.</summary>
public sealed class UISpecialGiftRoot : UILink, IScrollViewFillItem
{
    public Image picBack = null!;
    public Image picBox = null!;
    public SceneObject goEffent1 = null!;
    public SceneObject goEffent2 = null!;
    public Text textTitleName = null!;
    public Text textTitleDes = null!;
    public Text textDes = null!;
    public UIGoodsItem Goods = null!;
    public GiftPrice GiftPrice = null!;

    private GoodsDetail? _pack;

    private ViewList<UIGoodsItem> Cells => field ??= new(Goods);

    public void SetFillParam(object? p, int idx)
    {
        // A refill with the same object ends here, so a pack changed in place would not be
        // redrawn.
        if (p is not GoodsDetail pack || ReferenceEquals(pack, _pack))
        {
            return;
        }

        _pack = pack;
        picBox.Sprite = UIAtlasManager.Instance.LoadSprite(pack.Icon);
        picBack.Sprite = UIAtlasManager.Instance.LoadSprite(pack.Background);
        goEffent1.SetActive(pack.Background == "shangdian_libao_01");
        goEffent2.SetActive(pack.Background == "shangdian_libao_02");

        // Splits at a full-width or plain colon: "A: B" gives the heading "A" and the text "B".
        // Without a colon the text is empty, and a third part is not shown.
        string[] description = Localization.GetCfgText(pack.Desc).Split(['：', ':'], StringSplitOptions.TrimEntries);
        textTitleName.Value = Localization.GetCfgText(pack.Name);
        textTitleDes.Value = description[0];
        textDes.Value = description.ElementAtOrDefault(1) ?? "";
        GiftPrice.Show(pack);
        Cells.Show(GoodsData.Of(pack.Awards), (cell, goods) =>
        {
            cell.InitUI(goods, bDefCB: true);
            cell.SetShowCount(goods.Count > 1);
        });
    }

    public void OpenPack() => UIHallSpecialGift.OpenUI(_pack);
}
