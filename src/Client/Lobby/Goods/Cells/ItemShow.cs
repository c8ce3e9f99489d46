namespace Vexmoor.Client;

/// <summary>Holds one goods cell without count and name under its child "panle": a place on the wheel's reel.</summary>
public sealed class ItemShow : UILink
{
    private static readonly Vector3 CellPlace = new(0, -35, 0);

    /// <summary>For the reel that owns the holder.</summary>
    public bool isShow;

    public Transform panle = null!;

    public UIGoodsItem? uIGoodsItem { get; private set; }

    public void InitUI(GoodsData? goodsData)
    {
        if (uIGoodsItem == null)
        {
            uIGoodsItem = UIBattleHelper.GetUIGoodsItem();
            uIGoodsItem?.Transform.Place(panle, CellPlace, Vector3.One, Quaternion.Identity);
        }

        if (goodsData != null)
        {
            uIGoodsItem?.InitUI(goodsData);
            uIGoodsItem?.SetShowCount(false);
            uIGoodsItem?.SetShowName(false);
        }
    }
}
