/*
 * Shows a small menu beside a player's portrait, with buttons that hand the player's id on to the
 * profile, the team invitation or the chat. ShowMenu sets the id, the visible buttons and the
 * position anew through DoShow, and LateUpdate then keeps the menu on the screen. Each button's
 * handler also closes the menu.
 */
namespace Vexmoor.Client;

/// <summary>Profile, invitation and chat of one player, beside their portrait. A press anywhere else closes it.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupPlayerMenu")]
public sealed class UIPopupPlayerMenu : UIMenu<UIPopupPlayerMenu>, ILateUpdate
{
    private const float OpenSeconds = 0.25f;
    private const float Gap = 10;

    public RectTransform RootTra = null!;
    public SceneObject GoInvite = null!;
    public SceneObject GoChat = null!;

    public string UserId { get; private set; } = "";

    /// <summary>Opens towards the middle of the screen.</summary>
    public static void ShowMenu(string userId, RectTransform anchor) => ShowWith(menu => menu.DoShow(userId, anchor));

    public static void Hide() => DestroyInstance();

    public void OnClickInfo()
    {
        PlayerLinks.OpenProfile(UserId);
        Close();
    }

    public void OnClickInvite()
    {
        TeamManager.Instance.OnClickInvite(UserId);
        Close();
    }

    public void OnClickChat()
    {
        Close();
        PlayerLinks.OpenChat(UserId);
    }

    public void LateUpdate() => TipPlacement.KeepOnScreen(RootTra);

    private void DoShow(string userId, RectTransform anchor)
    {
        UserId = userId;
        // A player whose record is not known gets no invite button, since CanInvite needs the
        // record.
        GoInvite.SetActive(PlayerInfoManager.Instance.GetPlayerInfo(userId) is { } player && TeamManager.Instance.CanInvite(player));
        GoChat.SetActive(userId != SelfPlayerInfo.Instance.UserId);
        Rect beside = anchor.BoundsIn(RectTransform);
        // A portrait left of the middle gets the menu on its right: pivot X 0, placed 10 past the
        // portrait's right edge. Otherwise the pivot is 1 and the menu ends 10 before the left
        // edge.
        bool opensRight = beside.Center.X < RectTransform.Rect.Center.X;
        RootTra.Pivot = new Vector2(opensRight ? 0 : 1, 0.5f);
        RootTra.LocalPosition = new Vector3(opensRight ? beside.Max.X + Gap : beside.Min.X - Gap, beside.Center.Y, 0);
        // A tween still running on the root would write the same scale as the new one.
        Tween.KillAll(RootTra);
        Tween.To(RootTra, () => RootTra.LocalScale.X, scale => RootTra.LocalScale = new Vector3(scale), 1f, OpenSeconds).From(0)
            .SetEase(Ease.OutBack);
    }
}
