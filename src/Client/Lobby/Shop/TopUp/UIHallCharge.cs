/*
 * Lists the donut packs in rows and lets delivered donuts fly to the wallet. Opening goes through
 * HallChargeState, which makes the screen visible; OnVisable then fills the list, and changes of
 * the shop data fill it again. From initialisation to teardown the screen listens to the shop and
 * payment managers.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>The top-up screen: packs of donuts for real money.</summary>
[ResourceConfig("UI/Prefabs/Hall/Charge/UIHallCharge")]
public sealed class UIHallCharge : UIMenu<UIHallCharge>
{
    private const int PacksInARow = 4;

    public ScrollViewFiller Packs = null!;
    public Wallet Wallet = null!;
    public SceneObject NothingOnSale = null!;

    private Routine? _flight;

    public static void OpenUI(object? arg = null)
    {
        if (!HallChargeState.IsInstanceActive)
        {
            HallChargeState.Enter(arg);
        }
    }

    public void OnClose() => HallState.GoBack();

    public Transform GetDonutsTransform() => Wallet.Donuts.Coin.Transform;

    public void UpdateItems()
    {
        // Ten packs make rows of 4, 4 and 2. No packs make no rows, which turns the notice on.
        List<ChargeData[]> rows = [.. ShopMgr.Instance.GetChargeDatas(isForStore: true).Chunk(PacksInARow)];
        NothingOnSale.SetActive(rows is []);
        Packs.ItemsParams = rows;
        Packs.RefreshItems();
    }

    protected override void OnInitialize()
    {
        ShopMgr.Instance.OnShopDataChange += UpdateItems;
        PayManager.Instance.Delivered += OnDelivered;
    }

    protected override void OnUninitialize()
    {
        ShopMgr.Instance.OnShopDataChange -= UpdateItems;
        PayManager.Instance.Delivered -= OnDelivered;
        UIPopupAwardFly.DestroyInstance();
        // The bias belongs to the bag manager and outlasts this screen. Left set by an interrupted
        // flight, it would keep the shown count too low.
        BagDataMgr.Instance.DonutsShowBias = 0;
    }

    protected override void OnVisable() => UpdateItems();

    private void OnDelivered(CSNtfPay delivery)
    {
        // Adds up all donut awards of the delivery, so 50 and 10 fly as 60; a sum of zero starts
        // no flight.
        if (delivery.DiamondAwards.Sum(award => award.Count) is > 0 and var donuts)
        {
            StartRoutine(ref _flight, FlyDonuts((int)donuts));
        }
    }

    private IEnumerator FlyDonuts(int count)
    {
        // They are in the bag already, and the counter would show them before they arrive.
        BagDataMgr.Instance.DonutsShowBias = -count;
        yield return UIPopupAward.Closed;
        UIPopupAwardFly.ShowCandy(count, Wallet.Donuts.Coin.Sprite, Vector3.Zero, GetDonutsTransform(), ITEMTYPE.DIAMOND);
    }
}
