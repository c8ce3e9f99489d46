namespace Vexmoor.Client;

// Pooled cells, for screens that do not hold them in their template.
public static partial class UIBattleHelper
{
    public static UIGoodsItem? GetUIGoodsItem() => TakeCell<UIGoodsItem>();

    public static UIHeadBoxItem? GetUIHeadBoxItem() => TakeCell<UIHeadBoxItem>();

    private static T? TakeCell<T>()
        where T : UILink => GameObjectPoolMgr.Alloc(ResourceConfigAttribute.GetResouceKey<T>())?.GetComponent<T>();
}
