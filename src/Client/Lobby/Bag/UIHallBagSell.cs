/*
 * Builds the list of offers from the two filters and the "leave one" toggle. Each filter, toggle,
 * touch or bag change runs UpdateContent, which rebuilds the offers from the bag. The choice is
 * therefore kept as ids and looked up again, and a chosen offer that drops out of the list simply
 * stops being chosen.
 */
namespace Vexmoor.Client;

/// <summary>What the player may sell back, filtered by kind and quality.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIHallBagSell", true)]
public sealed class UIHallBagSell : UIAttach
{
    /// <summary>
    /// The order must match the options of ddQuality, whose index is used here; the first entry
    /// stands for no filter.
    /// </summary>
    private static readonly ITEMQUALITY[] Qualities = [0, ITEMQUALITY.WHITE, ITEMQUALITY.BLUE, ITEMQUALITY.PURPLE];

    public BagGrid Grid = null!;
    public BagDetails Details = null!;
    public Dropdown ddClass = null!;
    public Dropdown ddQuality = null!;
    public Toggle togLeaveOne = null!;
    public ButtonView BtnSell = null!;

    private readonly List<BagSellData> _offers = [];
    private GoodsIds? _chosenIds;

    public override uint param => AttachTab.BagSell;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    private BagSellData? Chosen => _offers.Find(offer => offer.Data.Ids == _chosenIds);

    public override void InitUI(object? arg)
    {
        // The label for all kinds replaces that of the first type, so option indexes still match
        // CanSellItemTypes.
        ddClass.Options = ["ItemType_All", .. BagDataMgr.CanSellItemTypes.Skip(1).Select(type => $"ItemType_{(int)type}")];
        ddQuality.Options = [.. Qualities.Select(quality => $"Bag_SellQua_{(int)quality}")];
        // Restored before the first fill, which already reads the toggle.
        togLeaveOne.SetSilently(AccountProfile.GetProfileInt(AccountProfileKey.GoodsSellLeaveOne) > 0);
        Bag.DataChangeDlg += UpdateContent;
        UpdateContent();
    }

    public void UpdateContent()
    {
        // Index 0 passes a value one above ORANGE, index 2 passes BLUE.
        ITEMQUALITY best = ddQuality.Value == 0 ? ITEMQUALITY.ORANGE + 1 : Qualities[ddQuality.Value];
        List<GoodsData> spares = Bag.GetCurSellGoodsData(BagDataMgr.CanSellItemTypes[ddClass.Value], best);
        // The toggle only affects stacks, so it is hidden when none is listed.
        togLeaveOne.SceneObject.SetActive(spares.Exists(static goods => goods.IsMultiply));
        _offers.Clear();
        foreach (GoodsData goods in spares)
        {
            // The first copy of what does not stack is never listed, so one is kept in any case.
            bool leavesOne = togLeaveOne.Value && goods.IsMultiply;
            // With the toggle on, a stack of 5 is listed as 4 and a stack of 1 drops to 0 and is
            // left out. With it off, 5 stays listed, and MostToSell holds back the one.
            goods.Count -= leavesOne ? 1 : 0;
            if (goods.Count > 0)
            {
                _offers.Add(new BagSellData(goods, leavesOne));
            }
        }

        Grid.Show(_offers.Select(offer => new BagPlace(offer.Data, offer.Data.Ids == _chosenIds, Bag.IsNewGetGoods(offer.Data.ID))));
        GoodsData? chosen = Chosen?.Data;
        Details.Show(chosen);
        if (chosen != null)
        {
            BtnSell.SceneObject.SetActive(chosen.CanSell);
            BagDetails.ShowYield(BtnSell, chosen);
        }
    }

    /// <summary>Touching the chosen offer again lets go of it.</summary>
    public void UpdateSellSelect(int index)
    {
        GoodsData goods = _offers[index].Data;
        // Has to come before UpdateContent, which reads the "new" marks again for the grid.
        Bag.RemoveNewGetGoods(goods.ID);
        _chosenIds = goods.Ids == _chosenIds ? null : goods.Ids;
        UpdateContent();
    }

    public void OnToggleLeaveOneChange(bool leavesOne)
    {
        AccountProfile.SetProfileInt(AccountProfileKey.GoodsSellLeaveOne, leavesOne ? 1 : 0);
        AccountProfile.Save();
        UpdateContent();
    }

    public void OnClickSell()
    {
        // With the toggle off, a stack of one can be chosen although MostToSell is 0; it gets the
        // same tip as no choice.
        if (Chosen is { MostToSell: > 0 } offer)
        {
            UIPopupBagSellSelect.Show(offer);
        }
        else
        {
            UIPopupTips.ShowLocalized("Bag_41");
        }
    }

    public void OnClickEquip() => FunctionSkip.OpenUI(Chosen?.Data);

    protected override void OnDestroy() => Bag.DataChangeDlg -= UpdateContent;
}
