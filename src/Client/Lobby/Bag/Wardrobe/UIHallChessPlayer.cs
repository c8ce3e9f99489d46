/*
 * Lets the player turn through their avatars on a disc and shows the one at its front by name,
 * description and model. Opening goes through the hall state, which calls ShowUI; InitUI then
 * fills the disc, and a turn that comes to rest reports to OnSelectChessPlayer. The bag's expiry
 * and login events fill it anew for as long as the window exists.
 */
namespace Vexmoor.Client;

/// <summary>The player's avatars. The one at the front of the disc stands in the town.</summary>
[ResourceConfig("UI/Prefabs/Hall/ChessPlayer/UIHallChessPlayer", true)]
public sealed class UIHallChessPlayer : UIMenu<UIHallChessPlayer>
{
    public CityModelRoot CityModelRoot = null!;
    public UIRotatePanel Disc = null!;
    public Text txtName = null!;
    public Text textDes = null!;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <param name="arg">The id of a skin whose avatar to begin with, or none.</param>
    public static void OpenUI(object? arg) => HallChessPlayerState.Enter(arg);

    public static void ShowUI(object? arg) => ShowWith(window => window.InitUI(arg as uint? ?? 0));

    public void OnClose() => HallState.GoBack();

    protected override void OnInitialize()
    {
        CityModelRoot.OnAttachDrag += angles => CityMain.BackModel?.OnDrag(angles);
        CityModelRoot.OnAttachClick += () => CityMain.BackModel?.OnPointerClick();
        Bag.ExpGoodsExpiredDlg += Refill;
        Bag.LoginDlg += Refill;
    }

    protected override void OnUninitialize()
    {
        Bag.ExpGoodsExpiredDlg -= Refill;
        Bag.LoginDlg -= Refill;
        Bag.SetNewGoodsToGotGoods(ITEMTYPE.CHESS_PLAYER_SKIN);
    }

    private void Refill() => InitUI(skinId: 0);

    private void InitUI(uint skinId)
    {
        // The owner of the given skin comes first, then the avatar in use, then the first of the
        // list. A skin that is not found compares as null and matches nothing; an empty list
        // leaves no focus.
        List<GoodsDataChessPlayer> avatars = Bag.GetChessPlayerShowDatas(bMust: true);
        GoodsDataChessPlayer? focus = avatars.Find(avatar => avatar.ID == Bag.GetGoodsData(skinId)?.ParentId)
            ?? avatars.Find(avatar => avatar.IsUsing)
            ?? avatars.FirstOrDefault();
        Disc.Init(avatars, focus, OnSelectChessPlayer, GoodsLook.Badge(ITEMTYPE.CHESS_PLAYER_SKIN));
        if (focus != null)
        {
            // Init places the disc without calling back, so the first avatar has to be shown from
            // here.
            OnSelectChessPlayer(focus);
        }
    }

    private void OnSelectChessPlayer(GoodsData avatar)
    {
        txtName.Value = avatar.Name;
        txtName.Color = avatar.NameColor();
        textDes.Value = avatar.Des;
        CityMain.BackModel?.SceneObject.SetActive(true);
        CityMain.BackModel?.UpdateUI(new UIContex(avatar.HighModelPath));
    }
}
