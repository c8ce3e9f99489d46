namespace Vexmoor.Client;

/// <summary>The watched player's shop and mailbox. It opens by itself for each preparation, and closes at a touch outside.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIHeroSelectPanel", true)]
public sealed partial class UIHeroSelectPanel : PrefabSingleton<UIHeroSelectPanel>, ILockPlayerMonitor, ILateUpdate
{
    private const float CloseSeconds = 0.1f;
    private const float CardGap = 19, CardGapBesideMail = 6;

    /// <summary>Hides the shop, open or not, while something else is shown in its place.</summary>
    public CanvasGroup CanvasGroup = null!;

    public CanvasGroup ViewPanel = null!;
    public HorizontalLayout Content = null!;
    public RectTransform Rect_ChessmanTipPoint = null!;

    /// <summary>For the tutorial, which shows it to keep touches from the shop; they count as outside.</summary>
    public RectTransform Rect_GuideMask = null!;

    /// <summary>For the tutorial: touches outside leave the shop open.</summary>
    public bool IsForbiddenClosePanel;

    private BattleContext _context = null!;
    private bool _isClickClose;

    /// <summary>The shop has opened by itself for a preparation: at its beginning, or as soon as the player let it.</summary>
    public event Action? StoreAutoOpenEvent;

    public List<UIBattleHeroCardElement> HeroSelectList { get; } = [];

    public List<UIBattleHeroCardElement> MailBoxList { get; } = [];

    public bool IsOpen { get; private set; }

    /// <summary>It could not open when there were new cards, and does so at the next chance.</summary>
    public bool IsExitNewCardInfo { get; private set; }

    /// <summary>For the tutorial. It is on again whenever another player is watched.</summary>
    [Runtime]
    public bool IsAutoOpen { get; set; } = true;

    private bool OpensByItself =>
        IsAutoOpen && BattleStuff.LockPlayer is { IsCanPresenter: true, IsFinish: false, IsComputer: false } && !BattleStuff.IsSpeedUpMode;

    private static bool IsPlayerBusy => UIBattleVexmoorPresenter.Instance is { IsDragChessman: true } or { IsZoomIn: true }
        || UIBattleEquipPanel.Instance.IsDragEquip || InputListenerManager.Instance.IsPress;

    public override void Initialize()
    {
        if (BattleStuff.BattleContext is not { } context)
        {
            return;
        }

        _context = context;
        CreateSlots(MailBoxList, _context.ModeCfgBase.GiveCardMaxCount, index => $"MailBoxElement({index})");
        CreateSlots(HeroSelectList, _context.ModeCfgBase.ShopCardCount, index => $"UIHeroSelecElement ({index})");
        InitializeButtons();
        BattleStuff.AddMonitor(this);
    }

    public override void Uninitialize()
    {
        BattleStuff.RemoveMonitor(this);
        _context?.PhaseChangeCallback -= OnPhaseChange;
        UISwitchViewControl.Unregister(SceneObject);
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
        InputListenerManager.UnInputRegister(GuideButton_Fresh.SceneObject);
        InputListenerManager.UnInputRegister(GuideButton_Lock.SceneObject);
    }

