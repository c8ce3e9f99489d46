/*
 * Offers the packs for a first purchase and shows what the chosen one holds. Enabling the page
 * subscribes UpdateFirstChargeContent to payments and data changes and runs it once; it decides
 * between the normal pair and the supply pack, and ChoosePackage draws the result from the pack's
 * charge row. CurChosenPackage is shared by nearly all of this: ChoosePackage sets it before
 * calling its helpers, which read it, and OnClickBuyPackage pays for whatever it names.
 */
using static Vexmoor.Client.ActivitiesDataMgr;

namespace Vexmoor.Client;

/// <summary>The page of the packs for a first purchase: two to choose from, and after the smaller one the pack that completes it.</summary>
[ResourceConfig("UI/Prefabs/Hall/Activities/UIHallFirstChargeActivity")]
public sealed class UIHallFirstChargeActivity : UIAttach
{
    private const string Cooldown = "FirstCharge";
    private const float CooldownMs = 5000;

    public SceneObject PnlNormal = null!;
    public Button btnKnightPackage = null!;
    public Button btnKnightPackagePlus = null!;
    public Text txtHeadline = null!;
    public Text txtPitch = null!;
    public Image picPack = null!;
    public UIGoodsItem goodsItem = null!;
    public UIAwardShow UIAwardShow = null!;
    public ButtonView btnBuy = null!;

    public override uint param => AttachTab.FirstChargeActivity;

    /// <summary>
    /// 0 until the first choice, which UpdateFirstChargeContent takes as a sign to pick a pack.
    /// </summary>
    public int CurChosenPackage { get; private set; }

    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    private ViewList<UIGoodsItem> Cells => field ??= new(goodsItem);

    public void ChoosePackage(int package)
    {
        CurChosenPackage = package;
        ShowTab(btnKnightPackage, KNIGHT_PACKAGE);
        ShowTab(btnKnightPackagePlus, KNIGHT_PACKAGE_PLUS);
        ChargeData? charge = Events.GetChargeDataByPrivatePara(package);
        btnBuy.SceneObject.SetActive(charge != null);
        // Without a charge row the tabs are already redrawn and the buy button is hidden; picture,
        // texts and rewards keep what they showed before.
        if (charge == null)
        {
            return;
        }

        btnBuy.Label.SetKey("Activity_BuyFor", ShopMgr.Instance.GetChannelInfoByChargeData(charge));
        picPack.Sprite = UIAtlasManager.Instance.LoadSprite(charge.Icon);
        ShowSalesTexts(charge);
        SetExtraRewards(charge);
    }

    public void OnClickBuyPackage()
    {
        // The cooldown is asked last, so a press without a charge row does not reach it.
        if (Events.GetChargeDataByPrivatePara(CurChosenPackage) is { } charge && Util.OperateCD.IsOperate(Cooldown, CooldownMs))
        {
            ShopPayment.StartPay(charge);
        }
    }

    protected override void OnEnable()
    {
        Events.OnPaySuccess += UpdateFirstChargeContent;
        Events.DataChgDlg += UpdateFirstChargeContent;
        UpdateFirstChargeContent();
    }

    protected override void OnDisable()
    {
        Events.OnPaySuccess -= UpdateFirstChargeContent;
        Events.DataChgDlg -= UpdateFirstChargeContent;
    }

    private static string NameOf(ChargeData charge) => Utility.GetChargeComment(Localization.GetCfgText(charge.Desc));

    private void UpdateFirstChargeContent()
    {
        // Once the event has closed, the page stays as it is; UIHallActivities hears the same two
        // events and sees to the switch.
        if (!Events.IsFirstChargeActivityAvaliable)
        {
            return;
        }

        bool isSupply = Events.IsKnightPackageSupplyAvaliable();
        PnlNormal.SetActive(!isSupply);
        // Chooses only if nothing is chosen or the choice belongs to the other group. With the
        // plus pack chosen and no supply on offer, false != false fails and the player's choice
        // survives the refresh; when the supply pack opens, true != false switches to it.
        if (CurChosenPackage == 0 || isSupply != (CurChosenPackage == KNIGHT_PACKAGE_SUPPLY))
        {
            ChoosePackage(isSupply ? KNIGHT_PACKAGE_SUPPLY : KNIGHT_PACKAGE);
        }
    }

    private void ShowTab(Button tab, int package)
    {
        ChargeData? charge = Events.GetChargeDataByPrivatePara(package);
        tab.SceneObject.SetActive(charge != null);
        tab.GetComponentInChildren<Text>()!.Value = charge == null ? "" : NameOf(charge);
        tab.GetComponent<Image>()!.Sprite =
            UIAtlasManager.Instance.LoadSprite(package == CurChosenPackage ? "shouchong-anniudiban_02" : "shouchong-anniudiban_01");
    }

    private void ShowSalesTexts(ChargeData charge)
    {
        // The stem of the text keys: for the smaller pack in Chinese, the headline is
        // Activity_KnightPackage2, and the pitch joins Activity_KnightPackage3 with
        // Activity_KnightPackage1, which both packs share. The supply pack has keys of its own and
        // does not use the stem.
        string keys = CurChosenPackage == KNIGHT_PACKAGE ? "Activity_KnightPackage" : "Activity_KnightPackagePlus";
        if (CurChosenPackage == KNIGHT_PACKAGE_SUPPLY)
        {
            txtHeadline.Value = NameOf(charge);
            txtPitch.Key = "Activity_SupplyPitch";
        }
        else if (Localization.IsCurrentLanguageTypeIsChines)
        {
            txtHeadline.Key = keys + "2";
            txtPitch.Value = Localization.GetText(keys + "3") + "\n" + Localization.GetText("Activity_KnightPackage1");
        }
        else
        {
            txtHeadline.Key = keys + "NoneCN1";
            txtPitch.Key = keys + "NoneCN2";
        }
    }

    // The pack's avatar or board stands on the stage; all else, its donuts too, gets a cell.
    private void SetExtraRewards(ChargeData charge)
    {
        List<GoodsData> goods = GoodsData.Of(charge.Awards);
        ITEMTYPE featuredType = CurChosenPackage == KNIGHT_PACKAGE ? ITEMTYPE.CHESS_PLAYER_SKIN : ITEMTYPE.SCENE;
        // If the pack holds nothing of the wanted type, its first goods are featured instead; an
        // empty pack hides the stage.
        GoodsData? featured = goods.Find(each => each.Type == featuredType) ?? goods.FirstOrDefault();
        UIAwardShow.SceneObject.SetActive(featured != null);
        if (featured != null)
        {
            // Taken out before the cells are filled, or the featured goods would appear twice.
            goods.Remove(featured);
            UIAwardShow.InitUI(featured);
        }

        // Both amounts share one cell: 60 and 6 show as 66, and a sum of 0 adds no cell.
        int donuts = (int)(charge.Diamond + charge.ExtraDiamond);
        if (donuts > 0 && GoodsData.Create(GoodsData.GetGoodsData(0, ITEMTYPE.DIAMOND)?.BaseData, donuts) is { } money)
        {
            goods.Add(money);
        }

        Cells.Show(goods, (cell, each) =>
        {
            cell.InitUI(each, bDefCB: true);
            cell.SetShowCount(each.Count > 1);
        });
    }
}
