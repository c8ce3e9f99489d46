/*
 * Keeps a grid of equipment and a tree of one piece in step. A click in the grid comes in through
 * ShowAllEquip and rebuilds the tree, while a tap in the tree comes back through FreshEquipShow
 * and moves the grid. Both set Chosen before refreshing the grid, because its cells compare
 * themselves with it as they are filled.
 */
namespace Vexmoor.Client;

/// <summary>All equipment in a grid, and the tree of the chosen one beside it.</summary>
public abstract class EquipmentPage : UIAttach
{
    public ScrollViewFiller ScrollView = null!;
    public UIEquipAnimCtrl UIEquipAnimCtrl = null!;

    /// <summary>What the grid marks.</summary>
    public EquipmentData? Chosen { get; private set; }

    private static List<EquipmentData> All => EquipmentResManager.Instance.EquipmentList;

    public override void InitUI(object? arg)
    {
        ScrollView.ItemsParams = All;
        if (All is [var first, ..])
        {
            ShowAllEquip(first);
        }
    }

    public void ShowAllEquip(EquipmentData equipment)
    {
        Chosen = equipment;
        UIEquipAnimCtrl.FreshView(equipment, FreshEquipShow);
        ScrollView.RefreshItems();
    }

    private void FreshEquipShow(EquipmentData equipment)
    {
        Chosen = equipment;
        // The tapped node's cell may be scrolled out of sight, unlike one that was clicked in the
        // grid itself.
        ScrollView.SkipToIndex(All.IndexOf(equipment));
        ScrollView.RefreshItems();
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBookEquip")]
public sealed class UIPicBookEquip : EquipmentPage
{
    public override uint param => AttachTab.PicBookEquip;
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBookBattleEquip")]
public sealed class UIPicBookBattleEquip : EquipmentPage
{
    public override uint param => AttachTab.PicBookBattleEquip;
}
