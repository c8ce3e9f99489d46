namespace Vexmoor.Workbench;

/// <summary>The screens on which things are put on.</summary>
public sealed class WardrobeScene : HallScene
{
    public void Portraits() => Show(ITEMTYPE.HEAD_PIC);

    public void Frames() => Show(ITEMTYPE.HEAD_PIC_FRAME);

    public void Emotes() => Show(ITEMTYPE.EMOTION);

    public void Bubbles() => Show(ITEMTYPE.CHAT_BUBBLE);

    public void Banners() => Show(ITEMTYPE.CHAT_DANMAKU);

    public void Hits() => Show(ITEMTYPE.CHESS_EFFECTS);

    public void Stars() => Show(ITEMTYPE.CHESS_COMBINE_EFFECT);

    public void Streaks() => Show(ITEMTYPE.STREAK_WIN_TOOLTIP);

    public void Boards() => Show(ITEMTYPE.SCENE);

    public void Avatars() => Show(ITEMTYPE.CHESS_PLAYER_SKIN);

    public void TownPreview() => UIHallScenePreview.OpenUI(Last(ITEMTYPE.SCENE).ModelPath);

    public void BoardPreview() => UIHallScenePreview.OpenUI(Last(ITEMTYPE.SCENE).ModelRes);

    private static GoodsData Last(ITEMTYPE type) => Obtainable(type)[^1];

    // What only computer players have repeats the picture of an earlier item.
    private static List<GoodsData> Obtainable(ITEMTYPE type) =>
        [.. GoodsData.Create(type, onlyOne: false)!.DistinctBy(goods => goods.BaseData!.Icon)];

    // The player has the whole kind, and the last of it is new.
    private static void Show(ITEMTYPE type)
    {
        BagDataMgr bag = BagDataMgr.Instance;
        List<GoodsData> all = Obtainable(type);
        all.FindAll(goods => bag.GetGoodsData(goods.ID) == null).ForEach(goods => bag.AddGoods(goods.ID, 0, 1));
        bag.AddToNewGoods(type, all[^1].ID, 0);
        Util.OperateCD.RemoveOperate("GeneralSetting");
        FunctionSkip.OpenUI(all[1]);
    }
}
