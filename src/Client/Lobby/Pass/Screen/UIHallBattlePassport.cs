/*
 * Hosts the pass screen: a header that RefreshLv redraws on AnyChgDlg, and a container in which
 * one tab at a time is entered. OpenUI goes through HallBattlePassportState, which calls ShowUI;
 * that chooses a tab only for a new screen, by way of OnTab and SwitchView. Tabs are made on first
 * use, kept in _views and told to Leave before the next one is entered. Hiding the screen destroys
 * the popups that belong to it, while CloseUI destroys the screen itself.
 */
namespace Vexmoor.Client;

/// <summary>The season pass: level and stars on top, and four tabs below.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIHallBattlePassport", true)]
public sealed class UIHallBattlePassport : UIMenu<UIHallBattlePassport>, IUpdate
{
    public SceneObject Light = null!;
    public SceneObject BuyLvBtn = null!;
    public Image LvProgress = null!;
    public Text LevelText = null!;
    public Text StarProgressText = null!;
    public Text PvpIntegralText = null!;
    public Text EndTimeText = null!;
    public Text SeasonText = null!;
    public TabButtonGroup TabBtns = null!;
    public Transform Container = null!;

    /// <summary>Where flying stars land.</summary>
    public Transform EndTra = null!;

    /// <summary>Of the tabs for awards, weekly tasks and season tasks.</summary>
    public SceneObject[] RedPoints = [];

    private readonly Dictionary<EBattlePassportType, IBattlePassportView?> _views = [];
    private IBattlePassportView? _lastEnterView;
    private uint _prePeriod;

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    /// <param name="arg">The tab, as a number; null for the awards.</param>
    public static void OpenUI(object? arg) => HallBattlePassportState.Enter(arg);

    /// <summary>A screen that waits hidden keeps its tab.</summary>
    public static void ShowUI(object? arg)
    {
        // Has to be read before IsVisable is set, since that can create the screen and a new one
        // could no longer be told from one that waited.
        bool isNew = !HasInstance;
        IsVisable = true;
        if (isNew)
        {
            // Only a boxed uint chooses a tab: 2u opens the season tasks, while null or a plain
            // int falls back to 0, the awards.
            Existing?.OnTab(arg is uint tab ? (int)tab : 0);
        }
    }

    public static void CloseUI()
    {
        // Going back only hides the screen, through the state's Hide, so it is destroyed
        // separately below. If another state is active, there is nothing to go back from.
        if (HallBattlePassportState.IsInstanceActive)
        {
            HallState.GoBack();
        }

        DestroyInstance();
    }

    public static void PlayUnlockAnim() => (Existing?._lastEnterView as UIHallBPAwardView)?.PlayUnlockAnim();

    public static void ShowStarImpl(Vector3 startPos, Sprite? icon, int cnt)
    {
        // A visible screen has an instance, which the Existing! below relies on; stars for a
        // hidden screen are dropped.
        if (IsVisable)
        {
            UIPopupAwardFly.ShowCandy(cnt, icon, startPos, Existing!.EndTra, ITEMTYPE.BATTLE_STAR);
        }
    }

    public void OnTab(int idx)
    {
        if (idx != TabBtns.CurIndex)
        {
            TabBtns.CurIndex = idx;
            // The index is cast straight to the enum, so the tab buttons must stand in the order
            // of EBattlePassportType.
            SwitchView((EBattlePassportType)idx);
        }
    }

    public void OnClickBuyBP()
    {
        UIBuyBpPanel.OpenUI();
        UIPopupAward.DestroyInstance();
    }

    public void OnClickBuyBPLv()
    {
        UIBPBuyLVPanel.ShowPopup();
        UIPopupAward.DestroyInstance();
    }

    public void OnClickClose() => CloseUI();

    public void OnClickRules() =>
        UIPopupRules.ShowLocalized(Localization.GetText("BattlePassport_Info_Title"), "BattlePassport_Info(_Pay)?");

    public void Update() => Light.SetActive(!UIPopupAward.HasInstance);