    /// <summary>Binds the shop to the match, which has begun.</summary>
    public void Install()
    {
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.CenterArea,
            Obj = SceneObject,
            IsFullScreen = true,
            OpenCallback = isMute => EnterView(isMute is true),
            CloseCallback = LeaveView,
        });
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
        _context.PhaseChangeCallback += OnPhaseChange;
    }

    public void OnLockPlayer(BattlePlayer player)
    {
        IsAutoOpen = true;
        FreshCards(player);
        FreshMailBoxCards(player);
        FreshLevelInfo(player.MatchLevel);
        player.ShopCardsChangeCallback += FreshCardByFreshEvent;
        player.MailBoxCardsChangeCallback += FreshMailBoxCards;
        player[BattlePlayerAttrType.Level].ValueChangeCallback += FreshLevelInfo;
    }

    public void OnUnlockPlayer(BattlePlayer player)
    {
        player.ShopCardsChangeCallback -= FreshCardByFreshEvent;
        player.MailBoxCardsChangeCallback -= FreshMailBoxCards;
        player[BattlePlayerAttrType.Level].ValueChangeCallback -= FreshLevelInfo;
    }

    /// <summary>Brings the shop back, silently, after a gesture has put it aside.</summary>
    public void Reopen()
    {
        if (!IsOpen)
        {
            UISwitchViewControl.Instance.OpenView(SceneObject, true);
        }
    }

    /// <summary>Marks the cards that the player has already, and those of the given kinds, which would make a star.</summary>
    public void MarkStarUps(HashSet<ChessmanCardRes> kinds)
    {
        foreach (UIBattleHeroCardElement slot in HeroSelectList)
        {
            slot.IsCanStarUp = slot.Data != null && kinds.Contains(slot.Data.Res);
            slot.FreshSameCardCountTip();
        }
    }

    public void LateUpdate()
    {
        if (BattleStuff.LockPlayer is not { } player)
        {
            return;
        }

        FreshButtons(player);
        if (IsExitNewCardInfo && OpensByItself && !IsPlayerBusy)
        {
            OpenByItself();
        }
    }

    private void CreateSlots(List<UIBattleHeroCardElement> slots, int count, Func<int, string> nameOf)
    {
        for (int i = 0; i < count; i++)
        {
            UIBattleHeroCardElement slot = UIBattleHeroCardElement.Create(Content.Transform)!;
            slot.Name = nameOf(i);
            slot.ClearView();
            slots.Add(slot);
        }
    }

    private void FreshCards(BattlePlayer player)
    {
        for (int pos = 0; pos < HeroSelectList.Count; pos++)
        {
            HeroSelectList[pos].FreshView(player.GetShopCardByPos(pos));
        }

        UIBattleInfoPanel.Instance?.IsChessmanInfoChange = true;
    }

    private void FreshMailBoxCards(BattlePlayer player)
    {
        for (int pos = 0; pos < MailBoxList.Count; pos++)
        {
            MailBoxList[pos].FreshView(player.GetMailBoxByPos(pos));
            MailBoxList[pos].SceneObject.SetActive(MailBoxList[pos].Data != null);
            MailBoxList[pos].PlayAppearEffects();
        }

        Content.Spacing = player.MailboxCards.Count > 0 ? CardGapBesideMail : CardGap;
        UIBattleInfoPanel.Instance?.IsChessmanInfoChange = true;
    }

    // The match does not say that a shop is new; one from which nothing has been bought counts as new.
    private void FreshCardByFreshEvent(BattlePlayer player)
    {
        bool isNew = player.ShopCards.Count == HeroSelectList.Count;
        if (isNew && IsOpen)
        {
            Afterimage.Leave(Content.Transform, "scrim");
        }

        FreshCards(player);
        if (!isNew)
        {
            return;
        }

        IsExitNewCardInfo |= !player.IsCanPresenter && _context.CurPhase <= RoundPhase.Prepare;
        if (UIBattleVexmoorPresenter.Instance is { CurPresenterChessman.IsOffered: true } board)
        {
            board.CancelPresenter();
        }

        HeroSelectList.ForEach(static slot => slot.PlayAppearEffects());
    }

    private void OnPhaseChange(int round, RoundPhase phase)
    {
        // Cards that were missed are no reason to cover a fight.
        IsExitNewCardInfo &= phase <= RoundPhase.Prepare;
        if (phase != RoundPhase.Prepare || !OpensByItself)
        {
            return;
        }

        if (IsPlayerBusy)
        {
            IsExitNewCardInfo = true;
            return;
        }

        // In an open shop the cards have been dealt already.
        bool deals = !IsOpen && !BattleStuff.LockPlayer!.ShopLocked;
        OpenByItself();
        if (deals)
        {
            HeroSelectList.ForEach(static slot => slot.PlayAppearEffects());
        }
    }

    private void OpenByItself()
    {
        IsExitNewCardInfo = false;
        UISwitchViewControl.Instance.OpenView(SceneObject);
        Guarded.Call(StoreAutoOpenEvent);
    }

    private void EnterView(bool isMute)
    {
        IsExitNewCardInfo &= !OpensByItself;
        SetOpen(true);
        SetNextLevelProbActive(false);
        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(false, null);
        ViewPanel.Alpha = 1;
        ViewPanel.SceneObject.Restart();
        if (!isMute)
        {
            UISounds.Play("Sound/UI:cheeseshopopen");
        }
    }

    private void LeaveView()
    {
        SetOpen(false);
        BattleHeroTipShopElement.Instance?.CloseView();
        Tween.To(ViewPanel, () => ViewPanel.Alpha, alpha => ViewPanel.Alpha = alpha, 0f, CloseSeconds)
            .OnComplete(() => ViewPanel.SceneObject.SetActive(false));
    }

    private void SetOpen(bool open)
    {
        IsOpen = open;
        _isClickClose = false;
        Tween.KillAll(ViewPanel);
        ViewPanel.BlocksRaycasts = open;
        UIBattleInfoPanel.Instance.ImageSwitch_Store.SetImage(open ? 1 : 0);
        UIBattleGroupBuffPanel.Instance.SetMinView(open);
        UIBattleVexmoorMode.Instance.SetGameMaskActive(open);
    }

    private void OnTouchDown() => _isClickClose = IsOpen
        && (BoardTouch.Element is not { } element || element == Rect_GuideMask.SceneObject
            || element == UIBattleGroupBuffPanel.Instance.Button_OpenUnActiveBuff.SceneObject);

    private void OnTouchUp()
    {
        if (_isClickClose && !IsForbiddenClosePanel)
        {
            UISwitchViewControl.Instance.CloseView(SceneObject);
        }

        _isClickClose = false;
    }
}
