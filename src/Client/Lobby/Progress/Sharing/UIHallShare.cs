/*
 * OpenUI converts its argument to a share type, and DoShow fills the card and the platform buttons
 * for it. A tap on a platform comes back to OnShareState, which clears the buttons away and leaves
 * the picture to ScreenSharing.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Shares the player's card as a picture.</summary>
[ResourceConfig("UI/Prefabs/Hall/Share/UIHallShare", true)]
public sealed class UIHallShare : UIMenu<UIHallShare>
{
    public UISharePlayerInfo Player = null!;
    public UISharePlatformOpt platformOpt = null!;
    public SceneObject CloseBtn = null!;

    /// <param name="tp">An <see cref="eShareType"/> or its number. Only the player's card has anything to show.</param>
    public static void OpenUI(object? tp = null) =>
        ShowWith(window => window.DoShow((eShareType)Convert.ToInt32(tp, CultureInfo.InvariantCulture)));

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private void DoShow(eShareType type)
    {
        Player.SceneObject.SetActive(type == eShareType.PlayerInfo);
        if (type == eShareType.PlayerInfo)
        {
            Player.InitUI(SelfPlayerInfo.Instance.PlayerInfo);
            platformOpt.InitUI(type, OnShareState);
        }
    }

    private void OnShareState(SharePlatform platform)
    {
        // Must come before Share, which waits half a second and then takes the window as drawn,
        // buttons included if they were still there.
        ShowOptButtons(false);
        // Whether the picture was handed over or stalled makes no difference here: the buttons
        // return in both cases, so the player can close the window or try again.
        GetComponent<ScreenSharing>()!.Share(platform, _ => ShowOptButtons(true));
    }

    private void ShowOptButtons(bool shown)
    {
        CloseBtn.SetActive(shown);
        platformOpt.SceneObject.SetActive(shown);
    }
}
