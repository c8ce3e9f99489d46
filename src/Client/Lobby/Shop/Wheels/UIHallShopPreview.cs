/*
 * Takes a wheel's goods already grouped by item type, orders the groups by the tables' sort value,
 * lowest first, and hands each to a row that sorts and shows its own goods.
 */
namespace Vexmoor.Client;

/// <summary>Everything that a wheel can give, by kind.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallShopPreview")]
public sealed class UIHallShopPreview : UIMenu<UIHallShopPreview>
{
    public UIItemPreviewRoot UIItemPreviewRoot = null!;

    private ViewList<UIItemPreviewRoot> Rows => field ??= new(UIItemPreviewRoot);

    public static void OpenUI(uint eggId) => ShowWith(window => window.InitUI(eggId));

    public void InitUI(uint eggId)
    {
        CfgDataMgr tables = CfgDataMgr.Instance;
        Rows.Show(tables.GetDicGoodDataByEggId(eggId).OrderBy(kind => tables.GetSortByType(kind.Key)),
            (row, kind) => row.InitUI(kind.Key, kind.Value));
    }
}
