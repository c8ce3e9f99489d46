namespace Vexmoor.Client;

/// <summary>What the cells of the wardrobe do with an item or an avatar.</summary>
public static class Outfit
{
    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <summary>An avatar is new while the skin that it shows is.</summary>
    public static bool IsNew(GoodsData goods) =>
        goods is GoodsDataChessPlayer avatar ? Bag.IsNewGoods(avatar.CurrentSkinId) : Bag.IsNewGoods(goods.ID, goods.InstanceId);

    public static void MarkSeen(GoodsData goods) =>
        Bag.AddToGotGoods((goods as GoodsDataChessPlayer)?.CurrentSkinId ?? goods.ID, goods.InstanceId, bSave: true);

    /// <summary>Puts it on, or takes it off if it is in use, as far as its kind allows. An avatar only makes way for another.</summary>
    /// <param name="onPutOn">Gets the answer to putting it on.</param>
    public static void Toggle(GoodsData goods, CSTcpMsg.Callback? onPutOn = null)
    {
        if (!goods.IsValid)
        {
            return;
        }

        if (goods is GoodsDataChessPlayer)
        {
            if (!goods.IsUsing)
            {
                Bag.ReqEquipChessPlayer(goods.ID, onPutOn);
            }
        }
        else if (!goods.IsUsing)
        {
            if (Bag.CheckGoodsCanEquip(goods.Type, goods.ID, goods.InstanceId, bShowTips: true))
            {
                Bag.ReqGoodsSetting(goods.ID, onPutOn);
            }
        }
        else if (Bag.CheckGoodsCanUnequip(goods.Type, goods.ID, goods.InstanceId, bShowTips: true))
        {
            Bag.ReqGoodsCancelSetting(goods.ID);
        }
    }
}
