/*
 * Shows the wheel passed to InitUI with its ticket count, banner and featured prizes. While
 * enabled, the page listens to the bag: changes refresh the numbers, and a list of won awards
 * fades the shop out and opens the reel's window. That window gets a callback which sets the
 * shop's fade and destroys the window. The handlers do nothing until a wheel has been set, as
 * enabling the page already calls one of them.
 */
namespace Vexmoor.Client;

/// <summary>The shop's page of one wheel: its banner, the prizes that it features, and one of them large.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallEggCommon")]
public sealed class UIHallEggCommon : UIAttach
{
    public UIEggInfo UIEggInfo = null!;
    public GoodsCards Prizes = null!;
    public SceneObject btnPicLeft = null!;
    public SceneObject btnPicRight = null!;
    public CurrencyView Tickets = null!;

    private EggData? _egg;
    private GoodsData? _ticket;

    public override uint param => AttachTab.EggCommon;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public override void InitUI(object? arg)
    {
        if (arg is not EggData egg)
        {
            return;
        }

        _egg = egg;
        // The first award in this list serves as the ticket. A wheel without one hides the ticket
        // counter and gives the banner null.
        _ticket = egg.BuyHeadPicGiveAwards is [var ticket, ..] ? GoodsData.GetGoodsData(ticket.Id) : null;
        Tickets.SceneObject.SetActive(_ticket != null);
        Tickets.Coin.Sprite = _ticket?.GetSprite();
        Tickets.Amount.SetAtOnce(Bag.GetGoodsCount(_ticket?.ID ?? 0));
        UIEggInfo.InitUI(egg, _ticket);

        IReadOnlyList<GoodsData> featured = CfgDataMgr.Instance.GetGoodsDatasByEggId(egg.Id, disShow: true) ?? [];
        Prizes.Show(featured);
        // With one prize or none there is nothing to step through.
        btnPicLeft.SetActive(featured.Count > 1);
        btnPicRight.SetActive(featured.Count > 1);
    }

    public void Step(int places) => Prizes.Choose(Prizes.GoodIndex + places);

    public void ExplainTicket() => UIPopupTipsExt.ShowItem(Tickets.SceneObject, _ticket?.Name, _ticket?.Des, eTipsPos.Below);

    public void ShowRules()
    {
        if (_egg != null)
        {
            UIPopupRules.ShowLocalized(Localization.GetCfgText(_egg.Desc), _egg.Desc);
        }
    }

    protected override void OnEnable()
    {
        Bag.DataChangeDlg += OnBagChanged;
        Bag.LoginDlg += OnBagChanged;
        Bag.DataEggStoreChangeDlg += OnChangeAwardDlg;
        OnBagChanged();
    }

    /// <summary>
    /// Must mirror OnEnable: a handler left behind would open the reel for a page that is no longer
    /// enabled, and one more for each time it was enabled again.
    /// </summary>
    protected override void OnDisable()
    {
        Bag.DataChangeDlg -= OnBagChanged;
        Bag.LoginDlg -= OnBagChanged;
        Bag.DataEggStoreChangeDlg -= OnChangeAwardDlg;
    }

    private static void FadeShop(bool isOut)
    {
        if (UIHallShop.HasInstance)
        {
            UIHallShop.Instance.UpdateCanvasGroup(isOut);
        }
    }

    private void OnBagChanged()
    {
        if (_egg != null)
        {
            Tickets.Amount.Value = Bag.GetGoodsCount(_ticket?.ID ?? 0);
            UIEggInfo.Refresh();
            Prizes.Refresh();
        }
    }

    private void OnChangeAwardDlg(List<AppendAward> awards)
    {
        // An empty list has no prize to reveal, so neither the fade nor the reel starts.
        if (_egg == null || awards is [])
        {
            return;
        }

        FadeShop(true);
        UIHallEggShop.OpenUI(awards, _egg.Id, isOut =>
        {
            // False brings the shop's content back and lets it take taps again.
            FadeShop(isOut);
            UIHallEggShop.DestroyInstance();
        });
    }
}
