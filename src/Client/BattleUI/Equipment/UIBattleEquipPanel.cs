/*
 * Keeps the depot list, the button and its hints in step with the watched player's equipment.
 * Changes of equipment or pieces only set IsRefreshEquip, and LateUpdate then runs one Refresh,
 * which rebuilds the lists, the compose tree, the piece tip and the button. Opening and closing go
 * through UISwitchViewControl, whose callbacks reach SetOpen by way of EnterView and LeaveView.
 * The other part of the class handles taps and drags and shares IsOpen, _dropped and the refresh
 * flag with this one.
 */
namespace Vexmoor.Client;

/// <summary>The watched player's depot of equipment, in the place of the synergies, and the button that opens it.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleEquipPanel", true)]
public sealed partial class UIBattleEquipPanel : PrefabSingleton<UIBattleEquipPanel>, ILockPlayerMonitor, ILateUpdate
{
    private const int MostCounted = 99;
    private const int LeastRows = 3;

    public SceneObject Window = null!;
    public ScrollViewFiller ScrollFiller = null!;

    /// <summary>For the tutorial, which enables it to keep touches from the list.</summary>
    public Image Image_ScrollMask = null!;

    public UIEquipLabel EquipLabel = null!;
    public SceneObject Image_ComposeTip = null!;
    public Button Button_Equip = null!;

    /// <summary>Closed with equipment, open, closed and empty.</summary>
    public UIImageSwitch ImageSwitch_EquipButton = null!;

    public SceneObject CountBadge = null!;
    public Text Text_EquipCount = null!;
    public SceneObject Rect_EquipTip = null!;
    public Text Text_EquipTip = null!;

    /// <summary>
    /// What could be made when the depot was last opened or closed; FreshCanComposeTip hints only
    /// at results outside it.
    /// </summary>
    private List<EquipmentData> _seenComposable = [];
    /// <summary>
    /// Set when a touch begins on empty ground and acted on at its release. SetOpen resets it, so a
    /// depot closed in between is not closed again.
    /// </summary>
    private bool _isClickClose;

    /// <summary>Equipment has been put on a piece.</summary>
    public event Action? WearEquipEvent;

    /// <summary>Raised after each refresh that finds equipment in the depot.</summary>
    public event Action? ExitEquipEvent;

    public bool IsOpen { get; private set; }

    /// <summary>All that the watched player can make now, in the depot or on a piece.</summary>
    public List<EquipmentData> CurCanComposeEquipList { get; private set; } = [];

    /// <summary>The depot's equipment, then what the pieces wear.</summary>
    public List<EquipSource> AllEquips { get; } = [];

    /// <summary>Asks for a refresh at the end of the frame.</summary>
    [Runtime]
    public bool IsRefreshEquip { get; set; }

    /// <summary>
    /// True is accepted only while the player may operate and the depot is closed. Each assignment
    /// redraws the button, even with the same value.
    /// </summary>
    [Runtime]
    public bool IsNewEquipTip
    {
        get;
        set
        {
            field = value && UIBattleHelper.MayOperate && !IsOpen;
            FreshButton();
        }
    }

    /// <summary>Something can be made that could not when the depot was last open. This hint comes before the other.</summary>
    public bool IsComposeTip { get; private set; }

    /// <summary>
    /// Counts the player's own list, so items in _dropped are included until the match has taken
    /// them.
    /// </summary>
    private static int DepotCount => BattleStuff.LockPlayer?.EquipmentList.Count ?? 0;

    private static UISwitchViewControl Views => UISwitchViewControl.Instance;

