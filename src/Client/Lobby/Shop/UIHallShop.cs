namespace Vexmoor.Client;

/// <summary>The shop: the wheels that are open and the gift packs at the left, the chosen one's page beside them.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallShop")]
public sealed class UIHallShop : UIMenu<UIHallShop>
{
    private const string OpenedEventToken = "q7xk2d";
    private const float FadeSeconds = 0.5f;

    public UIAttachDropdown UIEggDropdown = null!;
    public UIAttachButton btnSpecialGiftShop = null!;
    public PageHost Panle = null!;
    public SceneObject Safe = null!;
    public SceneObject NothingOnSale = null!;

    private List<EggData> _eggs = [];
    private CanvasGroup _content = null!;
    private Tween? _fade;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    private static bool HasGifts => Bag.GalcGoodsInfoByType(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, out _);

    public static void OpenUI(object? arg = null)
    {
        if (!HallShopState.IsInstanceActive)
        {
            DestroyInstance();
            HallShopState.Enter(arg);
        }
    }

    /// <summary>A shop that is only hidden comes back as it was left.</summary>
    public static void ShowUI(object? arg)
    {
        if (HasInstance)
        {
            IsVisable = true;
        }
        else
        {
            ShowWith(shop => shop.InitUI(arg));
        }
    }

    /// <summary>Lists the wheels that are open now, and shows the first page.</summary>
    public void InitUI(object? arg)
    {
        Bag.GetEggData(out _eggs);
        UIEggDropdown.SceneObject.SetActive(_eggs.Count > 0);
        btnSpecialGiftShop.SceneObject.SetActive(HasGifts);
        int firstEgg = arg is AttachTab.EggCommon ? _eggs.FindIndex(egg => egg.Type != EGGTYPE.EGG_NULL) : 0;
        NothingOnSale.SetActive(_eggs.Count == 0 && !HasGifts);
        Panle.SceneObject.SetActive(!NothingOnSale.ActiveSelf);
        if (_eggs.Count > 0 && firstEgg >= 0)
        {
            ShowEgg(firstEgg);
        }
        else if (HasGifts)
        {
            ShowAttachBtn(AttachTab.SpecialGiftShop);
        }
    }

    public void ShowAttachBtn(uint tab)
    {
        UIEggDropdown.InitUI(null, null, () => ShowEgg(0));
        UIEggDropdown.SetFrameName("tongyong-yeqian-diyuan-01", "shangdian-niudanji_01");
        UpdateShopBtn(tab);
        Panle.Show(tab);
    }

    /// <summary>Fades all but the backdrop out while <paramref name="isOn"/>, for the wheel's reel, and in again after it.</summary>
    public void UpdateCanvasGroup(bool isOn)
    {
        // It stays active: a back button that came back later would take the key from the popup with the prizes.
        _fade?.Kill();
        _content.BlocksRaycasts = !isOn;
        _fade = Tween.To(this, () => _content.Alpha, alpha => _content.Alpha = alpha, isOn ? 0f : 1f, FadeSeconds)
            .From(isOn ? 1 : 0).SetUnscaled();
    }

    public void OnClose()
    {
        HallState.GoBack();
        Close();
    }

    protected override void OnInitialize()
    {
        _content = Safe.GetOrAddComponent<CanvasGroup>();
        Bag.DataChangeDlg += OnOffersChanged;
        PlatformBridge.Instance.TrackEvent(OpenedEventToken);
    }

    protected override void OnUninitialize()
    {
        Bag.DataChangeDlg -= OnOffersChanged;
        UIHallEggShop.DestroyInstance();
        UIHallLotteryConfirm.DestroyInstance();
    }

    // The shop may have been left while the reel ran.
    protected override void OnVisable()
    {
        _fade?.Kill();
        _content.Alpha = 1;
        _content.BlocksRaycasts = true;
    }

    // The tab comes with a restock, but stays when the last pack is sold.
    private void OnOffersChanged()
    {
        if (!HasGifts || btnSpecialGiftShop.SceneObject.ActiveSelf)
        {
            return;
        }

        btnSpecialGiftShop.SceneObject.SetActive(true);
        if (NothingOnSale.ActiveSelf)
        {
            InitUI(null);
        }
    }

    private void ShowEgg(int index)
    {
        AttachDropdown[] entries =
            [.. _eggs.Select((egg, i) => AttachDropdown.CreatAttachDropdown((uint)i, i == index, egg.Name, egg.Icon, isRedPoint: false))];
        UIEggDropdown.InitUI(entries, entry => ShowEgg((int)entry.attchTab), () => ShowEgg(0));
        UIEggDropdown.SetFrameName("tongyong-yeqian-diyuan-02", "shangdian-niudanji_02");
        UpdateShopBtn(AttachTab.None);
        if (_eggs[index].Type != EGGTYPE.EGG_NULL)
        {
            Panle.Show(AttachTab.EggCommon)?.InitUI(_eggs[index]);
        }
    }

    private void UpdateShopBtn(uint tab)
    {
        uint own = btnSpecialGiftShop.btnTab = AttachTab.SpecialGiftShop;
        btnSpecialGiftShop.InitUI(tab == own, UIAttachButton.GetIconNameByTab(own, tab == own), redPoint: false, ShowAttachBtn);
    }
}
