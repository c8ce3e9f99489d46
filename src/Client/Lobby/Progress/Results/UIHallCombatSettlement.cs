/*
 * Shows one settled match in two views, the result and the sharing options, told apart by whether
 * verPartant or imgOpts is active. OpneUI leads to ShowUI, which stores Settlement before it fills
 * the stage and the list, since closing and the rating check read it later. NormalPvpShow turns on
 * the sound, the match count event, the possible rating popup and the clearing of the waiting
 * status. While the window lives, data events from PvpStatusManager redraw the rows.
 */
namespace Vexmoor.Client;

/// <summary>The table of a finished match: of the one just played with its awards, or of one from the history.</summary>
[ResourceConfig("UI/Prefabs/Hall/Settlement/UIHallCombatSettlement", true)]
public sealed class UIHallCombatSettlement : UIMenu<UIHallCombatSettlement>
{
    private const string CloseCoolDown = "CombatSettlement";
    private const float CloseCoolDownMs = 1000;

    private static readonly uint[] TrackedMatchCounts = [1, 5, 10, 20];

    public ScrollViewFiller ScrollView = null!;
    public ResultStage Stage = null!;
    public TabButtonGroup ViewTabs = null!;
    public SceneObject textWard = null!;
    public SceneObject BtnShare = null!;
    public UISharePlatformOpt shareOpts = null!;

    /// <summary>The buttons of the result view.</summary>
    public SceneObject verPartant = null!;

    /// <summary>The buttons of the share view.</summary>
    public SceneObject imgOpts = null!;

    /// <summary>The game's logo, for the shared picture.</summary>
    public SceneObject imgIcon = null!;

    /// <summary>Holds the rows of the teams in a match of pairs.</summary>
    public RectTransform panle = null!;

    public PvpCombatSettlement Settlement { get; private set; } = new();

    /// <summary>Otherwise the rows show their synergies.</summary>
    public bool ShowsPieces => ViewTabs.CurIndex != 1;

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    public static void OpneUI(PvpCombatSettlement settlement) => ShowWith(window => window.ShowUI(settlement));

    public void ShowView(int tab)
    {
        ViewTabs.CurIndex = tab;
        // The rows have to be redrawn because ShowsPieces follows the tab just set.
        ScrollView.ForceShowItems();
    }

    /// <summary>
    /// The logo is off in both views; only OnClickSharePlatform turns it on, for the picture.
    /// </summary>
    public void ShowShare(bool bShow)
    {
        verPartant.SetActive(!bShow);
        imgOpts.SetActive(bShow);
        imgIcon.SetActive(false);
    }

    public void OnClose()
    {
        if (!Util.OperateCD.IsOperate(CloseCoolDown, CloseCoolDownMs))
        {
            return;
        }

        if (Settlement.NormalPvpShow && GlobalConfig.Instance.GetChannelConfig().RatingUrl != "" && IsNeedPromoteGameRating())
        {
            // The popup is handed DestroyInstance as its callback, so this window is not closed
            // here.
            UIPopupRating.Show(DestroyInstance);
        }
        else
        {
            Close();
        }
    }

    /// <summary>
    /// Asks only inside the player's comment period, when no answer is stored, and for a mode that
    /// allows it. Rank counts from 0, so a CommentRank of 3 admits the first three places; without
    /// an own row the comparison is false.
    /// </summary>
    public bool IsNeedPromoteGameRating()
    {
        long now = Util.GetSvrUtcTime();
        return Player.CommentBeginTime <= now && now <= Player.CommentEndTime
            && Preferences.GetInt(UIPopupRating.AnsweredKey) == 0
            && CfgDataMgr.Instance.GetModeDataCfgInfo(Settlement.Mode) is { CommentSwitch: true } mode
            && Settlement.SelfCampData?.Rank < mode.CommentRank;
    }

    protected override void OnInitialize()
    {
        // Paired with the removal in OnUninitialize; without that, the manager would go on calling
        // the list of a destroyed window.
        PvpStatusManager.Instance.OnPvpDataDlg += ScrollView.ForceShowItems;
        BtnShare.SetActive(!HallConnector.Instance.TagPackageCheckSkip);
        shareOpts.InitUI(eShareType.Battle, OnClickSharePlatform);
    }

    protected override void OnUninitialize()
    {
        PvpStatusManager.Instance.OnPvpDataDlg -= ScrollView.ForceShowItems;
        UIBubbleTips.DestroyInstance();
        UIPopupChessTips.DestroyInstance();
        UIPopupBuffTipView.DestroyInstance();

        // A later match may have been settled meanwhile, and still waits for its own screens.
        if (Settlement.NormalPvpShow && PvpStatusManager.Instance.PvpStatuDatas?.PvpId == Settlement.PvpId)
        {
            PvpStatusManager.Instance.ClearPvpStatusData();
        }
    }

    protected override void OnVisable() => BackKey.Add(OnBackKey);

    protected override void OnInvisable() => BackKey.Remove(OnBackKey);

    /// <summary>
    /// Leaves the share view first, and the window only from the result view. While a picture is
    /// being taken both button groups are off, and the key does nothing.
    /// </summary>
    private void OnBackKey()
    {
        if (verPartant.ActiveSelf)
        {
            OnClose();
        }
        else if (imgOpts.ActiveSelf)
        {
            ShowShare(false);
        }
    }

    private void ShowUI(PvpCombatSettlement settlement)
    {
        Settlement = settlement;
        if (HallRequest.IsOnline)
        {
            PvpStatusManager.Instance.ReqSettleMentAwards(settlement.PvpId, settlement.ListIsRobot);
        }

        if (settlement.TwoVStwo)
        {
            UIHallCombatMelee.OpneUI(panle, settlement);
        }

        // Called only to start the cool-down, so that a press within the first second after
        // opening does not close the window.
        Util.OperateCD.IsOperate(CloseCoolDown, CloseCoolDownMs);
        if (settlement.NormalPvpShow)
        {
            UISounds.Play("Sound/UI/bgm_result");
            TrackMatchCount();
        }

        textWard.SetActive(settlement.NormalPvpShow);
        Stage.Show(settlement);
        // Set before the list is filled, so that the rows start with their pieces.
        ViewTabs.CurIndex = 0;
        ScrollView.ItemsParams = settlement.ListCampData;
        ScrollView.RefreshItems();
        ShowShare(false);
    }

    private static void TrackMatchCount()
    {
        // A count of 5 sends MATCH_COUNT_5; a count of 6 sends nothing.
        if (TrackedMatchCounts.Contains(Player.CompetitionCnt))
        {
            PlatformBridge.Instance.TrackEvent($"MATCH_COUNT_{Player.CompetitionCnt}");
        }
    }

    private void OnClickSharePlatform(SharePlatform platform)
    {
        // The options make way for the logo before the picture is taken; the result view's buttons
        // are already hidden.
        imgOpts.SetActive(false);
        imgIcon.SetActive(true);
        // A picture that was taken leads back to the result view, a failed one to the options;
        // either way ShowShare hides the logo again.
        GetComponent<ScreenSharing>()!.Share(platform, wasTaken => ShowShare(!wasTaken));
    }
}
