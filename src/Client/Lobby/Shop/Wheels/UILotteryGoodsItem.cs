namespace Vexmoor.Client;

/// <summary>Something that comes with each turn that is bought.</summary>
public sealed class UILotteryGoodsItem : UILink
{
    public UIGoodsItem UIGoodsItem = null!;
    public SceneObject goLotterGive = null!;

    public void InitUI(GoodsData goodsData, bool isLotterGive)
    {
        UIGoodsItem.InitUI(goodsData, bDefCB: true);
        UIGoodsItem.SetShowName(true);
        goLotterGive.SetActive(isLotterGive);
    }
}
