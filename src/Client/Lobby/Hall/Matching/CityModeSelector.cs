/*
 * Lets a player who is neither searching nor in a team pick a mode, which is held in
 * Teams.CurrentMode. Clicks, the back key, presses outside and OnDisable all open or close the
 * list through the IsModeOpen setter. Nothing here listens for changes of the team or the search;
 * CityStartChessBtn calls Refresh for that.
 */
namespace Vexmoor.Client;

/// <summary>Shows the chosen mode, and opens the list of modes above it.</summary>
public sealed class CityModeSelector : Component, IUpdate
{
    public Image PicIconLeft = null!;
    public Text TxtModeName = null!;
    public SceneObject ModeRedPointObj = null!;
    public RectTransform PnlModeList = null!;
    public UIHallModeItem HallModeItem = null!;

    /// <summary>Tells whether the list is open.</summary>
    public event Action<bool>? ListShown;

    public bool IsModeOpen
    {
        get => PnlModeList.SceneObject.ActiveSelf;
        // The whole setter runs on every assignment, even of the same value, so ListShown may
        // repeat and an open list has its rows filled anew.
        private set
        {
            PnlModeList.SceneObject.SetActive(value);
            ListShown?.Invoke(value);
            if (value)
            {
                BackKey.Add(CloseList);
                Rows.Show(Teams.ModeTypes, (row, mode) => row.SetItemInfo(mode, CreateModeReq));
            }
            else
            {
                BackKey.Remove(CloseList);
            }
        }
    }

    private static TeamManager Teams => TeamManager.Instance;

    private ViewList<UIHallModeItem> Rows => field ??= new(HallModeItem);

    public static Sprite? IconOf(PVPMODE mode) => UIAtlasManager.Instance.LoadSprite($"dating_anniuIcon_{(int)mode}");

    public void Refresh()
    {
        PVPMODE mode = Teams.IsInTeam() ? Teams.TeamInfo.Mode : Teams.CurrentMode;
        PicIconLeft.Sprite = IconOf(mode);
        TxtModeName.Key = $"Mode_Type_{(int)mode}";
        ModeRedPointObj.SetActive(Teams.IsShowModeRed());
        // Closes an open list once a search or a team begins, and never opens a closed one.
        IsModeOpen &= !Teams.IsMatching() && !Teams.IsInTeam();
    }

    public void OnModeClick()
    {
        if (Teams.IsMatching())
        {
            UIPopupTips.ShowLocalized("Invite_Tips_4");
        }
        else if (Teams.IsInTeam())
        {
            UIPopupTips.ShowLocalized("Team_27", negativeFeedbackAudio: Teams.TeamInfo.GetSelfIsCaptain());
        }
        else
        {
            IsModeOpen = !IsModeOpen;
        }
    }

    public void Update()
    {
        // A press on the selector itself is left to OnModeClick; closing here first would make
        // that click open the list again.
        if (IsModeOpen && Input.IsPressOutside(PnlModeList, RectTransform))
        {
            CloseList();
        }
    }

    protected override void OnDisable() => CloseList();

    private void CloseList() => IsModeOpen = false;

    /// <summary>A mode that cannot be chosen says why.</summary>
    private void CreateModeReq(PVPMODE mode)
    {
        // Each refusal leaves the list open and CurrentMode unchanged. The level is checked first,
        // so it is the reason given when several apply.
        if (!Teams.CheckModeLvUnlock(mode, out int level))
        {
            UIPopupTips.Show(Localization.GetText("Mode_Tips_6_short", level));
        }
        else if (Teams.NeedsSeason(mode))
        {
            UIPopupTips.Show(Localization.GetText("Mode_Tips_3", TeamManager.ModeName(mode)));
        }
        else if (mode == PVPMODE.MELEE && !Teams.CheckModeIsOpen(mode))
        {
            UIPopupTips.ShowLocalized("Mode_Tips_5");
        }
        else
        {
            CloseList();
            Teams.CurrentMode = mode;
        }

        Teams.NotifyTeamStatusChange();
    }
}
