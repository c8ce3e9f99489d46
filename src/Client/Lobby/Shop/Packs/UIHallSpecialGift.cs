namespace Vexmoor.Client;

/// <summary>One gift pack on a screen of its own, with each thing in it shown large.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallSpecialGift")]
public sealed class UIHallSpecialGift : UIMenu<UIHallSpecialGift>
{
    public Text textComment = null!;
    public Text textPack = null!;
    public Image picBox = null!;
    public GoodsCards Contents = null!;
    public GiftPrice GiftPrice = null!;

    private GoodsDetail? _pack;

    public static void OpenUI(object? arg)
    {
        if (arg is GoodsDetail)
        {
            HallSpecialGiftState.Enter(arg);
        }
    }

    public static void ShowUI(object? arg) => ShowWith(window => window.InitUI(arg));

    /// <summary>Without a pack, or with the same, the screen stays as it is.</summary>
    public void InitUI(object? arg)
    {
        if (arg is not GoodsDetail pack || ReferenceEquals(pack, _pack))
        {
            return;
        }

        _pack = pack;
        textComment.Value = Localization.GetCfgText(pack.Name);
        textPack.Value = Localization.GetCfgText(pack.Desc);
        picBox.Sprite = UIAtlasManager.Instance.LoadSprite(pack.Icon);
        GiftPrice.Show(pack);
        Contents.Show(GoodsData.Of(pack.Awards));
    }

    public void OnClose()
    {
        HallState.GoBack();
        Close();
    }

    protected override void OnInitialize() => BagDataMgr.Instance.DataChangeDlg += Contents.Refresh;

    protected override void OnUninitialize() => BagDataMgr.Instance.DataChangeDlg -= Contents.Refresh;
}
