/*
 * PopupManager opens this window in its queue and waits until it is closed before the next popup.
 * Open notes the announcement as made, then fills the window from the week's data.
 */
namespace Vexmoor.Client;

/// <summary>Announces this week's game, once for each opening.</summary>
[ResourceConfig("UI/Prefabs/Hall/ModeTask/UIPopupMeleeTips")]
public sealed class UIPopupMeleeTips : UIMenu<UIPopupMeleeTips>
{
    public MeleeBanner Banner = null!;
    public Text AwardText = null!;
    public Image AwardIcon = null!;

    /// <summary>Nothing opens for none.</summary>
    public static void Open(MeleeData? data)
    {
        if (data == null)
        {
            return;
        }

        TeamManager.Instance.SetMeleePopupOpen();
        ShowWith(window =>
        {
            window.Banner.Show(data, picture: 1);
            // Without an award the icon's sprite is set to null and the text to empty.
            GoodsData? award = MeleeBanner.AwardOf(data);
            window.AwardIcon.Sprite = award?.GetSprite();
            window.AwardText.Value = award == null ? "" : NumberText.Exact(award.Count);
        });
    }

    public void OnClickGoMeleeMode()
    {
        // The mode is switched before closing, because closing lets the waiting queue go on.
        TeamManager.Instance.UpdateCurrentModeToMelee();
        Close();
    }
}
