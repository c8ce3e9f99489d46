/*
 * Input callbacks arrive here for cards, cells and pieces. A press picks the card and shows its
 * tip, a drag starts CardDrag, and LateUpdate moves it until the drop sends a command or the drag
 * is given up. Selection, drag and tip hang together: SetCurSelectChessman ends a running drag,
 * and hiding the tip clears the selection. While _isSendPresenterCmd is set, the dropped card
 * stays put until its answer or the next press. Initialize must run first, as it sets the context
 * that the phase checks read.
 */
namespace Vexmoor.Client;

/// <summary>Turns the touches on board, bench and shop into selections, drags, tips and commands.</summary>
public partial class UIBattleVexmoorPresenter : MonoSingleton<UIBattleVexmoorPresenter>, IBattleLockMonitor, ILateUpdate
{
    // A piece's body comes before the cell behind it, as the ray meets it first.
    private static readonly Type[] SceneTargets = [typeof(HeroCardElement), typeof(BattleChessGrid), typeof(ChessmanRaycastCollider)];

    /// <summary>For the tutorial, which allows one kind of move at a time.</summary>
    public bool IsOperationChessmanInStore = true, IsOperationChessmanInSell = true, IsOperationChessmanInHand = true;

    /// <summary>For the tutorial: shop cards can be bought by a tap, but neither selected nor dragged.</summary>
    public bool IsForbiddenShopDrag;

    /// <summary>The player's settings; the tutorial may overrule them.</summary>
    public bool IsOpenZoomIn, IsShowDragLineEffect;

    private readonly CloseUpView _closeUp = new();
    private readonly CardDrag _drag = new();
    /// <summary>
    /// The phase LateUpdate saw last; a difference from the context's phase triggers OnPhaseChange.
    /// </summary>
    private RoundPhase _curPhase;
    /// <summary>
    /// Noted at the press, because the press itself may close the shop before the drag begins.
    /// </summary>
    private bool _wasShopOpenAtPress;
    /// <summary>
    /// Set when a drag begins and used up by EndDrag.
    /// </summary>
    private bool _reopensShop;

    // Counts the presses, so that the late answer to one move leaves the next one alone.
    private int _gesture;

    public CommandQueue CommandQueue { get; } = new();

    public VexmoorContext VexmoorContext { get; private set; } = null!;

    /// <summary>
    /// Changed only through SetCurSelectChessman, so that a drag never outlives its selection.
    /// </summary>
    public ChessmanCardData? CurPresenterChessman { get; private set; }

    /// <summary>Also while a dropped card waits for its answer.</summary>
    public bool IsDragChessman => _drag.Card != null;

    /// <summary>The present touch began on no panel, piece, button or equipment.</summary>
    public bool IsOnEmptyGround { get; private set; }

    public bool IsZoomIn => _closeUp.IsOn;

    public bool IsOperationChessmanInBattle => !IsZoomIn;

    public bool IsOperationPressChessman => !IsZoomIn;

    /// <summary>
    /// An open tip counts as well, even when the card it shows cannot be selected.
    /// </summary>
    public bool HasOperation => CurPresenterChessman != null || BattleHeroTipElement.Instance is { IsOpen: true };

    /// <summary>Pieces may be moved on the board.</summary>
    public bool CanOperationChessman =>
        IsOperationChessmanInBattle && VexmoorContext.CurPhase is RoundPhase.RoundStart or RoundPhase.Prepare;

    private static SceneObject? PressedObject => InputListenerManager.Instance.CurSelectObject;

    private static UISwitchViewControl Views => UISwitchViewControl.Instance;

