namespace Vexmoor.Client;

/// <summary>Describes the goods that are chosen on a bag page: "Lobby/Bag/Details". The page adds its buttons.</summary>
public sealed class BagDetails : Component
{
    public SceneObject Chosen = null!;
    public SceneObject Hint = null!;
    public Image Pennant = null!;
    public Image Glow = null!;
    public Image Picture = null!;
    public Text txtName = null!;
    public Text txtCount = null!;
    public Text txtKind = null!;
    public Text textComment = null!;

    /// <summary>Without goods it only shows its hint.</summary>
    public void Show(GoodsData? goods)
    {
        Chosen.SetActive(goods != null);
        Hint.SetActive(goods == null);
        if (goods == null)
        {
            return;
        }

        Pennant.Sprite = QualityLook.Pennant(goods.QualityIndex());
        Glow.Color = goods.GlowColor();
        Picture.Sprite = goods.GetSprite();
        txtName.Value = goods.Name;
        txtCount.SetKey("Bag_Times", NumberText.Of(goods.Count));
        txtKind.Value = $"{goods.QualityText} · {goods.TypeText()}";
        txtKind.Color = goods.NameColor();
        textComment.Value = goods.Des;
    }

    /// <summary>Puts what one copy sells for on a button.</summary>
    public static void ShowYield(ButtonView button, GoodsData goods)
    {
        if (goods.BaseData?.ConvertAwards is [var first, ..])
        {
            button.ShowPrice(first.Count, first.Id == CfgDataMgr.Instance.GetItemIdByType(ITEMTYPE.MONEY)
                ? Assets.Load<Sprite>("icon/candy")
                : GoodsData.GetGoodsSprite(first.Id));
        }
        else
        {
            button.HidePrice();
        }
    }
}