    public override void Initialize()
    {
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.RightTipArea,
            Obj = SceneObject,
            OpenCallback = _ => EnterView(),
            CloseCallback = LeaveView,
        });
        // Registered for the cell type and not for one object, so cells in the compose tree reach
        // the same handlers, which tell them apart by their state.
        InputListenerManager.RegisterInputEvent(typeof(UIEquipElement), new InputCallback
        {
            ClickCallBack = OnClickEquip,
            DragCallBack = OnDragEquip,
            CancelCallBack = OnCancelTouchEquip,
        });
        UIBattleHelper.ExplainWhileHeld(Button_Equip.SceneObject, OnClickEquipWarehouse, "Battle_Title_Equip", "Battle_Guide_BubbleTip_4");
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
        SetEquipButonActive(true);
        BattleStuff.AddMonitor(this);
    }

    public override void Uninitialize()
    {
        BattleStuff.RemoveMonitor(this);
        UISwitchViewControl.Unregister(SceneObject);
        InputListenerManager.UnInputRegister(typeof(UIEquipElement));
        InputListenerManager.UnInputRegister(Button_Equip.SceneObject);
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
    }

    public void OnLockPlayer(BattlePlayer player)
    {
        // Set before IsNewEquipTip, whose setter redraws the button from both hints.
        IsComposeTip = false;
        IsNewEquipTip = false;
        IsRefreshEquip = true;
        player.EquipmentListChangeCallback += OnChange;
        player.HandCardsChangeCallback += OnChange;
        player.BattleCardsChangeCallback += OnChange;
        player.ChessmanEquipmentListChangeCallback += OnWornChange;
    }

    public void OnUnlockPlayer(BattlePlayer player)
    {
        // Mirrors OnLockPlayer; a handler left behind would let a player who is no longer watched
        // ask for refreshes.
        player.EquipmentListChangeCallback -= OnChange;
        player.HandCardsChangeCallback -= OnChange;
        player.BattleCardsChangeCallback -= OnChange;
        player.ChessmanEquipmentListChangeCallback -= OnWornChange;
    }

    /// <summary>A mode without equipment has no button.</summary>
    public void SetEquipButonActive(bool active) =>
        Button_Equip.SceneObject.SetActive(active && BattleStuff.BattleContext is { ModeCfgBase.IsDropEquipment: true });

    /// <summary>Hides the open depot during a drag.</summary>
    public void SetWindowActive(bool value) => Window.SetActive(value && IsOpen);

    /// <summary>True for a piece on the bench, and for one on the board during the preparation.</summary>
    public static bool CheckCanOperationEquip(ChessmanCardData? chessman) => chessman?.State == ChessmanCardState.OnHand
        || (chessman?.State == ChessmanCardState.InBattle && BattleStuff.BattleContext?.CurPhase == RoundPhase.Prepare);

    /// <summary>
    /// Looks at direct parts only, not at the parts of parts.
    /// </summary>
    public bool IsPartOfComposable(EquipmentData item) =>
        CurCanComposeEquipList.Exists(result => result.SrcEquipemnts.Exists(part => part.Data == item));

    /// <summary>Lets a spark fly from that point of the screen to the button.</summary>
    public void FlyIn(Vector3 start) =>
        FXMoveTrail.Create<FXEquipMoveInWavehouse>(UIBattleEffectRoot.Instance.Transform, start, Button_Equip.Transform.Position);

    public void LateUpdate()
    {
        // While one of these conditions fails the flag stays set, so the refresh is put off and
        // not lost.
        if (IsRefreshEquip && !BattleStuff.IsSpeedUpMode && BattleStuff.LockPlayer is { BattleCardsData: not null } player)
        {
            Refresh(player);
        }
    }

    private void OnChange(BattlePlayer player) => IsRefreshEquip = true;

    private void OnWornChange(BattlePlayer player, ChessmanCardData card) => IsRefreshEquip = true;

    private void Refresh(BattlePlayer player)
    {
        // Cleared first, so that a request made during this refresh leads to another one in a
        // later frame.
        IsRefreshEquip = false;
        CurCanComposeEquipList = Composing.Anywhere(player);
        AllEquips.Clear();
        // A copy, so that taking out dropped items leaves the player's list alone. Each removal
        // takes one match: of two equal items with one dropped, one stays visible.
        List<EquipmentData> depot = [.. player.EquipmentList];
        _dropped.ForEach(item => depot.Remove(item));
        AllEquips.AddRange(depot.Select(item => new EquipSource(item, EquipSource.State.InWarehouse)));
        // The rows are cut before the worn items join AllEquips, because the list shows the depot
        // alone. With four cells in a row, nine items give rows of 4, 4 and 1.
        List<EquipSource[]> rows = [.. AllEquips.Chunk(EquipLabel.EquipViews.Count)];
        AllEquips.AddRange(UIBattleHelper.GetOwnCards(player)
            .SelectMany(card => card.EquipmentList.Select(item => new EquipSource(item, EquipSource.State.InChessman, card))));
        // One filled row gets two empty ones below it; three or more get none.
        rows.AddRange(Enumerable.Repeat<EquipSource[]>([], Math.Max(0, LeastRows - rows.Count)));
        ScrollFiller.ItemsParams = rows;
        // A closed list can wait, since EnterView refreshes the items on opening.
        if (IsOpen)
        {
            ScrollFiller.RefreshItems();
        }

        UIEquipComposeTreePanel.Instance.FreshView(isNewData: false);
        BattleHeroTipElement.Instance.FreshEquip();
        FreshCanComposeTip(player);
        // Equipment raises the event; an empty depot closes itself, as there is nothing left to
        // show.
        if (DepotCount > 0)
        {
            Guarded.Call(ExitEquipEvent);
        }
        else if (IsOpen)
        {
            Views.CloseView(SceneObject);
        }
    }

    private void FreshCanComposeTip(BattlePlayer player)
    {
        // Forgetting the seen results here lets the same one raise the hint again when it becomes
        // possible later.
        if (CurCanComposeEquipList.Count == 0)
        {
            _seenComposable = [];
        }

        // With A seen, A and B now possible raise the hint because of B. A alone does not, even if
        // it is listed twice, since Except compares sets.
        IsComposeTip = !IsOpen && player.IsCanPresenter && DepotCount > 0 && CurCanComposeEquipList.Except(_seenComposable).Any();
        FreshButton();
    }

    private void FreshButton()
    {
        // An open depot takes precedence over the count, so the empty picture appears only when
        // closed.
        ImageSwitch_EquipButton.SetImage(IsOpen ? 1 : DepotCount > 0 ? 0 : 2);
        CountBadge.SetActive(DepotCount > 0);
        Text_EquipCount.Value = DepotCount > MostCounted ? "99+" : DepotCount.ToCachedString();
        Rect_EquipTip.SetActive(IsComposeTip || IsNewEquipTip);
        Text_EquipTip.Key = IsComposeTip ? "Battle_Equip_Compose" : "Battle_Equip_NewEquip";
    }

    private void EnterView()
    {
        // The window must be active before its layout is rebuilt, and the layout must be settled
        // before the list scrolls to its start.
        SetOpen(true);
        Layout.RebuildNow(Window.RectTransform);
        ScrollFiller.SkipToIndex(0);
        ScrollFiller.RefreshItems();
    }

    private void LeaveView()
    {
        SetOpen(false);
        UIBattleGiveEquipArea.Instance?.SetGiveAreaActive(null);
    }

    /// <summary>
    /// IsOpen and IsComposeTip come before IsNewEquipTip, whose setter redraws the button from
    /// them. Keeping a reference to the present results is enough, because Refresh puts a new list
    /// in its place instead of changing this one. A player who may not operate leaves the seen
    /// results as they were.
    /// </summary>
    private void SetOpen(bool open)
    {
        IsOpen = open;
        IsComposeTip = _isClickClose = false;
        IsNewEquipTip = false;
        Window.SetActive(open);
        if (UIBattleHelper.MayOperate)
        {
            _seenComposable = CurCanComposeEquipList;
        }
    }

    /// <summary>
    /// An empty depot cannot be opened from the button; it gives a message instead.
    /// </summary>
    private void OnClickEquipWarehouse()
    {
        UISounds.Play("Sound/UI:equipbtn");
        if (IsOpen)
        {
            Views.CloseView(SceneObject);
        }
        else if (DepotCount == 0)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_12");
        }
        else
        {
            Views.OpenView(SceneObject);
        }
    }

    /// <summary>
    /// Only notes the wish to close. A touch that starts on a board slot or on anything but empty
    /// ground leaves the depot open.
    /// </summary>
    private void OnTouchDown() => _isClickClose = IsOpen && UIBattleVexmoorPresenter.Instance.IsOnEmptyGround && BoardTouch.Slot == null;

    private void OnTouchUp()
    {
        if (_isClickClose)
        {
            Views.CloseView(SceneObject);
        }

        // The pressed cell may have been destroyed under the pointer, and then has heard no release.
        EndDrag();
    }
}
