/*
 * Shows a profile once the town of its player stands. OpenUI loads that town and then enters
 * HallMainPlayerState, which calls ShowUI to open the window and fill it through InitUI. InitUI
 * sets the name plate and the first page, asks for the town again and lets CreatModel place the
 * avatar when it stands. A login exchanges the player's record on the name plate.
 */
namespace Vexmoor.Client;

/// <summary>A player's profile, over that player's town and beside that player's avatar.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallMainPlayer", true)]
public sealed class UIHallMainPlayer : UIMenu<UIHallMainPlayer>
{
    private const float AvatarShift = -165;
    private const float ShiftSeconds = 0.3f;

    public PageHost Panle = null!;
    public CityModelRoot CityModelRoot = null!;
    public ProfileNamePlate NamePlate = null!;

    /// <param name="arg">A <see cref="PlayerInfo"/>. Nothing opens outside the hall, or while another scene is being loaded.</param>
    public static void OpenUI(object? arg)
    {
        // The state is entered only in the callback, so the hall stays as it is if the town cannot
        // be shown.
        if (arg is PlayerInfo player && HallState.IsInstanceActive)
        {
            ShowTownOf(player, () => HallMainPlayerState.Enter(player));
        }
    }

    public static void ShowUI(object? arg)
    {
        if (arg is PlayerInfo player)
        {
            // The record is looked up when the window is filled, not when it is asked for, since a
            // login may have replaced it in between.
            ShowWith(window => window.InitUI(Newest(player)));
        }
    }

    public void GoBack() => HallState.GoBack();

    /// <summary>Every login makes a new record of the local player.</summary>
    internal static PlayerInfo Newest(PlayerInfo player) =>
        player.UserId == SelfPlayerInfo.Instance.UserId ? SelfPlayerInfo.Instance.PlayerInfo : player;

    protected override void OnInitialize()
    {
        CityMain.IsVisable = true;
        CityModelRoot.OnAttachDrag += static angles => CityMain.BackModel?.OnDrag(angles);
        CityModelRoot.OnAttachClick += static () => CityMain.BackModel?.OnPointerClick();
        SelfPlayerInfo.Instance.LoginCallback += OnLogin;
    }

    protected override void OnUninitialize()
    {
        // SelfPlayerInfo is a singleton that can outlive this window, so the handler has to come
        // off. The windows below are separate ones and would stay open over the hall if they were
        // not destroyed along with the profile.
        SelfPlayerInfo.Instance.LoginCallback -= OnLogin;
        UIHallModifyName.DestroyInstance();
        UIHallCupInfo.DestroyInstance();
        UIHallCombatSettlement.DestroyInstance();
        UIHallShare.DestroyInstance();
        CityMain.BackModel?.OnResetPostion(new UIContex(ShiftSeconds, null));
    }

    /// <summary>
    /// Runs the follow-up only if the scene reports that it stands. A player with scene id 0 gets
    /// the default town.
    /// </summary>
    private static void ShowTownOf(PlayerInfo player, Action then) => MainCityManager.Instance.SetSceneSync(
        player.SceneId == 0 ? MainCityManager.DefaultSceneName : player.SceneName,
        stands =>
        {
            if (stands)
            {
                then();
            }
        },
        LoadSceneType.CityBackModel);

    private void OnLogin(CSRspLogin? login)
    {
        // A login can arrive before InitUI has given the plate a player; then there is nothing to
        // renew.
        if (NamePlate.Player is not { } player)
        {
            return;
        }

        NamePlate.InitUI(Newest(player));

        // Nobody has told what changed while the line was down.
        if (login != null && player.UserId != login.Id)
        {
            // Asked for other players only, as the local player's record is replaced by the login
            // itself.
            PlayerInfoManager.Instance.RequestPlayerDetailInfo(player.UserId, callback: null);
        }
    }

    private void InitUI(PlayerInfo player)
    {
        NamePlate.InitUI(player);
        // The argument is set before the page is shown, so that the page opens with this player.
        Panle.Argument = player;
        Panle.Show(AttachTab.PlayerDetails);

        // Coming back from another player's profile, it is still that one's town that stands.
        ShowTownOf(player, () => CreatModel(player));
    }

    private void CreatModel(PlayerInfo player)
    {
        // The scene's callback may come after the window was closed, or when no avatar layer
        // exists.
        if (!IsAlive || CityMain.BackModel is not { } layer)
        {
            return;
        }

        layer.SceneObject.SetActive(true);
        layer.ResetPostion();
        // Skin 0 and an empty skin path both end as a null ModelPath, so the layer sees a single
        // value for "no skin given".
        layer.InitUI(new UIContex(AvatarShift, ShiftSeconds, null)
        {
            ModelPath = player.ChessPlayerSkin != 0 && player.GetChessPlayerSkinPath is { Length: > 0 } path ? path : null,
        });
        if (player.UserId != SelfPlayerInfo.Instance.UserId)
        {
            layer.GetRotateY(layer.RestYaw);
        }
    }
}
