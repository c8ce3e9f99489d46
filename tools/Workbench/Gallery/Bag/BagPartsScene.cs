namespace Vexmoor.Workbench;

/// <summary>The plain row of owned items, the cell with its own button, the small portrait and the tip of awards.</summary>
public sealed class BagPartsScene : WindowScene
{
    public void All()
    {
        MadeUpPlayer.LogIn();
        UILink page = Assets.Load<Template>("Gallery/BagParts")!.Instantiate().GetComponent<UILink>()!;
        IReadOnlyList<GoodsData> portraits = BagDataMgr.Instance.GetGoodsDatas(ITEMTYPE.HEAD_PIC);
        page.Get<UIBagRowItem>("Row")!.SetFillParam(portraits.Take(3).ToList(), 0);
        page.Get<UIEquipItem>("Equip")!.InitUI(portraits[1], null);
        page.Get<UIPortraitItem>("Portrait")!.Initialize(portraits[2].ID, cell => cell.Selected = !cell.Selected);
        Layout.RebuildNow(page.Transform);
        UIPopupGoodsTips.ShowAwards(page.Get("Anchor"), [new() { Id = 1000, Count = 300 }, new() { Id = 3001, Count = 2 }]);
    }
}