    public override void Initialize()
    {
        // The cast demands a battle context of this type, so the battle must have been set up
        // before.
        VexmoorContext = (VexmoorContext)BattleStuff.BattleContext!;
        var callback = new InputCallback
        {
            PressCallBack = OnActionPress,
            ClickCallBack = OnClickCardEvent,
            LongPressCallBack = OnLongPressCardEvent,
            DragCallBack = OnDragChessman,
            CancelCallBack = OnCancelActionChessman,
        };
        // Hand and shop elements share one set of callbacks with the scene targets, which register
        // with the SceneTrigger priority. Whatever is registered here has its counterpart in
        // Uninitialize; keep the two in step.
        InputListenerManager.RegisterInputEvent(typeof(UIBattleHeroCardElement), callback);
        foreach (Type target in SceneTargets)
        {
            InputListenerManager.RegisterInputEvent(target, callback, InputListenerManager.PriorityType.SceneTrigger);
        }

        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
        InputListenerManager.Instance.TouchLongPressCallback += OnLongPress;
        InputListenerManager.Instance.TouchDoubleCallback += OnDoubleClick;
        InputListenerManager.Instance.TouchDragCallback += OnTouchDrag;

        GameSettings settings = GameSettings.Instance;
        // The settings are copied once, and the subscriptions below keep the copies current.
        IsOpenZoomIn = settings.ZoomScreenOn;
        IsShowDragLineEffect = settings.GreenLineOpenOn;
        settings.ZoomScreenOnChangeCallback += SetZoomActive;
        settings.GreenLineOpenCallBack += SetDragLineEffectActive;
        StartRoutine(CommandQueue.Start());
        CardDrag.Warmup();
        BattleStuff.AddMonitor(this);
    }

    public override void Uninitialize()
    {
        BattleStuff.RemoveMonitor(this);
        InputListenerManager.UnInputRegister(typeof(UIBattleHeroCardElement));
        Array.ForEach(SceneTargets, InputListenerManager.UnInputRegister);
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
        // The manager may already be gone when the battle is torn down, so its instance events are
        // touched only while it exists.
        if (InputListenerManager.HasInstance)
        {
            InputListenerManager.Instance.TouchLongPressCallback -= OnLongPress;
            InputListenerManager.Instance.TouchDoubleCallback -= OnDoubleClick;
            InputListenerManager.Instance.TouchDragCallback -= OnTouchDrag;
        }

        GameSettings.Instance.ZoomScreenOnChangeCallback -= SetZoomActive;
        GameSettings.Instance.GreenLineOpenCallBack -= SetDragLineEffectActive;
        CommandQueue.Clear();
    }

    /// <summary>
    /// The subscription follows the watched player, so that over-limit marks come from one player
    /// at a time.
    /// </summary>
    public void OnLockPlayer(BattlePlayer player) => player.OverLimitChessmanCallback += ShowOverLimitChess;

    public void OnUnlockPlayer(BattlePlayer player) => player.OverLimitChessmanCallback -= ShowOverLimitChess;

    /// <summary>
    /// Needs the watched player to be set already when the area is locked.
    /// </summary>
    public void OnLockArea(BattleArea area, BattleArea? lastArea) => BattleStuff.LockPlayer!.TryCheckOverLimitBattleChess();

