/*
 * Shows one chest's possible prizes and, if it is owned, how many can be opened. OpenUI enters the
 * hall state, which calls ShowUI to fill the window. The prizes are set once per chest, while the
 * count follows every bag change.
 */
namespace Vexmoor.Client;

/// <summary>Everything that a chest may hold, and the way to open those that the player has.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIHallRandomBox", true)]
public sealed class UIHallRandomBox : UIMenu<UIHallRandomBox>
{
    public GoodsCards Prizes = null!;
    public SceneObject goEmpty = null!;
    public Text textTitleBox = null!;
    public Image picBox = null!;
    public Text textComment = null!;
    public SceneObject BtnOpen = null!;

    private BagPropsData? _chest;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <summary>
    /// Looked up in the bag on each read, so the count is current. For a preview it is null, which
    /// hides the open button and makes OpenChests do nothing.
    /// </summary>
    private GoodsData? Owned => _chest is { param: true } ? Bag.GetGoodsData(_chest.goodsData.Ids) : null;

    /// <param name="arg">The chest's <see cref="BagPropsData"/>; without its <c>param</c> it is only a preview.</param>
    public static void OpenUI(object? arg)
    {
        if (arg is BagPropsData)
        {
            HallRandomBoxState.Enter(arg);
        }
    }

    public static void ShowUI(object? arg) => ShowWith(window => window.InitUI(arg as BagPropsData));

    public void OnBtnOpenBox() => UIPopupBagUseBox.OpenChests(Owned);

    public void OnRules() => UIPopupRules.ShowLocalized(Localization.GetText("Bag_RandomBox"), "Bag_RandomBox");

    public void OnClose()
    {
        HallState.GoBack();
        Close();
    }

    /// <summary>
    /// Bound to the instance and not to its visibility, so the count is kept up to date while the
    /// screen is hidden.
    /// </summary>
    protected override void OnInitialize() => Bag.DataChangeDlg += UpdateBoxCount;

    protected override void OnUninitialize()
    {
        Bag.DataChangeDlg -= UpdateBoxCount;
        UIPopupRules.DestroyInstance();
    }

    private void InitUI(BagPropsData? chest)
    {
        // Coming back to the same chest keeps the filled list; a null argument changes nothing
        // either.
        if (chest == null || chest == _chest)
        {
            return;
        }

        _chest = chest;
        List<GoodsData> prizes = CfgDataMgr.Instance.GetAwardByBoxId(chest.goodsData.ID) ?? [];
        textTitleBox.Value = chest.goodsData.Name;
        picBox.Sprite = chest.goodsData.GetSprite();
        // Needs _chest to be set already, as Owned reads it.
        UpdateBoxCount();
        goEmpty.SetActive(prizes is []);
        Prizes.Show(prizes);
    }

    private void UpdateBoxCount()
    {
        int count = Owned?.Count ?? 0;
        BtnOpen.SetActive(count > 0);
        textComment.Value = count > 0 ? Localization.GetText("Bag_44", count) : "";
    }
}
