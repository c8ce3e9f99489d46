/*
 * Draws the player's card and redraws it as a whole through InitUI whenever the bag, the season or
 * the player's record changes. It listens only while enabled, and OnEnable draws at once to catch
 * up on changes made in the meantime. A tap on the portrait goes to the CityLeftPanel above it,
 * which opens or closes the list.
 */
namespace Vexmoor.Client;

/// <summary>The player's card: portrait, name, rank and level.</summary>
public sealed class CityMainPlayerButton : Component
{
    public UIHeadBoxItem HeadIcon = null!;
    public Image BadgeIcon = null!;
    public Text TextName = null!;
    public Text TextComment = null!;
    public Text TxtLv = null!;
    public SceneObject GoRedPoint = null!;

    private readonly PlayerInfoMonitor _player = new();

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public void InitUI()
    {
        PlayerInfo player = SelfPlayerInfo.Instance.PlayerInfo;
        // May be null when no cup fits the score; the badge then falls back to a fixed sprite.
        CupData? cup = CupDataMgr.Instance.GetCupDataByScore(player.MMR);
        HeadIcon.InitUI(player, () => GetComponentInParent<CityLeftPanel>()?.OnMainPlayerBtnClick());
        TextName.Value = player.UserName;
        BadgeIcon.Sprite = UIAtlasManager.Instance.LoadSprite(cup?.Icon2 ?? "tongyong_duanweiicon_02");
        TextComment.SetKey(cup?.Name);
        TxtLv.SetKey("Team_26", player.Level);
        GoRedPoint.SetActive(Bag.GetHallMainPortraitRedPointCnt() > 0);
    }

    protected override void OnEnable()
    {
        Bag.BagNewGoodsChangeDlg += InitUI;
        Bag.NewGetGoodsDlg += InitUI;
        SeasonMgr.Instance.DataChgDlg += InitUI;
        SelfPlayerInfo.Instance.LoginCallback += OnLogin;
        _player.Callback = _ => InitUI();
        // Does the first draw and points the monitor at the current record; the argument is not
        // read.
        OnLogin(null);
    }

    protected override void OnDisable()
    {
        Bag.BagNewGoodsChangeDlg -= InitUI;
        Bag.NewGetGoodsDlg -= InitUI;
        SeasonMgr.Instance.DataChgDlg -= InitUI;
        SelfPlayerInfo.Instance.LoginCallback -= OnLogin;
        // Lets go of the record; the next OnEnable sets the current one again through OnLogin.
        _player.Info = null;
    }

    // Every login makes a new record of the player.
    private void OnLogin(CSRspLogin? login)
    {
        _player.Info = SelfPlayerInfo.Instance.PlayerInfo;
        InitUI();
    }
}
