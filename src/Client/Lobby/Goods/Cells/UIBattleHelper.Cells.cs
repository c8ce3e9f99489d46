/*
 * Takes cells from GameObjectPoolMgr by resource key and returns the wanted component, which can
 * be null, so callers must check it.
 */
namespace Vexmoor.Client;

// Pooled cells, for screens that do not hold them in their template.
public static partial class UIBattleHelper
{
    public static UIGoodsItem? GetUIGoodsItem() => TakeCell<UIGoodsItem>();

    public static UIHeadBoxItem? GetUIHeadBoxItem() => TakeCell<UIHeadBoxItem>();

    public static UIHeadBoxItem? CreatPlayerIconElement(BattlePlayer player)
    {
        UIHeadBoxItem? portrait = GetUIHeadBoxItem();
        portrait?.ShowPlayer(player.Data);
        return portrait;
    }

    public static UIDiscMoveItem? GetUIDiscMoveItem() => TakeCell<UIDiscMoveItem>("UI/Prefabs/Common/UIDiscMoveItem");

    public static UIRotatePanel? GetUIRotatePanelItem() => TakeCell<UIRotatePanel>("UI/Prefabs/Hall/UIRotatePanelItem");

    public static UIEggStore? GetUIEggStore() => TakeCell<UIEggStore>("UI/Prefabs/Hall/Shop/UIEggStore");

    /// <summary>
    /// Without a key, the one that ResourceConfigAttribute gives for T is used. Null comes back
    /// when the pool yields no object or the object carries no T.
    /// </summary>
    private static T? TakeCell<T>(string? key = null)
        where T : Component => GameObjectPoolMgr.Alloc(key ?? ResourceConfigAttribute.GetResouceKey<T>())?.GetComponent<T>();
}
