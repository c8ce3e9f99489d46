namespace Vexmoor.Client;

/// <summary>The player's card: portrait, name, rank, level, and a mark for each bonus card that is running.</summary>
public sealed class CityMainPlayerButton : Component
{
    private const float BuffCheckSeconds = 0.25f;

    public UIHeadBoxItem HeadIcon = null!;
    public Image BadgeIcon = null!;
    public Text TextName = null!;
    public Text TextComment = null!;
    public Text TxtLv = null!;
    public SceneObject GoCandyUpBG = null!;
    public SceneObject GoExpUpBG = null!;
    public SceneObject GoRedPoint = null!;

    private readonly PlayerInfoMonitor _player = new();
    private long _candyEndTime, _expEndTime;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public void InitUI()
    {
        PlayerInfo player = SelfPlayerInfo.Instance.PlayerInfo;
        CupData? cup = CupDataMgr.Instance.GetCupDataByScore(player.MMR);
        HeadIcon.InitUI(player, () => GetComponentInParent<CityLeftPanel>()?.OnMainPlayerBtnClick());
        TextName.Value = player.UserName;
        BadgeIcon.Sprite = UIAtlasManager.Instance.LoadSprite(cup?.Icon2 ?? "tongyong_duanweiicon_02");
        TextComment.Value = cup == null ? "--" : Localization.GetCfgText(cup.Name);
        TxtLv.SetKey("Team_26", $" {player.Level}");
        GoRedPoint.SetActive(Bag.GetHallMainPortraitRedPointCnt() > 0);
    }

    public void OnShowExpBuffTips() =>
        ShowBuffTips(GoExpUpBG, Localization.GetText("Bag_Name_3001"), Localization.GetText("Bag_Buff_Des_3001", TimeUntil(_expEndTime)));

    public void OnShowCandyBuffTips() =>
        ShowBuffTips(GoCandyUpBG, Localization.GetText("Bag_Name_3051"),
            Localization.GetText("Bag_Buff_Des_3051", TimeUntil(_candyEndTime)));

    protected override void OnEnable()
    {
        Bag.BagNewGoodsChangeDlg += InitUI;
        Bag.NewGetGoodsDlg += InitUI;
        SelfPlayerInfo.Instance.LoginCallback += OnLogin;
        _player.Callback = _ => InitUI();
        OnLogin(null);
        RefreshBuffs();
        InvokeRepeating(RefreshBuffs, BuffCheckSeconds, BuffCheckSeconds);
    }

    protected override void OnDisable()
    {
        Bag.BagNewGoodsChangeDlg -= InitUI;
        Bag.NewGetGoodsDlg -= InitUI;
        SelfPlayerInfo.Instance.LoginCallback -= OnLogin;
        _player.Info = null;
        CancelInvoke();
    }

    private static string TimeUntil(long endTime) => Util.TimeToString((uint)Math.Max(0, endTime - Util.GetSvrUtcTime()));

    private static void ShowBuffTips(SceneObject mark, string? title, string text) =>
        UIPopupTipsExt.ShowItem(mark, title, text, eTipsPos.Below, isNeedShade: true);

    // Every login makes a new record of the player.
    private void OnLogin(CSRspLogin? login)
    {
        _player.Info = SelfPlayerInfo.Instance.PlayerInfo;
        InitUI();
    }

    private void RefreshBuffs()
    {
        GoCandyUpBG.SetActive(Bag.GetHasCandyBuffStart(out _candyEndTime));
        GoExpUpBG.SetActive(Bag.GetHasEXPBuffStart(out _expEndTime));
    }
}
