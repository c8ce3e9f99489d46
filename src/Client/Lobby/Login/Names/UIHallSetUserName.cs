namespace Vexmoor.Client;

/// <summary>A new player's name and portrait. Its page ends when the server has taken the name.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIHallSetUserName", true)]
public sealed class UIHallSetUserName : UIMenu<UIHallSetUserName>
{
    private const int PortraitsInView = 6;

    public NameField NameField = null!;
    public UIHeadItem UIHeadItem = null!;
    public ScrollView srPortraits = null!;

    private List<GoodsData> _portraits = [];

    private static BagDataMgr Bag => BagDataMgr.Instance;

    private ViewList<UIHeadItem> Cells => field ??= new(UIHeadItem);

    public void OnClickConfirm()
    {
        if (NameField.Check() is { } name)
        {
            SelfPlayerInfo.Instance.ReqModifyUserName(name);
            Bag.ReqGoodsShowRandom(HallRequestOptions.Lock);
        }
    }

    protected override void OnInitialize()
    {
        _portraits = [.. CfgDataMgr.Instance.CommonCfgInfo.DefaultHeadPics.Split(',')
            .Select(entry => uint.TryParse(entry, out uint id) ? GoodsData.Create(id, 0) : null).OfType<GoodsData>()];
        srPortraits.Horizontal = _portraits.Count > PortraitsInView;
        NameField.OnClickRandomName();

        // A player who comes back to this page finds the portrait that they chose.
        uint worn = SelfPlayerInfo.Instance.PlayerInfo.headIconId;
        if (_portraits.Count == 0 || _portraits.Exists(portrait => portrait.ID == worn))
        {
            ShowHeadIcon(worn);
            return;
        }

        OnChangeHeadIcon(_portraits[0].ID);
        ShowHeadIcon(_portraits[0].ID);
    }

    // Back to the login's buttons, as whoever took the wrong one has an account already.
    protected override void OnVisable() => BackKey.Add(UIAccountBind.LeaveAccount);

    protected override void OnInvisable() => BackKey.Remove(UIAccountBind.LeaveAccount);

    private void OnChangeHeadIcon(uint id)
    {
        // Where only one portrait can be in use, the new one takes the old one's place by itself.
        foreach (GoodsIds old in Bag.GetUsingGoodsIds(ITEMTYPE.HEAD_PIC).Reverse()
            .Where(old => Bag.CheckGoodsCanUnequip(ITEMTYPE.HEAD_PIC, old.Id, 0, bShowTips: false)).ToList())
        {
            Bag.ReqGoodsCancelSetting(old.Id, bShowTips: false, canRepeat: true);
        }

        Bag.ReqGoodsSetting(id, OnAnswer, bShowTips: false);

        void OnAnswer(CSTcpMsg? answer)
        {
            if (answer?.Rsp.ErrCode == RESULT.SUCCESS && IsAlive)
            {
                ShowHeadIcon(id);
            }
        }
    }

    private void ShowHeadIcon(uint id) =>
        Cells.Show(_portraits, (cell, portrait) => cell.InitUI(portrait, portrait.ID == id, OnChangeHeadIcon));
}