    protected override void OnInitialize()
    {
        _prePeriod = Pass.Period;
        Pass.AnyChgDlg += RefreshLv;
        RefreshLv();
    }

    protected override void OnUninitialize()
    {
        Pass.AnyChgDlg -= RefreshLv;
        // The entered tab holds subscriptions of its own, which its Leave takes off.
        LeaveLastEnterView();
    }

    protected override void OnVisable()
    {
        // Compares with the season noted at creation: 0, or a change such as 4 to 5, calls for the
        // popup, while the same non-zero season does not.
        if (_prePeriod == 0 || _prePeriod != Pass.Period)
        {
            Pass.BattlePassportPopupShow();
        }
    }

    protected override void OnInvisable()
    {
        UIPopupTaskCard.DestroyInstance();
        UIPopupAward.DestroyInstance();
        UIPopupAwardFly.DestroyInstance();
        UIPopupPassportEnhancedAward.DestroyInstance();
        UIPopupPassportLvAward.DestroyInstance();
        UIBPBuyLVPanel.DestroyInstance();
        UIBuyBpPanel.DestroyInstance();
        UIPopupCandyTips.DestroyInstance();
    }

    private void RefreshLv()
    {
        // At level 5 of 50 the goal is the stars for level 6; at 50, Min keeps it at 50 rather
        // than ask for 51. Without level data both numbers are 0.
        uint need = Pass.CurLvData == null ? 0 : Pass.Ladder.StarsToReach(Math.Min(Pass.CurLv + 1, Pass.MaxLv));
        uint have = Pass.CurLvData == null ? 0 : Pass.CurStarCnt;
        LevelText.Value = NumberText.Exact(Pass.CurLv);
        StarProgressText.Value = NumberText.Progress(have, need);
        // A need of 0 is caught first, as it cannot be divided by. 30 of 120 stars fill a quarter,
        // and 150 of 120 are clamped to a full bar.
        LvProgress.FillAmount = need == 0 ? 0 : Mathf.Clamp01((float)have / need);
        PvpIntegralText.Value = NumberText.Progress(Pass.WeekStar, Pass.WeekSraeLimir);
        BuyLvBtn.SetActive(PayManager.PayOpened && Pass.CurLv < Pass.MaxLv);
        EndTimeText.Value = Pass.GetTimeDate();
        if (Pass.Period != 0)
        {
            SeasonText.SetKey("BattlePassport_Season", Pass.Period);
        }

        RefreshPoint();
    }

    private void RefreshPoint()
    {
        // The array is indexed by enum value, so it needs at least three entries.
        RedPoints[(int)EBattlePassportType.Award].SetActive(Pass.CheckCanGotAwards());
        RedPoints[(int)EBattlePassportType.WeekTask].SetActive(Pass.CheckCanGotWeekTask());
        RedPoints[(int)EBattlePassportType.SeasonTask].SetActive(Pass.CheckCanGotSeasonTask());
    }

    private void SwitchView(EBattlePassportType type)
    {
        // The old tab goes first, so that two tabs are not subscribed at the same time.
        LeaveLastEnterView();
        // A type without a view yields null, and the conditional calls below then do nothing.
        _lastEnterView = _views[type] = _views.GetValueOrDefault(type) ?? CreateView(type);
        _lastEnterView?.SceneObject.SetActive(true);
        _lastEnterView?.Enter();
    }

    private IBattlePassportView? CreateView(EBattlePassportType type)
    {
        IBattlePassportView? view = type switch
        {
            EBattlePassportType.Award => UIHallBPAwardView.Create(Container),
            EBattlePassportType.WeekTask => UIHallBPWeekTaskView.Create(Container),
            EBattlePassportType.SeasonTask => UIHallBPSeasonTaskView.Create(Container),
            EBattlePassportType.Shop => UIHallBPShopView.Create(Container),
            _ => null,
        };
        view?.SceneObject.RectTransform.Stretch();
        return view;
    }

    private void LeaveLastEnterView()
    {
        _lastEnterView?.Leave();
        _lastEnterView?.SceneObject.SetActive(false);
        _lastEnterView = null;
    }
}
