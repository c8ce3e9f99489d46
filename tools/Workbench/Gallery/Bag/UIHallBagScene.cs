/*
 * Shows the bag, its selling page and its popups, each public method one state of them. Props and
 * Empty change what the player owns before the window opens, while the popups go through InTheBag,
 * which opens the props page beneath them and wraps an owned item for them.
 */
namespace Vexmoor.Workbench;

public sealed class UIHallBagScene : HallScene
{
    private const uint Chest = 3503;

    protected internal override float SettleSeconds => 1.5f;

    public void Props()
    {
        foreach (GoodsData prop in BagDataMgr.PropsItemTypes.SelectMany(type => GoodsData.Create(type, onlyOne: false)!))
        {
            // Gives counts from 1 to 7 that depend only on the id, so they are the same each time:
            // 3503 gets 4.
            BagDataMgr.Instance.AddGoods(prop.ID, 0, (int)prop.ID % 7 + 1);
        }

        BagDataMgr.Instance.AddNewGetGoods(ITEMTYPE.RAND_CHEST, Chest);
        UIHallBag.OpenUI(AttachTab.BagProps);
    }

    public void Spares()
    {
        UIHallBag.OpenUI(null);
        UIHallBag.Instance.Pages.Find<UIHallBagSell>()!.UpdateSellSelect(1);
    }

    public void Empty()
    {
        EnterHall(login => login.Items.Clear());
        UIHallBag.OpenUI(null);
    }

    public void Sell() => UIPopupBagSellSelect.Show(InTheBag(3051));

    public void Use() => UIPopupBagPropsSelect.Show(InTheBag(3001));

    public void OpenChests() => UIPopupBagUseBox.OpenChests(InTheBag(3501).goodsData);

    public void Contents() => UIHallRandomBox.OpenUI(InTheBag(Chest));

    /// <summary>
    /// The id has to be one that the player owns after login, since the lookup's result is used
    /// without a check.
    /// </summary>
    private static BagPropsData InTheBag(uint id)
    {
        UIHallBag.OpenUI(AttachTab.BagProps);
        return BagPropsData.CreatItem(BagDataMgr.Instance.GetGoodsData(id)!, isChoose: true, isNew: false, param: true);
    }
}