    /// <summary>Another board is watched, the match catches up, or it is left.</summary>
    public virtual void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
        // Must come first: clearing the selection below ends the drag, and EndDrag would otherwise
        // reopen the shop.
        _reopensShop = false;
        SetChessmanInfoActive(false, null);
        // Called directly too, since the hiding above does nothing to the marks when there is no
        // tip element.
        OnTipClosed();
        RecycleOverLimitChess();
    }

    /// <summary>The present touch began on empty ground, and nothing is selected.</summary>
    public bool CheckVailEmpleClick() =>
        IsOnEmptyGround && CurPresenterChessman == null && UIBattleEquipPanel.Instance?.CurSelectEquip == null;

    public void SetCurSelectChessman(ChessmanCardData? card)
    {
        // Selecting the same card again neither ends its drag nor repeats the sound.
        if (card == CurPresenterChessman)
        {
            return;
        }

        // The selection is emptied before the drag ends, so code run by EndDrag sees no card, and
        // a nested call with null returns at the check above.
        CurPresenterChessman = null;
        EndDrag();
        CurPresenterChessman = card;
        if (card != null)
        {
            UISounds.Play("Sound/UI:selectcheese");
        }
    }

    public void CancelPresenter() => SetCurSelectChessman(null);

    /// <summary>Drops a selection that the watched player no longer has, such as a piece that has gone into a merge.</summary>
    public void CheckSelectChessmanIsVaid()
    {
        if (CurPresenterChessman is { } card && !IsStillThere(card))
        {
            SetChessmanInfoActive(false, null);
        }
    }

    public bool IsInSwapPreview(ChessmanCardData card) => _drag.Swap.Hides(card);

    public void LateUpdate()
    {
        if (VexmoorContext.CurPhase != _curPhase)
        {
            _curPhase = VexmoorContext.CurPhase;
            OnPhaseChange();
        }

        // A dropped card that waits for its answer no longer follows the pointer.
        if (IsDragChessman && !_isSendPresenterCmd)
        {
            FollowDrag();
        }

        _closeUp.Update();
    }

    /// <summary>Lets the team mode put the card that commands act on in place of the pressed one.</summary>
    protected virtual void OnPressCardChange(ref ChessmanCardData data)
    {
    }

    /// <summary>
    /// Looks only in the list that the card's present State names; an offer may lie in the shop or
    /// the mailbox. Without a watched player the answer is false.
    /// </summary>
    private static bool IsStillThere(ChessmanCardData card) => BattleStuff.LockPlayer is { } player && card.State switch
    {
        ChessmanCardState.OnHand => player.HandCards.Contains(card),
        ChessmanCardState.InBattle => player.BattleCardsData.Find(card) != null,
        _ => player.ShopCards.Contains(card) || player.MailboxCards.Contains(card),
    };

    // A teammate's shared card that has no mirror on the board yet only shows its tip.
    private bool CanBeMoved(ChessmanCardData card) =>
        card.State == ChessmanCardState.InBattle ? CanOperationChessman : card.Tag == ChessmanCardTag.None;

    private void SetZoomActive(bool active) => IsOpenZoomIn = active;

    private void SetDragLineEffectActive(bool active) => IsShowDragLineEffect = active;

    private void OnPhaseChange()
    {
        // Only a piece on the board loses its selection when the board closes. A selected bench
        // card stays, as it can still be sold or moved along the bench.
        if (!CanOperationChessman && CurPresenterChessman is { State: ChessmanCardState.InBattle })
        {
            SetChessmanInfoActive(false, null);
        }

        _drag.FreshDragUseCardEffect();
    }

    private void OnTouchDown() => IsOnEmptyGround = BoardTouch.Element == null
        && PressedObject?.GetComponent<EquipmentCollider>() == null && PressedObject?.GetComponent<SceneRaycastCollider>() == null
        && !UIBattleHelper.GetSelectChessmanData(PressedObject).IsFound;

    private void OnTouchUp()
    {
        _closeUp.Release();
        SetChessmanTipsActive(false);
        BattleHeroTipShopElement.Instance?.CloseView();
        // After a drop that sent a command or asked about a sale, the selection is left for the
        // answer to clear. Otherwise a drag, an offer or a touch on empty ground ends it here,
        // while a plain tap on an own piece keeps its tip and selection.
        if (!_isSendPresenterCmd && (IsOnEmptyGround || IsDragChessman || CurPresenterChessman?.IsOffered == true))
        {
            SetChessmanInfoActive(false, null);
        }
    }

    private void OnActionPress()
    {
        if (!IsOperationPressChessman)
        {
            return;
        }

        // A move sent during press 4 remembers 4. If press 5 comes before the answer, the numbers
        // differ, and the answer leaves the new selection alone.
        _gesture++;
        // Ends what the last gesture left behind. A command already sent is not called back, only
        // its card on screen is let go.
        if (IsDragChessman || _isSendPresenterCmd)
        {
            SetChessmanInfoActive(false, null);
        }

        // Without this reset the new drag would not follow the pointer, and OnTouchUp would leave
        // its selection standing.
        _isSendPresenterCmd = false;
        ChessmanCardData? card = UIBattleHelper.GetSelectChessmanData(PressedObject).Card;
        if (card != null)
        {
            OnPressCardChange(ref card);
        }

        UIHeroSelectPanel shop = UIHeroSelectPanel.Instance;
        _wasShopOpenAtPress = shop.IsOpen;
        // Three cases: without leave to operate, a press only shows a tip; on a board piece with
        // the shop open, it only closes the shop; otherwise it shows the tip and selects the card.
        // A press on no card takes the last way and clears the selection. A shop card under
        // IsForbiddenShopDrag gets none of these and can still be bought by a tap.
        if (!UIBattleHelper.MayOperate)
        {
            ShowPressed(card);
        }
        else if (card is { State: ChessmanCardState.InBattle } && shop.IsOpen)
        {
            Views.CloseView(shop.SceneObject);
        }
        else if (card is not { State: ChessmanCardState.InShop } || !IsForbiddenShopDrag)
        {
            ShowPressed(card);
            SetCurSelectChessman(card != null && CanBeMoved(card) ? card : null);
        }
    }

    private void OnLongPressCardEvent()
    {
        // Only offers open this view. OnTouchUp closes it again.
        if (IsOperationPressChessman && UIBattleHelper.GetInputSelectHandChessmanData(PressedObject) is { IsOffered: true } card)
        {
            BattleHeroTipShopElement.Instance.FreshView(new CardShowView(card));
        }
    }

    private void OnLongPress() => SetChessmanTipsActive(CheckVailEmpleClick());

    private void OnDoubleClick()
    {
        AutoMoveChessman();
        // IsZoomIn is tested as well, so that the close view can be left after the setting has
        // been switched off.
        if ((IsOpenZoomIn || IsZoomIn) && CheckVailEmpleClick())
        {
            _closeUp.Toggle();
        }
    }

    private void OnTouchDrag(Vector2 delta)
    {
        if (IsZoomIn && CheckVailEmpleClick())
        {
            _closeUp.Orbit(delta.Y / UIScreen.PixelsPerUnit);
        }
    }

    private void OnDragChessman()
    {
        // A drag already under way is not begun again, and without a selected card there is
        // nothing to drag.
        if (IsDragChessman || !UIBattleHelper.MayOperate || CurPresenterChessman is not { } card)
        {
            return;
        }

        // The tip has pushed the shop out, or does so now; it comes back when the drag has ended.
        _reopensShop = _wasShopOpenAtPress;
        // An offer had no tip at the press, so it is shown now.
        if (card.IsOffered)
        {
            SetChessmanInfoActive(true, card);
        }

        _drag.Begin(card);
        ShowPanelsBesideDrag(false);
    }

    private void FollowDrag()
    {
        // Gives the drag up when the pointer is no longer down or the player may no longer
        // operate, so no figure is left hanging.
        if (!InputListenerManager.Instance.IsPress || !UIBattleHelper.MayOperate)
        {
            SetChessmanInfoActive(false, null);
            return;
        }

        // Set anew each frame, since the phase may change in the middle of a drag.
        ScenePrefabsArea.Instance.SetNoSelectTipActive(CanOperationChessman);
        _drag.MoveChess(isOverSellArea: UIBattleSellArea.Instance.FollowPointer());
    }

    private void EndDrag()
    {
        // A change of selection without a drag leaves the panels and the shop as they are.
        if (!IsDragChessman)
        {
            return;
        }

        Guarded.Call(_drag.End);
        ScenePrefabsArea.Instance?.SetNoSelectTipActive(false);
        ShowPanelsBesideDrag(true);
        if (_reopensShop)
        {
            // Cleared before the shop reopens, so one drag brings it back only once.
            _reopensShop = false;
            UIHeroSelectPanel.Instance.Reopen();
        }
    }

    private static void ShowPanelsBesideDrag(bool shown)
    {
        // A static lambda cannot capture the parameter, so the flag is handed over as an argument.
        Guarded.Call(static active => UIBattleEquipPanel.Instance?.SetWindowActive(active), shown);
        Guarded.Call(static active => UIEquipComposeTreePanel.Instance?.SetWindowActive(active), shown);
    }
}
